/*
 * Shows the offers of a `OneYuanGrpInfo` in three different windows and orders them through
 * `DynamicActivityCon`. The windows keep no offers of their own: they look up the activity by
 * `funcId` at each use, so they follow a replaced record. Opening a window marks the group as
 * seen, and events from the server then redraw the prices and buttons. The small functions at the
 * top hold what the windows share.
 */
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { OFFER_SHOWN, OfferWindow } from '#player/purchases/OfferWindow';
import { DialogView } from '#ui/DialogView';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { firstUnder } from '../firstUnder';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import type { OneYuanGrpInfo, OneYuanOffer } from './OneYuanGrpInfo';
import type { DynamicOneYuanViewSkin, DynamicOneYuanViewSkin2, TreasureBowlPopViewSkin } from './skins';

// Three windows for groups of offers. `viewClass` in the operator's configuration selects one of them. The parameter of
// each window is the activity's `funcId`.

type Entry = TimeLimitSubData<OneYuanGrpInfo>;
/**
 * Undefined if no activity is found under `funcId`, for example after it has ended. Each caller
 * has to cope with that.
 */
const entryOf = (funcId: unknown): Entry | undefined => firstUnder(funcId);

/**
 * Clears the flag before the red points are computed again, as `hasReward` of the group reads it.
 * Later calls return at once, so repeated updates don't trigger anything.
 */
function markSeen(group: OneYuanGrpInfo | undefined): void {
  if (!group?.isShowRedPoint) return;
  group.isShowRedPoint = false;
  DynamicActivityCon.in?.triggerRedTip();
}

/**
 * The server needs two ids: `mainActivityId` for the activity and `offer.id` for the offer in it.
 * Does nothing if either object is missing.
 */
function order(entry: Entry | undefined, offer: OneYuanOffer | undefined, hasCoupon = false): void {
  if (entry && offer) DynamicActivityCon.in?.oneYuanOperBuy(entry.mainActivityId, offer.id, hasCoupon);
}

/**
 * Any `status` other than 0 counts as bought. The filter is reset to null for an unbought offer,
 * because the same button can show another offer later.
 */
function showButton(button: Button, { status }: OneYuanOffer, forSale: string): void {
  button.label = status ? Msg.getContent('common_has_buy') : forSale;
  button.filters = status ? FiltersUtils.GRAY_FILTER : null;
}

export interface DynamicOneYuanView extends PartsOf<typeof DynamicOneYuanViewSkin> {}

/** Window with a tab for each offer. If one offer contains all others, it has its own button as well. */
export class DynamicOneYuanView extends OfferWindow<OneYuanOffer> {
  static override skin = 'DynamicOneYuanViewSkin';
  override commands = [
    Events.oneYuanKnown,
    Events.oneYuanTimeChanged,
    Events.oneYuanBought,
    Events.activitiesChanged,
  ];

  override get offers(): readonly OneYuanOffer[] {
    return entryOf(this.params)?.data?.infoArr ?? [];
  }

  protected get secondsLeft(): number {
    return entryOf(this.params)?.remainTime ?? 0;
  }

  /**
   * Looks up the entry once and searches the offer in that same entry, so both ids belong
   * together. An unknown id gives no offer, and `order` then ignores it.
   */
  protected buy(id: number): void {
    const entry = entryOf(this.params);
    order(entry, entry?.data?.getInfo(id));
  }

  protected showPictures({ bg, sloganImg }: OneYuanOffer): void {
    this.updateImage(this.bgImg, ConstD.getOneYuanImg(`bg/${bg}`, false));
    this.updateImage(this.sloganImg, ConstD.getOneYuanImg(`text/${sloganImg}`, false));
  }

  /**
   * If the activity is gone, the window keeps its last content. `markSeen` stands here rather than
   * in `addUI`, so that an activity that arrives while the window is open is marked, too.
   */
  override update(): void {
    this.tabBar.mask = this.buttonBg;
    this.bottomGroup.mask = this.totalMask;
    const entry = entryOf(this.params);
    if (!entry) return;
    markSeen(entry.data);
    super.update();
  }

  /**
   * A changed list of activities can bring another group, so everything is drawn again.
   */
  override command(...heard: Heard<this>): void {
    const [code] = heard;
    if (code === Events.activitiesChanged) this.update();
    else {
      // Selects the first offer that can still be bought.
      if (code === Events.oneYuanKnown) this.tabBar.selectedIndex = -1;
      super.command(...heard);
    }
  }
}

export interface DynamicOneYuanView2 extends PartsOf<typeof DynamicOneYuanViewSkin2> {}

/** Window with two offers. Each offer has its own coupon, which reduces the price. */
export class DynamicOneYuanView2 extends DialogView<number | string> {
  static override skin = 'DynamicOneYuanViewSkin2';
  /**
   * `itemsChanged` is needed because the number of coupons in the bag decides on the check boxes
   * and prices.
   */
  override commands = [Events.itemsChanged, Events.oneYuanKnown, Events.oneYuanBought];

