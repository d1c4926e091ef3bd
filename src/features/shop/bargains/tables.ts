import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OneYuanData: OneYuanData[];
    OpenGiftData: OpenGiftData[];
    BattleFailure: BattleFailure[];
  }
}

/** A cheap offer. Data tables and operators' activities have the same fields. */
export interface OneYuanOffer {
  name?: string;
  /** Whether this offer is the bundle with all offers of the group. */
  isTotal?: boolean;
  /** IDs of the goods with which the offer is paid. Each platform has its own goods. */
  rechargeId?: number[];
  /** IDs of the goods with which players pay who have a coupon. */
  couponChargeId?: number[];
  couponItemId?: number;
  /** Price of the offer, used if `rechargeId` has no valid goods. */
  moneyNum?: number;
  dropId?: number;
  /** IDs of the items in the offer, used if `dropId` is missing. */
  itemIds?: number[];
  /** Amount of each item in `itemIds`. */
  itemNums?: number[];
  /** Name of the background image of the group's window. */
  bgResource?: string;
  priceText?: string;
  bg?: string;
  sloganImg?: string;
  priceTxt?: string;
  discountTxt?: string;
  desc?: string;
}

export interface OneYuanData extends OneYuanOffer {
  id: number;
  /** ID of the game feature that shows the group. All offers of a group have the same ID. */
  funcId?: number;
}

/** A pack for one of the first days of a server. */
export interface OpenGiftData {
  id: number;
  /** Day on which the pack is for sale, counted from the server's opening. */
  days?: number;
  type?: number;
  vip?: number;
  moneyType?: number;
  moneyNum?: number;
  /** Original price, which is shown next to the current price. */
  price?: number;
  buyDropId?: number;
  /** Rewards that the buyer gets on later days. */
  items?: { day: number; dropId: number }[];
  bannerPic?: string;
  effectRes?: string;
  scale?: number;
}

/** Rules for the offers that are shown after defeats on one day of the server. */
export interface BattleFailure {
  id: number;
  day: number;
  /** Types of the scenes in which a defeat can show an offer. */
  funid?: number[];
  /** Maximum number of offers on this day. */
  occurrences?: number;
  /** Probability that a defeat shows an offer, from 0 to 1. */
  probability?: number;
}

export const rules: TableRules = {
  refs: {
    OneYuanData: {
      funcId: 'OpenFunctionData',
      rechargeId: 'ChargeData',
      couponChargeId: 'ChargeData',
      couponItemId: 'ItemData',
      dropId: 'DropGroupData',
      itemIds: 'ItemData',
    },
    OpenGiftData: { moneyType: 'MoneyListData', buyDropId: 'DropGroupData', 'items.dropId': 'DropGroupData' },
    BattleFailure: { funid: 'RoomData' },
  },
};
