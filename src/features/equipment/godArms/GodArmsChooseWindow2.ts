/*
 * Offers the result of `betterDiamonds` for one piece of equipment and reports the pick through
 * `diamondChosen`. `update` fills the list and restores the earlier pick, and a tap only refreshes
 * the texts. The pick stays in the list until the player confirms.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { Equip } from '#player/items/Equip';
import { costText } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { betterDiamonds } from './betterDiamonds';
import type { GodArmsChooseWindowSkin2 } from './skins';

interface Params {
  readonly targetItem: Equip;
  readonly select?: Equip;
}

export interface GodArmsChooseWindow2 extends PartsOf<typeof GodArmsChooseWindowSkin2> {}

/** Window in which the player selects a diamond for a piece of equipment. */
export class GodArmsChooseWindow2 extends DialogView<Params> {
  static override skin = 'GodArmsChooseWindowSkin2';
  override centerOffsetV = 0;

  get #chosen(): Equip | undefined {
    return this.itemList.selectedItem;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.itemList, 'itemTap', this.#showChosen);
    // `material` is `undefined` if nothing is selected. The event is sent all the same, so
    // confirming without a pick tells the receiver to clear its earlier choice.
    this.onTap(this.sureBtn, () => {
      const { targetItem } = this.params ?? {};
      if (targetItem)
        App.dispatch(Events.diamondChosen, { slotId: targetItem.slotId, material: this.#chosen });
      this.close();
    });
  }

  override update(): void {
    if (!this.params) return;
    const diamonds = betterDiamonds(this.params.targetItem);
    this.itemList.collection = diamonds;
    // Set after the collection, so that the item is looked up among the new entries.
    this.itemList.selectedItem = this.params.select;
    this.noItemTxt.visible = !diamonds.length;
    this.#showChosen();
  }

  /**
   * Without a pick, the count is 0 of 1 and the level falls back to 0.
   */
  #showChosen(): void {
    const chosen = this.#chosen;
    const { wakeLv = 0 } = chosen ?? {};
    const count = costText(chosen ? 1 : 0, 1, 1);
    this.costTxt.markup = Msg.getPHE('diamomd_god_up_diamond_choose', count);
    this.promptTxt.text = Msg.getPHE('diamond_need_plan_lv', wakeLv);
    // The hint needs a pick that the plan check doesn't accept. If `Plan` isn't available, the
    // optional call gives `undefined`, and the hint is shown for any pick.
    this.promptTxt.visible = !!chosen && !use('Plan')?.judgeIsFitPlanId(wakeLv, true);
  }
}

classes.register('GodArmsChooseWindow2', GodArmsChooseWindow2);
