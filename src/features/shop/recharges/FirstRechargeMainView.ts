/*
 * Shows the offers for the first payment as tabs, with the gift, the remaining time, and either
 * the goods on sale or the claim button. `update` picks a tab and calls `#showOffer`, which fills
 * the page and starts a timer that runs `#showTime` every second. A change of the offers repeats
 * all of this, whereas the arrival of paid goods only refreshes the goods list. The offer behind
 * the claim button can differ from the selected tab, so `#showState` compares the two. The row
 * class computes the shown amount and starts the purchase.
 */
import { ConstD } from '#data/ConstD';
import { CronUtils } from '#data/CronUtils';
import type { ItemLike } from '#data/items';
import type { Row } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { FirstChargeCon, RED } from '#player/payment/FirstChargeCon';
import type { FirstRechargeInfo } from '#player/payment/FirstRechargeInfo';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { OFFER_SHOWN } from '#player/purchases/OfferWindow';
import { VipManager } from '#player/vip/VipManager';
import { setBtnEnabled } from '#ui/common/locks';
import { formatCycleTimeStr } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { showStars } from '../starBalance';
import { yuanOf } from '../yuanOf';
import type { FirstRechargeItemSkin, FirstRechargeListItemSkin, FirstRechargeMainViewSkin } from './skins';

/**
 * Read again on each use, so the window works with the controller's present list. Without a
 * controller, the list is empty.
 */
const offers = () => FirstChargeCon.in?.infoArr ?? [];
const goods = () => VipManager.instance?.getFirstRechargeDatas() ?? [];

export interface FirstRechargeMainView extends PartsOf<typeof FirstRechargeMainViewSkin> {}

/** Window with the offers for the first payment, and with the ingots that the player can buy. */
export class FirstRechargeMainView extends DialogView {
  static override skin = 'FirstRechargeMainViewSkin';
  override centerOffsetV = 0;
  override commands = [Events.firstChargeChanged, Events.paidGoodsArrived];
  readonly #figure = new FigureSlot();
  readonly #glow = new EffectSlot();

  protected override onOpen(): void {
    // Opening the window also removes an advert for it. `taps.test.ts` checks that `showCount`
    // drops from 1 to 0 and that the advert disappears.
    FirstChargeCon.in?.onCloseAd();
  }

  protected override initUI(): void {
    this.rewardList.itemRendererSkinName = 'FirstRechargeRewardSkin';
    this.rewardList.params = GoodsItem_Base.LIST_STYLE_1;
    this.rewardList.layout = new GridLayout({ columns: 7, gap: 4, hugs: true });
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.closeBtn, this.close);
    this.onTap(this.getBtn, () => {
      // Read at the time of the tap, because the claimable offer can change while the window is
      // open.
      const offer = this.#offer;
      if (offer) FirstChargeCon.in?.claimFirstRechargeReward(offer.id);
    });
    this.addL(this.tabBar, 'itemTap', this.#showOffer);
    this.bindItem(this.getBtn, RED);
    showStars(this);
    for (const { id } of goods()) PlatformUtils.cpConsumeLog(OFFER_SHOWN, id);
  }

  override update(): void {
    const all = offers();
    this.tabBar.collection = all;
    // A claimable gift comes first, then the last offer that can be bought: if the first two tabs
    // are both on sale, the second one is selected. If there is neither, the present tab stays, or
    // the first one is taken when none is selected.
    const next = all.find(({ isCanClaim }) => isCanClaim) ?? all.findLast(({ isCanBuy }) => isCanBuy);
    if (next) this.tabBar.selectedItem = next;
    else if (this.tabBar.selectedIndex < 0) this.tabBar.selectedIndex = 0;
    this.#showOffer();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.firstChargeChanged) this.update();
    else this.#showGoods();
  }

