/*
 * Shows a group purchase and lets the player claim its rewards. When the page is shown, it asks
 * the server for the buyer count and for the reward statuses. The answers change the record that
 * the page and its cells read, and raise the events in `commands`, on which the page redraws the
 * selected tier. A cell then offers a recharge button, a claim button or a taken mark, depending
 * on the status of its reward.
 */
import { Claim } from '#data/Claims';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Label } from '#platform/kit/Label';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { ItemView } from '#ui/ItemView';
import { UISound } from '#ui/UISound';
import { ActivityPage } from '../ActivityPage';
import { Activity, activityType } from '../activityTypes';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import type { GroupBuyData, GroupBuyMainData, GroupBuySubData } from './GroupBuyMainData';
import type { GroupPurchaseItemViewSkin, GroupPurchaseStackViewSkin } from './skins';

export interface GroupPurchaseStackView extends PartsOf<typeof GroupPurchaseStackViewSkin> {}

/** Page of a group purchase, with a tab for each tier. */
export class GroupPurchaseStackView extends ActivityPage<GroupBuyMainData> {
  static override skin = 'GroupPurchaseStackViewSkin';
  override commands = [Events.groupPurchaseKnown, Events.groupTierChanged];

  protected override get timeLabel(): Label {
    return this.remainingTimeTxt;
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.addL(this.tabBar, 'itemTap', this.#showRewards);
  }

  /**
   * The two requests complete each other: the first brings the buyers and the player's recharge,
   * the second the status of the rewards. Without an activity ID, nothing is requested.
   */
  protected override onShow(): void {
    const { mainActivityId, index = 0 } = this.viewData ?? {};
    if (!mainActivityId) return;
    TimeLimitCon.in?.getGroupBuyPersonNum(mainActivityId, index);
    TimeLimitCon.in?.getGroupBuyList(mainActivityId, index);
  }

  get #tier(): GroupBuyData | undefined {
    return this.tabBar.selectedItem;
  }

  override update(): void {
    super.update();
    if (!this.data) return;
    // The tabs and the selection must be set first: `#tier` reads the selected item, and the
    // banner, the money and the rewards below are all taken from `#tier`.
    this.tabBar.collection = this.data.list;
    this.tabBar.selectedIndex = 0;
    this.itemList.scrollV = 0;
    this.updateImage(this.bannerBg, this.#tier?.bannerRes);
    this.#showMoney();
    this.#showRewards();
  }

  /**
   * Leaves the tab selection alone, unlike `update`, so the player stays on the chosen tier when
   * new numbers or statuses arrive.
   */
  override command(): void {
    if (!this.#tier) return;
    this.#showMoney();
    this.#showRewards();
  }

  protected override removeUI(): void {
    this.tabBar.selectedIndex = -1;
  }

  #showMoney(): void {
    this.chargeMoneyTxt.text = this.#tier?.ingot ?? '';
  }

  #showRewards(): void {
    this.itemList.collection = this.#tier?.list ?? [];
  }
}

export interface GroupPurchaseItemView extends PartsOf<typeof GroupPurchaseItemViewSkin> {}

/** A reward of the selected tier. */
export class GroupPurchaseItemView extends ItemView<GroupBuySubData> {
  static override skin = 'GroupPurchaseItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
    this.addL(this.rechargeBtn, 'tap', () => PlatformUtils.openPay());
    this.addL(this.getBtn, 'tap', () => {
      if (!this.data) return;
      // The reward is read at the moment of the tap, so the request fits the reward that the cell
      // holds then.
      const { mainActivityId, activityId, itemIndex, subIndex } = this.data;
      TimeLimitCon.in?.claimGroupBuyReward(mainActivityId, activityId, itemIndex, subIndex);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { status, titile, progress, dropItems } = this.data;
    this.itemList.collection = dropItems;
    // The three statuses exclude each other, so at most one of these three parts is visible.
    this.rechargeBtn.visible = status === Claim.OPEN;
    this.getBtn.visible = status === Claim.READY;
    this.markImg.visible = status === Claim.TAKEN;
    this.descTxt.text = titile;
    // The count is capped at the goal: with 12 buyers and a goal of 10, the text is the green one
    // with 10 and 10.
    this.totalNum.runs = progress;
  }
}

const page = 'GroupPurchaseStackView';
activityType(Activity.GROUP_PURCHASE, { operationPage: page, timeLimitPage: page });

classes.register('GroupPurchaseStackView', GroupPurchaseStackView);
classes.register('GroupPurchaseItemView', GroupPurchaseItemView);
