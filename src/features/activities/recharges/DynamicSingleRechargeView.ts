/*
 * Lists the rewards for single recharges, with a button or a mark in each row according to the
 * reward's status. Showing the page requests the current state, and both events redraw the list
 * from the page's data. The rows send claims themselves and don't change their status; that change
 * comes back through the events.
 */
import { Claim, inOrder } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { ItemView } from '#ui/ItemView';
import { ActivityPage } from '../ActivityPage';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { DynamicCumulativeItemViewSkin } from '../targets/skins';
import type { SingleRechargeData, SingleRechargeDataSub } from './SingleRechargeData';
import type { DynamicSingleRechargeViewSkin } from './skins';

export interface DynamicSingleRechargeView extends PartsOf<typeof DynamicSingleRechargeViewSkin> {}

/** Page with rewards for single recharges. The reward depends on the amount. */
export class DynamicSingleRechargeView extends ActivityPage<SingleRechargeData> {
  static override skin = 'DynamicSingleRechargeViewSkin';
  override commands = [Events.singleRechargeGrew, Events.singleRechargeTaken];

  protected override onShow(): void {
    if (this.data) DynamicActivityCon.in?.getSingleRechargeOperInfo(this.data.mainActivityId);
  }

  override update(): void {
    super.update();
    if (!this.data) return;
    this.updateImage(this.bannerBg, ConstD.getDynamicActivitiesRes(`banner/${this.data.banner}`));
    this.#showRewards();
    // Only a full update returns to the top. `command` leaves this out, so a claim doesn't reset
    // the scroll position.
    this.itemList.scrollV = 0;
  }

  override command(): void {
    this.#showRewards();
  }

  /** Shows the rewards. Those that were claimed are at the end. */
  #showRewards(): void {
    const rewards = this.data?.getData();
    // The key is 1 for claimed rewards and 0 for the others, and sorting is stable. Taken, ready,
    // open becomes ready, open, taken.
    this.itemList.collection = rewards?.sort(inOrder(({ status }) => (status === Claim.TAKEN ? 1 : 0)));
  }
}

export interface DynamicSingleRechargeItem extends PartsOf<typeof DynamicCumulativeItemViewSkin> {}

export class DynamicSingleRechargeItem extends ItemView<SingleRechargeDataSub> {
  static override skin = 'DynamicCumulativeItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => {
      // Read when the button is tapped, so the claim is for the reward that the row shows at that
      // moment, even after the list was sorted again.
      const { mainActivityId, index } = this.data;
      DynamicActivityCon.in?.claimSingleRechargeOperReward(mainActivityId, index);
    });
    this.onTap(this.rechargeBtn, () => PlatformUtils.openPay());
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const money = PlatformUtils.transformToRMB(data.value);
    this.titleTxt.text = Msg.getPHE('msg_single_recharge_item', money);
    this.giftList.collection = data.rewards;
    // The three parts depend on different values of one status, so at most one of them is visible.
    this.rechargeBtn.visible = data.status === Claim.OPEN;
    this.getBtn.visible = data.status === Claim.READY;
    this.markImg.visible = data.status === Claim.TAKEN;
  }
}

classes.register('DynamicSingleRechargeView', DynamicSingleRechargeView);
classes.register('DynamicSingleRechargeItem', DynamicSingleRechargeItem);