  /** Offer whose gift the player can claim. If there is none, the current offer. */
  get #offer(): FirstRechargeInfo | undefined {
    return offers().find(({ isCanClaim }) => isCanClaim) ?? FirstChargeCon.in?.curInfo;
  }

  /**
   * The state follows `#offer`, not the tab, so a claimable gift replaces the goods with the
   * button on all tabs. After the gift was claimed, `hasGetReward` keeps the button visible but
   * disabled. Without an offer, the goods list is shown.
   */
  #showState(): void {
    const { isCanClaim = false, hasGetReward = false } = this.#offer ?? {};
    this.currentState = isCanClaim || hasGetReward ? 'canGet_state' : 'noGet_state';
    // On other tabs, the button would give a gift that isn't shown.
    setBtnEnabled(this.getBtn, isCanClaim && this.tabBar.selectedItem === this.#offer);
  }

  #showOffer(): void {
    const offer: FirstRechargeInfo | undefined = this.tabBar.selectedItem;
    // Stops the timer of the previous tab before the return, because `#showTime` reads the
    // selected offer without checking that there is one.
    this.removeTask(this.hashCode);
    if (!offer) return;
    this.#showState();
    this.updateImage(this.bannerImg, `firstRecharge_banner_${offer.id}`);
    this.#figure.show(this.titleEffect, offer.heroRes);
    const item = offer.showItem;
    // An offer without a `showItem` hides the picture and passes no animation name to the glow.
    this.itemImg.visible = !!item;
    this.updateImage(this.itemImg, item && ConstD.getItemIcon(item.icon));
    this.#glow.show(this.effect, ConstD.getUIEffect('guangquan02/'), item && 'idle');
    this.rewardList.collection = offer.dropItemArr;
    this.#showGoods();
    // Added before the direct call below, because `#showTime` removes the timer again if the offer
    // isn't open. The direct call fills in the text without waiting for the first second to pass.
    this.addCycle(1000, this.#showTime);
    this.#showTime();
  }

  /** Shows the goods only for the current offer, because buying them counts for this offer. */
  #showGoods(): void {
    const isCurrent = this.tabBar.selectedItem === FirstChargeCon.in?.curInfo;
    this.goodsList.collection = isCurrent ? goods() : [];
  }

  #showTime(): void {
    const { closeTime, cycleId, label } = this.tabBar.selectedItem as FirstRechargeInfo;
    // `closeTime` is in seconds and `serverNow` in milliseconds: with a `closeTime` of 1000 and a
    // `serverNow` of 940,000, 60 seconds remain. At exactly 0, the offer still counts as open.
    const remaining = closeTime - DateUtils.serverNow / 1000;
    if (remaining >= 0) {
      this.timeTxt.text = Msg.getPHE('first_recharge_remain_time', formatCycleTimeStr(remaining));
      return;
    }
    this.removeTask(this.hashCode);
    // A next start time means that the offer is still to come. Without one, it is shown as ended.
    const comes = CronUtils.instance.getDefaultNextStartTime(cycleId);
    this.timeTxt.text = Msg.getPHE(
      comes ? 'first_recharge_have_not_start' : 'first_recharge_have_ended',
      label,
    );
  }

  protected override removeUI(): void {
    this.#figure.dispose();
    this.#glow.dispose();
  }
}

export interface FirstRechargeListItem extends PartsOf<typeof FirstRechargeListItemSkin> {}

/** Row with an amount of ingots that the player can buy. */
export class FirstRechargeListItem extends ItemView<Row<'ChargeData'>> {
  static override skin = 'FirstRechargeListItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.chargeBtn, () => {
      if (this.data) VipManager.instance?.buyGoods(this.data.id);
      else Prompt.msg('charge error no goodsID!');
    });
  }

  override update(): void {
    if (!this.data) return;
    const { id, value = 0, multiple } = this.data;
    // Goods without an entry in the map count as not bought yet, and so does everything while
    // there is no manager.
    const isFirst = !VipManager.instance?.rechargeListMap.get(id);
    this.chargeBtn.label = Msg.getPHE('common_unit_1', yuanOf(this.data));
    // `||` also turns a multiplier of 0 into 1. A value of 60 with a `first` of 2 shows 120, and
    // after the first purchase, without `Notfirst`, it shows 60.
    const times = (isFirst ? multiple?.first : multiple?.Notfirst) || 1;
    // A fractional multiplier can give a fraction: 25 times 1.5 is 37.5, shown as 38.
    this.ingotTxt.text = String(Math.round(value * times));
  }
}

/** Reward that `FirstRechargeItem` shows. */
export class FirstRechargeItemInfo {
  constructor(
    readonly item: ItemLike,
    readonly isNotSale = false,
    readonly isKeepValue = false,
  ) {}
}

export interface FirstRechargeItem extends PartsOf<typeof FirstRechargeItemSkin> {}

/** Cell of a reward. Unused in this project, but kept for extensions. */
export class FirstRechargeItem extends ItemView<FirstRechargeItemInfo> {
  static override skin = 'FirstRechargeItemSkin';

  override update(): void {
    if (!this.data) return;
    this.item.data = this.data.item;
    this.mark1.visible = this.data.isNotSale;
    this.mark2.visible = this.data.isKeepValue;
  }
}

classes.register('FirstRechargeMainView', FirstRechargeMainView);
classes.register('FirstRechargeListItem', FirstRechargeListItem);
classes.register('FirstRechargeItem', FirstRechargeItem);
