/*
 * Connects the shared `ExteriorBoard` with the avatar's weapons and fashions. The board gets its
 * rows, costs and requests through the callbacks, and reports a preview through `draw`. The view
 * adds the two tabs and remembers one preview for each type in `#tried`, which is why the figure
 * can show a previewed weapon while the fashion tab is open.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { ExteriorData } from '#player/growth/ExteriorData';
import { Player } from '#player/Player';
import { CommonUtils } from '#ui/CommonUtils';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { ExteriorBoard } from '#ui/widgets/exteriors/ExteriorBoard';
import { EXTERIOR_RED, ExteriorType } from './AvatarTrain';
import type { ShowViewSkin } from './skins';

export interface ExteriorMainView extends PartsOf<typeof ShowViewSkin> {}

/** Window of the avatar's weapons and fashions, which can be activated, upgraded, worn and previewed. */
export class ExteriorMainView extends PanelView {
  static override skin = 'ShowViewSkin';
  override commands = [Events.fashionWon, Events.fashionRaised, Events.fashionWorn];
  /** Previewed exterior by type. A weapon and a fashion can be previewed together. */
  readonly #tried: Record<number, number> = {};
  readonly #board = new ExteriorBoard<ExteriorData>(this, {
    all: () => this.#training?.getExteriorsByType(this.#type) ?? [],
    wornId: () => 0,
    draw: triedId => this.#showPlayer(triedId),
    activation: ({ activeCostId: id, activeCostNum: num, activeAbility: power }) => ({ id, num, power }),
    levelCost: ({ levelCostId: id, levelCostNum: num }) => ({ id, num }),
    // An exterior that is already active looks for its upgrade mark, any other for its activation
    // mark. A type without an entry gives 0.
    red: ({ id, type, isActive }) => [EXTERIOR_RED[type]?.[isActive ? 'upgrade' : 'activate'] ?? 0, id],
    activate: ({ id }) => this.#training?.reqActiveFashion(id, this.#type),
    strengthen: ({ id }) => this.#training?.reqLvUpFashion(id, this.#type),
    openDetails: () => UI.in.openUI('CommonPropView', this.#training?.exteriorPropTip()),
  });

  get #training() {
    return Player.in?.avatarTrain;
  }
  get #type(): number {
    return (this.tabBar.selectedItem as { exteriorType?: number } | undefined)?.exteriorType ?? 0;
  }

  /** `ExteriorBoard` expects the skin part `canclePreBtn` under this name. */
  get cancelPreBtn() {
    return this.canclePreBtn;
  }

  protected override initUI(): void {
    this.itemList.itemRenderer = 'AvatarExteriorItemView';
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.tabBar.selectedIndex = 0;
    // Clears the previews before the board opens, so that the figure starts with the worn
    // exteriors.
    for (const type of Object.keys(EXTERIOR_RED)) this.#tried[Number(type)] = 0;
    this.#board.open();
    // Hands the board the preview remembered for the newly selected tab, or 0 if there is none.
    this.addL(this.tabBar, 'itemTap', () => this.#board.turn(this.#tried[this.#type] ?? 0));
  }

  override update(): void {
    this.#board.show();
  }

  /**
   * Answers can concern the tab that isn't open. A won exterior of the other type reaches the
   * board without the training object, and a worn one just drops the preview of its type.
   */
  override command(...[code, { exteriorId, type }]: Heard<this>): void {
    if (code === Events.fashionWon)
      this.#board.onWon(type === this.#type ? this.#training : undefined, exteriorId);
    else if (code === Events.fashionRaised) this.#board.refresh();
    else if (type === this.#type) this.#board.onWorn();
    else this.#takeOff(type);
  }

  #takeOff(type: number): void {
    this.#tried[type] = 0;
    this.#showPlayer(this.#tried[this.#type] ?? 0);
  }

  #showPlayer(triedId: number): void {
    const { upAvatarId = 0, battleweaponId, battlefashionId } = Player.in ?? {};
    this.#tried[this.#type] = triedId;
    const { [ExteriorType.WEAPON]: weapon, [ExteriorType.FASHION]: dress } = this.#tried;
    // Uses `||`, because 0 means no preview and must fall back to the worn exterior. With a tried
    // weapon 103 and a tried fashion 0, the figure holds weapon 103 and keeps its worn fashion.
    CommonUtils.renderPlayer(this.rolePic, 1, upAvatarId, weapon || battleweaponId, dress || battlefashionId);
  }

  protected override removeUI(): void {
    this.#board.close();
    CommonUtils.unrenderPlayer(this.rolePic);
  }
}

classes.register('ExteriorMainView', ExteriorMainView);
