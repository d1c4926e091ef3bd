/*
 * Connects the exteriors of one soldier to an `ExteriorBoard`, which gets its data, costs and
 * requests through the callbacks passed here. The view data is the soldier's ID, and the soldier
 * is looked up again on each access, so the callbacks don't hold on to an old object. `addUI`
 * opens the board, `update` shows it, `command` passes events on to it, and `removeUI` closes it.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { ExteriorBoard } from '#ui/widgets/exteriors/ExteriorBoard';
import { Red, SoldierCon } from './SoldierCon';
import type { SoldierExteriorInfo } from './SoldierExteriorInfo';
import type { SoldierInfo } from './SoldierInfo';
import type { ShowSoldierStackSkin } from './skins';

export interface SoldierExteriorStackView extends PartsOf<typeof ShowSoldierStackSkin> {}

/** Page on which the player activates exteriors, raises their level, and previews them on the soldier. */
export class SoldierExteriorStackView extends StackViewBase<number> {
  static override skin = 'ShowSoldierStackSkin';
  override commands = [Events.soldierExteriorWon, Events.soldierExteriorWorn, Events.soldierExteriorRaised];
  readonly #board = new ExteriorBoard<SoldierExteriorInfo>(this, {
    all: () => this.#listed(),
    wornId: () => this.#soldier?.fashionId ?? 0,
    // ID 0 means that no exterior is worn and gives the soldier's own figure. ID 5 gives the
    // figure of exterior 5, or undefined if the soldier has no such exterior.
    figureWith: id => (id ? this.#soldier?.exteriors[id]?.effectRes : this.#soldier?.effectRes),
    activation: ({ activationItem: id, costNum: num, activateAbility: power }) => ({ id, num, power }),
    levelCost: ({ activationItem: id, levelCostNum: num }) => ({ id, num }),
    red: ({ soldierId, id }) => [Red.EXTERIOR_LEVEL, soldierId, id],
    activate: ({ soldierId, id }) => SoldierCon.in?.reqActiveSoldierFashion(soldierId, id),
    strengthen: ({ soldierId, id }) => SoldierCon.in?.reqLevelUpSoldierFashion(soldierId, id),
    openDetails: () => UI.in.openUI('CommonPropView', this.#soldier?.exteriorPropTip),
    showMore: exterior => {
      this.selfBuff.data = exterior.buffData;
      this.buffLvTxt.text = Msg.getPHE('common_grade_desc_2', exterior.getBuffLevel());
    },
  });

  get #soldier(): SoldierInfo | undefined {
    return SoldierCon.in?.sysInfo.getInfoById(this.viewData);
  }
  /** Returns the exteriors for the list, and sets the red point of their rows. */
  #listed(): readonly SoldierExteriorInfo[] {
    // This is the soldier's own `exteriorList`, sorted in place, not a copy. Without a soldier the
    // list is empty.
    const exteriors = this.#soldier?.getExteriorList() ?? [];
    // The rows use `type` as the first part of their red point key, so it must be set before they
    // draw.
    for (const exterior of exteriors) exterior.type = Red.EXTERIOR_LEVEL;
    return exteriors;
  }

  protected override initUI(): void {
    this.itemList.itemRenderer = 'SoldierExteriorItemView';
  }

  protected override addUI(): void {
    super.addUI();
    this.#board.open();
  }

  override update(): void {
    this.#board.show();
  }

  override command(...[code, data]: Heard<this>): void {
    // Only this event uses its data. The last branch takes every other code, so an event added to
    // `commands` would just refresh the board.
    if (code === Events.soldierExteriorWon) this.#board.onWon(this.#soldier, data.exteriorId);
    else if (code === Events.soldierExteriorWorn) this.#board.onWorn();
    else this.#board.refresh();
  }

  protected override removeUI(): void {
    this.#board.close();
  }
}

classes.register('SoldierExteriorStackView', SoldierExteriorStackView);
