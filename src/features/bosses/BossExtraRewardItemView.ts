import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { showMedal } from '#ui/widgets/places';
import type { BossFieldRewardItemSkin } from './skins';

export interface BossReward {
  /** Rank by damage. 0 stands for the player who has killed the boss, -1 for all players who took part. */
  readonly rank: number;
  readonly dropId: number;
  /** Items that are shown before those of the drop group `dropId`. */
  readonly extraItems?: readonly ItemLike[];
  /** Key of the message that shows a rank without a medal. */
  readonly rankMsg?: string;
  /** Text that is shown instead of the number `rank`, such as "4-10" for a range of ranks. */
  readonly rankLabel?: string;
}

const TAKING_PART = -1;
const MAX_DROPS = 6;

export interface BossExtraRewardItemView extends PartsOf<typeof BossFieldRewardItemSkin> {}

/** Row with the boss rewards for one rank, for the kill, or for taking part. */
export class BossExtraRewardItemView extends ItemView<BossReward | undefined> {
  static override skin = 'BossFieldRewardItemSkin';

  override update(): void {
    if (!this.data) return;
    const { rank, dropId, extraItems, rankMsg, rankLabel } = this.data;
    this.itemList.collection = [...(extraItems ?? []), ...DropGroupUtils.getAllDropItems(dropId, MAX_DROPS)];
    this.joinImg.visible = rank === TAKING_PART;
    this.killImg.visible = rank < 1 && rank !== TAKING_PART;
    this.rankTxt.visible = !showMedal(this.rankImg, rank) && rank > 0;
    if (this.rankTxt.visible)
      this.rankTxt.text = Msg.getPHE(rankMsg || 'common_rank_form_0', rankLabel || rank);
  }
}

export class WorldBossRankRewardItemView extends BossExtraRewardItemView {
  static override skin = 'WildBossRankRewardItemSkin';
}

classes.register('BossExtraRewardItemView', BossExtraRewardItemView);
classes.register('WorldBossRankRewardItemView', WorldBossRankRewardItemView);
