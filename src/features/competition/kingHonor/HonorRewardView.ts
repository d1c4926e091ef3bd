/*
 * Shows two reward tables that `KingHonor` has already built and sorted in `onCreate`, so opening
 * the window sends no request. Each row turns its drop group into a list of items and shows its
 * place as a medal or as text.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { showMedal } from '#ui/widgets/places';
import { type HonorReward, KingHonor } from './KingHonor';
import type { HonoRewardItemSkin, HonorRewardViewSkin } from './skins';

export interface HonorRewardView extends PartsOf<typeof HonorRewardViewSkin> {}

/**
 * Window with the rewards for each rank. One list is for the ranking of the player's server, the other one
 * for the ranking of all servers.
 */
export class HonorRewardView extends DialogView {
  static override skin = 'HonorRewardViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.backBtn, this.close);
  }

  override update(): void {
    // Without the component, both lists are empty instead of keeping old rows.
    this.guildRankList.collection = KingHonor.in?.rankRewards ?? [];
    this.rewardList.collection = KingHonor.in?.globalRewards ?? [];
  }
}

export interface HonoRewardItem extends PartsOf<typeof HonoRewardItemSkin> {}

export class HonoRewardItem extends ItemView<HonorReward> {
  static override skin = 'HonoRewardItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    // `showMedal` gets the best rank of the row. If it shows a medal, the text is emptied so that
    // the place doesn't appear twice.
    this.rankTxt.text = showMedal(this.rankImg, data.minNum) ? '' : data.rank;
    this.itemList.collection = DropGroupUtils.getAllDropItems(data.award);
  }
}

classes.register('HonorRewardView', HonorRewardView);
classes.register('HonoRewardItem', HonoRewardItem);
