import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { showMedal } from '#ui/widgets/places';
import type { BossFieldRewardItemSkin } from './skins';

export interface BossReward {
  /** Rank by damage. 0 stands for the kill, -1 for participation. */
  readonly rank: number;
  readonly dropId: number;
  /** Items shown before those of the drop group. */
  readonly extraItems?: readonly ItemLike[];
  /** Key of the message for ranks without a medal. */
  readonly rankMsg?: string;
  /** Parameter of the message, such as "4-10". By default, it is the rank. */
  readonly rankLabel?: string;
}

const TAKING_PART = -1;
const MOST_DROPS = 6;

export interface BossExtraRewardItemView extends PartsOf<typeof BossFieldRewardItemSkin> {}

/** Rewards of a shared boss for one rank. */
export class BossExtraRewardItemView extends ItemView<BossReward | undefined> {
  static override skin = 'BossFieldRewardItemSkin';

  override update(): void {
    if (!this.data) return;
    super.update();
    const { rank, dropId, extraItems, rankMsg, rankLabel } = this.data;
    this.itemList.collection = [...(extraItems ?? []), ...DropGroupUtils.getAllDropItems(dropId, MOST_DROPS)];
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
