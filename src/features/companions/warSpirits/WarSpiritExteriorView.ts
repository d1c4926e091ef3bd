/*
 * Connects the shared `ExteriorBoard` to the exteriors of the war spirit `MAIN`. The board gets
 * its list, costs, red points and requests through callbacks, which read the controller at the
 * moment of use. A tap sends a request, and the answer comes back as an event to `command`, which
 * refreshes the board or hands it the exterior noted in `#asked`. `addUI` opens the board and
 * `removeUI` closes it.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { ExteriorData } from '#player/growth/ExteriorData';
import { Player } from '#player/Player';
import { CommonUtils } from '#ui/CommonUtils';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { ExteriorBoard } from '#ui/widgets/exteriors/ExteriorBoard';
import { show } from '#ui/widgets/show';
import type { BattleSkinItemSkin, BattleSkinStackViewSkin } from './skins';
import { Red } from './WarSpiritCon';
import { MAIN } from './WarSpiritData';

const ALL_RED = 120_002;
const CELL_RED = 120_200;

/**
 * Undefined while there is no player. The callbacks below then fall back to an empty list and to
 * 0.
 */
const con = () => Player.in?.warSpirtCon;

export interface WarExteriorItemView extends PartsOf<typeof BattleSkinItemSkin> {}

export class WarExteriorItemView extends ItemView<ExteriorData | undefined> {
  static override skin = 'BattleSkinItemSkin';

  override update(): void {
    const { data: exterior } = this;
    // Without data, the cell keeps what it showed before.
    if (!exterior) return;
    const item = CommonUtils.getCostItem(exterior.activationItem);
    this.goodsItem.data = item;
    this.nameTxt.text = item?.name ?? '';
    this.selectImg.visible = exterior.isSelect;
    this.bindItem(this, CELL_RED, [MAIN, exterior.id]);
  }
}

export interface WarSpiritExteriorView extends PartsOf<typeof BattleSkinStackViewSkin> {}

/**
 * Page on which the player activates exteriors of the first war spirit, raises their levels, and selects the one to
 * wear.
 */
export class WarSpiritExteriorView extends StackViewBase {
  static override skin = 'BattleSkinStackViewSkin';
  override commands = [
    Events.warSpiritExteriorWon,
    Events.warSpiritExteriorRaised,
    Events.warSpiritExteriorWorn,
  ];
  /** ID of the exterior in the last request. The page selects this exterior after the answer. */
  readonly #asked = { curExteriorId: 0 };
  readonly #board: ExteriorBoard<ExteriorData> = new ExteriorBoard<ExteriorData>(this, {
    all: () => con()?.getInfo()?.exteriorLists ?? [],
    wornId: () => con()?.getInfo()?.selectExteId ?? 0,
    // Reads `#board` inside its own initializer, so the constructor of `ExteriorBoard` must not
    // call this yet.
    figureWith: () => this.#board.selected?.dragonBones,
    activation: ({ activeCostId: id, activeCostNum: num, activeAbility: power }) => ({ id, num, power }),
    levelCost: ({ levelCostId: id, levelCostNum: num }) => ({ id, num }),
    red: ({ id, isActive }) => [isActive ? Red.RAISE_EXTERIOR : Red.ACTIVATE_EXTERIOR, MAIN, id],
    // Notes the ID before sending, because `command` passes `#asked` on when the answer arrives.
    activate: ({ id }) => {
      this.#asked.curExteriorId = id;
      con()?.reqActiveExterior(MAIN, id);
    },
    strengthen: ({ id }) => con()?.reqLvUpExterior(MAIN, id),
    openDetails: () => UI.in.openUI('CommonPropView', con()?.getInfo()?.exteriorPropTip),
    showMore: exterior => this.#showMore(exterior),
  });

  protected override initUI(): void {
    // Must match the name under which the class is registered at the end of the file.
    this.itemList.itemRenderer = 'WarExteriorItemView';
  }

  protected override addUI(): void {
    super.addUI();
    this.#board.open();
    this.onTap(this.showBtn, () => this.#wear(true));
    this.addL(this.unShowBtn, 'tap', () => this.#wear(false));
    this.bindItem(this.effectMark, ALL_RED, [MAIN]);
  }

  /**
   * Taking off sends 0 but still notes the selected exterior. With 5 selected, the request carries
   * 5 or 0, while `#asked` holds 5 both times.
   */
  #wear(isOn: boolean): void {
    const id = this.#board.selected?.id ?? 0;
    this.#asked.curExteriorId = id;
    con()?.reqUpBattleExterior(MAIN, isOn ? id : 0);
  }

  #showMore({ id, level, maxStar }: ExteriorData): void {
    const spirit = con()?.getInfo();
    const isWorn = id === spirit?.selectExteId;
    this.buffList.collection = [...(spirit?.buffList ?? [])];
    this.skillList.collection = [...(spirit?.skillList ?? [])];
    // One entry per possible star, true if reached: level 3 of 5 gives three times true, then
    // twice false.
    this.starList.collection = Array.from({ length: maxStar }, (_, star) => star < level);
    this.showBtn.visible = !isWorn;
    show(this.unShowBtn, isWorn);
    show(this.haveShowImg, isWorn);
  }

  override update(): void {
    this.#board.show();
  }

  /**
   * Raising only redraws the board. Winning and wearing also pass on the noted request and the
   * exterior from the event.
   */
  override command(...[code, { exteriorId }]: Heard<this>): void {
    if (code === Events.warSpiritExteriorRaised) this.#board.show();
    else this.#board.onWon(this.#asked, exteriorId);
  }

  protected override removeUI(): void {
    this.#board.close();
  }
}

classes.register('WarExteriorItemView', WarExteriorItemView);
classes.register('WarSpiritExteriorView', WarSpiritExteriorView);
