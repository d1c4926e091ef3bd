/*
 * Shows one award with its required level, its items and a button to claim it. The award object
 * supplies the data and its status picks the look of the row. A tap either opens the view for
 * doubling or sends the claim to `PromoteCon`.
 */
import { FiltersUtils } from '#data/FiltersUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { PromoteCon } from './PromoteCon';
import type { PromoteRewardInfo } from './PromoteRewardInfo';
import { redCode } from './redPoints';
import type { PromoteRewardItemSkin } from './skins';

export interface PromoteRewardItem extends PartsOf<typeof PromoteRewardItemSkin> {}

/** Row of an award. Awards that can be doubled open `SuccessPromoteView`. */
export class PromoteRewardItem extends ItemView<PromoteRewardInfo | undefined> {
  static override skin = 'PromoteRewardItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.receivedBtn, this.#claim);
  }

  override update(): void {
    if (!this.data) return;
    // The skin state depends on the award's status, so it must be worked out again whenever the
    // row gets new data.
    this.invalidateState();
    const { parent, lv, awardItemArr, index, status } = this.data;
    this.conditionTxt.text = Msg.getPHE('promote_reward_get_conditon', parent.name, lv);
    this.itemList.collection = awardItemArr;
    // A grey button still accepts taps. A tap then shows why the award can't be claimed.
    this.receivedBtn.filters = status ? null : FiltersUtils.GRAY_FILTER;
    // The award's index is part of the key, which gives each row of a system its own red point.
    this.bindItem(this.receivedBtn, redCode('REWARD_ITEM', parent.type), [index]);
  }

  protected override getCurrentState(): string {
    return this.data?.isHaveGet ? 'have_get' : 'no_get';
  }

  #claim(): void {
    if (!this.data) return;
    const { costType, isCanGet, parent, index } = this.data;
    // Doubling is offered only for an award that has a price and is ready. An award with a price
    // that isn't ready yet goes to `getGradeAward`, just like one without a price.
    if (costType && isCanGet) UI.in.openUI('SuccessPromoteView', this.data);
    else PromoteCon.in?.getGradeAward(parent.id, index);
  }
}

classes.register('PromoteRewardItem', PromoteRewardItem);