  /** The two offers, each with the controls that show it. */
  get #sides() {
    // With fewer than two offers, `offer` is undefined on the sides that are left over, but their
    // controls are still there.
    const offers = entryOf(this.params)?.data?.infoArr ?? [];
    return [
      {
        offer: offers[0],
        list: this.leftList,
        valueTxt: this.leftValueTxt,
        priceTxt: this.leftPriceTxt,
        noDiscountTxt: this.noDiscountTxt1,
        checkBox: this.checkBox1,
        buyBtn: this.leftBuyBtn,
      },
      {
        offer: offers[1],
        list: this.rightList,
        valueTxt: this.rightValueTxt,
        priceTxt: this.rightPriceTxt,
        noDiscountTxt: this.noDiscountTxt2,
        checkBox: this.checkBox2,
        buyBtn: this.rightBuyBtn,
      },
    ];
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.closeBtn, 'tap', this.close);
    markSeen(entryOf(this.params)?.data);
    for (const [index, { offer, buyBtn, checkBox }] of this.#sides.entries()) {
      // Reads the offer and the check box at the time of the tap. The offer from the loop could be
      // outdated by then, whereas the controls stay the same.
      this.addL(buyBtn, 'tap', () =>
        order(entryOf(this.params), this.#sides[index].offer, checkBox.selected),
      );
      this.addL(checkBox, 'change', this.#showButtons);
      // Logs each offer that is present once, when the window is built, and not again on updates.
      if (offer) PlatformUtils.cpConsumeLog(OFFER_SHOWN, offer.realRechargeId);
    }
  }

  /**
   * Draws only if both offers exist. The background is shared and comes from the first one.
   */
  override update(): void {
    const sides = this.#sides;
    if (sides.some(({ offer }) => !offer)) return;
    this.updateImage(this.bgImg, ConstD.getOneYuanImg(`bg/${sides[0].offer.bg}`, false));
    for (const { offer, list, valueTxt, priceTxt, noDiscountTxt, checkBox } of sides) {
      list.collection = offer.get_items();
      valueTxt.text = offer.priceTxt;
      priceTxt.text = offer.discountTxt;
      noDiscountTxt.text = offer.desc;
      // One coupon is enough: a count of 2 gives true, 0 or a missing bag gives false.
      const hasCoupon = !!BagItems.in?.getItemNumByItemId(offer.couponItemId);
      // A player with a coupon starts with the box ticked. Without one, the box is hidden and also
      // unticked, so that `order` doesn't ask for the lower price.
      checkBox.selected = checkBox.visible = hasCoupon;
      noDiscountTxt.visible = !hasCoupon;
    }
    // Must come after the loop, since the prices depend on the check boxes set there.
    this.#showButtons();
  }

  #showButtons(): void {
    for (const { offer, checkBox, buyBtn } of this.#sides) {
      if (!offer) continue;
      // With `moneyNum` 12 and `couponMoneyNum` 6, ticking the box changes the price on the button
      // from 12 to 6.
      const price = checkBox.selected ? offer.couponMoneyNum : offer.moneyNum;
      showButton(buyBtn, offer, Msg.getPHE('double_eleven_gift_buy', price));
    }
  }

  /**
   * A purchase only changes the buttons. The last case is a change in the bag, which matters only
   * if it concerns the coupon of one of the offers.
   */
  override command(...[code, data]: Heard<this>): void {
    if (code === Events.oneYuanBought) this.#showButtons();
    else if (
      code === Events.oneYuanKnown ||
      this.#sides.some(({ offer }) => offer && data.itemIds.includes(offer.couponItemId))
    )
      this.update();
  }
}

export interface DynamicOneYuanView3 extends PartsOf<typeof TreasureBowlPopViewSkin> {}

/** Window with one offer. */
export class DynamicOneYuanView3 extends DialogView<number | string> {
  static override skin = 'TreasureBowlPopViewSkin';
  override commands = [Events.oneYuanKnown, Events.oneYuanBought];

  /**
   * The group sorts its offers by id, so this is the one with the lowest id.
   */
  get #offer(): OneYuanOffer | undefined {
    return entryOf(this.params)?.data?.infoArr[0];
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.closeBtn, 'tap', this.close);
    this.addL(this.buyBtn, 'tap', () => order(entryOf(this.params), this.#offer));
    markSeen(entryOf(this.params)?.data);
  }

  override update(): void {
    const offer = this.#offer;
    if (!offer) return;
    this.singleItem.data = offer.get_items()[0];
    // The line strikes out the old price, so it is hidden when there is no such text.
    this.delLineImg.visible = !!offer.priceTxt;
    this.valueTxt.text = offer.priceTxt;
    this.#showPrice(offer);
    this.#showTime();
  }

  /**
   * After a purchase only the button changes; the item and the running countdown stay.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.oneYuanKnown) this.update();
    else if (this.#offer) this.#showPrice(this.#offer);
  }

  #showPrice(offer: OneYuanOffer): void {
    showButton(this.buyBtn, offer, Msg.getPHE('common_unit_1', offer.moneyNum));
  }

  /**
   * Reads the remaining time anew on each run and stops repeating at 0. Removing the old task
   * first keeps a second `update` from starting another countdown.
   */
  #showTime(): void {
    this.removeTask(this.hashCode);
    const left = entryOf(this.params)?.remainTime ?? 0;
    if (left > 0) this.addCycle(1000, this.#showTime);
    this.remainTimeTxt.text = Msg.getPHE('one_yuan_3_remain_time', DateUtils.formatDigitTimespan(left));
  }
}

// These names are what `viewClass` refers to, so they must stay the same even if a class is
// renamed.
classes.register('DynamicOneYuanView', DynamicOneYuanView);
classes.register('DynamicOneYuanView2', DynamicOneYuanView2);
classes.register('DynamicOneYuanView3', DynamicOneYuanView3);
