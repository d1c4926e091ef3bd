import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { type Answers, type Asks, buying, freely, hasRoom, type OperationsOf } from '../requests';
import type { offerOperationCalls } from './calls';

/** What the requests ask of the records: offers for a small sum, */
export interface OneYuanRecord {
  getInfo(
    index: number,
  ): { readonly status: number; readonly couponItemId: number; set_status(status: number): void } | undefined;
}

/** and a surprise pack. */
export interface SurpriseRecord {
  readonly status: number;
  readonly ingot: number;
  /** The pages of the bag that its contents go to. */
  readonly listTypeArr: readonly number[];
  set_status(status: number): void;
  set_rechargeNum(recharge: number): void;
}

const INGOT = 1;
/** Of an offer; of a pack it means that it can be bought. */
const BOUGHT = 1;
const FOR_SALE = 1;
const PACK_BOUGHT = 2;

export const operationAsks = {
  getOneYuanOperList: freely,
  oneYuanOperBuy(offers: OneYuanRecord | undefined, _id, index, hasCoupon) {
    const offer = offers?.getInfo(index);
    if (!offer || offer.status) return false;
    if (hasCoupon && !use('BagItems')?.getItemNumByItemId(offer.couponItemId)) return false;
    return hasRoom();
  },
  getSurpriseTimeOperInfo: freely,
  buySurpriseTimeOper(pack?: SurpriseRecord) {
    if (pack?.status !== FOR_SALE) return false;
    return {
      currencyArr: { moneyType: INGOT, num: pack.ingot },
      actionMsg: buying(undefined),
      isStillFine: () => hasRoom(pack.listTypeArr),
    };
  },
} satisfies Asks<typeof offerOperationCalls>;

export const operationAnswers = {
  onGetOneYuanOperList: {
    change(offers: OneYuanRecord, _id, states) {
      for (const { index, status } of states) offers.getInfo(index)?.set_status(status);
    },
  },
  onOneYuanOperBuy: {
    change(offers: OneYuanRecord, _id, index, items) {
      offers.getInfo(index)?.set_status(BOUGHT);
      App.dispatch('c155', { itemIds: items.map(({ id }) => id) });
    },
  },
  onGetSurpriseTimeOperInfo: {
    change(pack: SurpriseRecord, _id, status, recharge) {
      pack.set_status(status);
      pack.set_rechargeNum(recharge);
    },
  },
  onBuySurpriseTimeOper: { error: 0 },
  buySurpriseTimeOperResult: {
    change(pack: SurpriseRecord, id) {
      pack.set_status(PACK_BOUGHT);
      this.owner.hall.getSurpriseTimeOperInfo(id);
    },
  },
} satisfies Answers<typeof offerOperationCalls>;

export type OperatorCalls = OperationsOf<typeof offerOperationCalls>;
