import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OneYuanData: OneYuanData[];
    OpenGiftData: OpenGiftData[];
    BattleFailure: BattleFailure[];
  }
}

/** Offer for a small sum, in the game's table or in an operator's activity. */
export interface OneYuanOffer {
  name?: string;
  /** Bundle of all offers of the group. */
  isTotal?: boolean;
  /** Recharge goods with the price of the offer, one for each platform. */
  rechargeId?: number[];
  /** Recharge goods for players with a coupon. */
  couponChargeId?: number[];
  couponItemId?: number;
  /** Price if there are no goods. */
  moneyNum?: number;
  dropId?: number;
  /** Items of the offer if there is no drop group. */
  itemIds?: number[];
  /** Number of each item in `itemIds`. */
  itemNums?: number[];
  /** Background picture of the group's window. */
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
  /** Identifies the group. */
  funcId?: number;
}

/** Pack of one of the server's first days. */
export interface OpenGiftData {
  id: number;
  /** Server day on which it is sold. */
  days?: number;
  type?: number;
  vip?: number;
  moneyType?: number;
  moneyNum?: number;
  /** Former price that is shown. */
  price?: number;
  buyDropId?: number;
  /** Rewards of later days. */
  items?: { day: number; dropId: number }[];
  bannerPic?: string;
  effectRes?: string;
  scale?: number;
}

/** Defeats that can show an offer on one server day. */
export interface BattleFailure {
  id: number;
  day: number;
  /** Types of the scenes in which a defeat can show an offer. */
  funid?: number[];
  /** Highest number of offers on the day. */
  occurrences?: number;
  /** Probability of an offer after a defeat, from 0 to 1. */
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
