/*
 * Checks decide whether a request may go out, and answers write the server's reply into the offer
 * or pack. Both work on the same records, so the status that an answer stores decides the result
 * of the next check.
 */
import { INGOT } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { BagItems } from '#player/bag/BagItems';
import { hasRoom } from '#player/bag/hasRoom';
import { type Answers, always, buying, type Checks, type OperationsOf } from '../requests';
import type { offerOperationCalls } from './calls';
import { BOUGHT, type OneYuanGrpInfo } from './OneYuanGrpInfo';
import { Pack, type SurpriseTimeTabBarInfo } from './SurpriseTimeTabBarInfo';

export const operationChecks = {
  getOneYuanOperList: always,
  oneYuanOperBuy(offers: OneYuanGrpInfo | undefined, _id, index, hasCoupon) {
    const offer = offers?.getInfo(index);
    if (!offer || offer.status) return false;
    // The coupon only matters if the player wants to use it. Without one in the bag, or without a
    // bag, the purchase is refused.
    if (hasCoupon && !BagItems.in?.getItemNumByItemId(offer.couponItemId)) return false;
    return hasRoom();
  },
  getSurpriseTimeOperInfo: always,
  buySurpriseTimeOper(pack?: SurpriseTimeTabBarInfo) {
    if (pack?.status !== Pack.OPEN) return false;
    return {
      currencyArr: { moneyType: INGOT, num: pack.ingot },
      actionMsg: buying(),
      // This is a function, so the room in the bag is tested when it is called, after the check
      // itself has returned.
      isStillPossible: () => hasRoom(true, pack.listTypeArr),
    };
  },
} satisfies Checks<typeof offerOperationCalls>;

export const operationAnswers = {
  onGetOneYuanOperList: {
    change(offers: OneYuanGrpInfo, _id, states) {
      // A status for an index without an offer is ignored.
      for (const { index, status } of states) offers.getInfo(index)?.set_status(status);
    },
  },
  onOneYuanOperBuy: {
    change(offers: OneYuanGrpInfo, _id, index, items) {
      offers.getInfo(index)?.set_status(BOUGHT);
      App.dispatch(Events.itemsFly, { itemIds: items.map(({ id }) => id) });
    },
  },
  onGetSurpriseTimeOperInfo: {
    change(pack: SurpriseTimeTabBarInfo, _id, status, recharge) {
      pack.set_status(status);
      pack.set_rechargeNum(recharge);
    },
  },
  onBuySurpriseTimeOper: { error: 0 },
  buySurpriseTimeOperResult: {
    change(pack: SurpriseTimeTabBarInfo, id) {
      pack.set_status(Pack.BOUGHT);
      // The reply to this request replaces the status set above, and also updates the recharge
      // amount.
      this.owner.hall.getSurpriseTimeOperInfo(id);
    },
  },
} satisfies Answers<typeof offerOperationCalls>;

export type OperatorCalls = OperationsOf<typeof offerOperationCalls>;
