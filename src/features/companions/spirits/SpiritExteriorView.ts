/*
 * Shows the exteriors of the default spirit and sends the player's choices to the server side
 * through `SpiritCon`. The window hands a table of callbacks to an `ExteriorBoard`; these read the
 * records from the spirit and make the requests to activate, strengthen and inspect an exterior.
 * The item class covers the single cell, including the request to wear or take off. Answers return
 * as events, which `command` passes on to the board. The board is opened in `addUI` and closed in
 * `removeUI`.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { ExteriorData } from '#player/growth/ExteriorData';
import { Player } from '#player/Player';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { ExteriorBoard } from '#ui/widgets/exteriors/ExteriorBoard';
import { ExteriorItemView } from '#ui/widgets/exteriors/ExteriorItemView';
import { Red, SpiritCon } from './SpiritCon';
import type { SpiritInfo } from './SpiritInfo';
import type { SpiritExteriorViewSkin } from './skins';

const CELL_RED = 31_408;

/**
 * Looked up on each call instead of being stored, so the callbacks below follow a change of the
 * default spirit.
 */
const spirit = (): SpiritInfo | undefined => SpiritCon.in?.sysInfo.defaultInfo;

export class SpiritExteriorItemView extends ExteriorItemView<ExteriorData> {
  override commands = [Events.spiritExteriorWorn];

  protected override activationOf({ activationItem: itemId, activeAbility: power }: ExteriorData) {
    return { itemId, power };
  }
  protected override redOf({ id }: ExteriorData) {
    return [CELL_RED, id] as const;
  }
  protected override wear({ id }: ExteriorData, isOn: boolean): void {
    const owner = spirit()?.id ?? 0;
    // Taking an exterior off uses the same request, with 0 as the new ID and the old ID as third
    // argument. For exterior 12 of spirit 5, the arguments are (5, 12) to wear it and (5, 0, 12)
    // to take it off.
    if (isOn) SpiritCon.in?.reqUpBattleSpiritFashion(owner, id);
    else SpiritCon.in?.reqUpBattleSpiritFashion(owner, 0, id);
  }
}

export interface SpiritExteriorView extends PartsOf<typeof SpiritExteriorViewSkin> {}

/** Window in which the player activates exteriors of the spirit, raises their levels, and selects the one to wear. */
export class SpiritExteriorView extends PanelView {
  static override skin = 'SpiritExteriorViewSkin';
  override commands = [Events.spiritExteriorWon, Events.spiritExteriorRaised, Events.spiritExteriorWorn];
  readonly #board = new ExteriorBoard<ExteriorData>(this, {
    all: () => spirit()?.getExteriorDataArr() ?? [],
    wornId: () => spirit()?.selectedExteriorId ?? 0,
    // `||` instead of `??` makes an empty animation name fall back to the spirit's own animation
    // too.
    figureWith: id => spirit()?.getExteriorDataById(id)?.dragonBones || spirit()?.effectRes,
    activation: ({ activeCostId: id, activeCostNum: num, activeAbility: power }) => ({ id, num, power }),
    levelCost: ({ levelCostId: id, levelCostNum: num }) => ({ id, num }),
    red: ({ id, isActive }) => [isActive ? Red.RAISE_EXTERIOR : Red.ACTIVATE_EXTERIOR, id],
    activate: ({ id }) => SpiritCon.in?.reqActiveSpiritFashion(spirit()?.id ?? 0, id),
    strengthen: ({ id }) => SpiritCon.in?.reqLvUpSpiritFashion(spirit()?.id ?? 0, id),
    openDetails: () => UI.in.openUI('CommonPropView', Player.in?.avatarTrain?.spiritExteriorPropTip()),
  });

  protected override initUI(): void {
    this.itemList.itemRenderer = 'SpiritExteriorItemView';
  }

  protected override addUI(): void {
    super.addUI();
    this.#board.open();
  }

  override update(): void {
    this.#board.show();
  }

  override command(...[code, event]: Heard<this>): void {
    if (code === Events.spiritExteriorWon) this.#board.onWon(spirit(), event.exteriorId);
    else if (code === Events.spiritExteriorRaised) this.#board.refresh();
    else this.#board.onWorn();
  }

  protected override removeUI(): void {
    this.#board.close();
  }
}

classes.register('SpiritExteriorItemView', SpiritExteriorItemView);
classes.register('SpiritExteriorView', SpiritExteriorView);
