/*
 * Shows the rewards for points in one ranking, one row for each. The window takes the list from
 * `DynamicActivityCon` by the ranking's ID, and each row reads its text, first item and claim
 * status from its reward. Nothing is claimed here.
 */
import { Claim } from '#data/Claims';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { RankTargetRewardInfo2 } from './pointRewards';
import type { DynamicRankRewardItemSkin, DynamicRankRewardTipsSkin } from './skins';

export interface DynamicRankRewardItem extends PartsOf<typeof DynamicRankRewardItemSkin> {}

export class DynamicRankRewardItem extends ItemView<RankTargetRewardInfo2> {
  static override skin = 'DynamicRankRewardItemSkin';

  override update(): void {
    const { data: reward } = this;
    if (!reward) return;
    const ranking = reward.get_rankInfo();
    this.titleTxt.text = ranking
      ? Msg.getPHE('time_limit_rank_reward_progress', ranking.typeDesc, reward.integral)
      : '';
    // The row has room for one item, so only the first is shown. A reward without items hides the
    // slot.
    const [item] = reward.get_rewardItems();
    this.item.data = item;
    this.item.visible = !!item;
    this.haveGetImg.visible = reward.get_status() === Claim.TAKEN;
  }
}

export interface DynamicRankRewardTips extends PartsOf<typeof DynamicRankRewardTipsSkin> {}

/** Window with the rewards for points in a ranking. The parameter is the ranking's ID. */
export class DynamicRankRewardTips extends DialogView<number> {
  static override skin = 'DynamicRankRewardTipsSkin';
  override autoClose = true;

  override update(): void {
    // A missing controller gives an empty list instead of an error. The list returns to the top
    // whenever it is replaced.
    this.dataGrp.collection = DynamicActivityCon.in?.getRewardInfoArr(this.params ?? 0) ?? [];
    this.dataGrp.scrollV = 0;
  }
}

classes.register('DynamicRankRewardItem', DynamicRankRewardItem);
classes.register('DynamicRankRewardTips', DynamicRankRewardTips);
