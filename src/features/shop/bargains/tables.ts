import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OneYuanData: OneYuanData[];
    OpenGiftData: OpenGiftData[];
    BattleFailure: BattleFailure[];
  }
}

/** A cheap offer. The game's tables and the activities of operators describe offers with these fields. */
export interface OneYuanOffer {
  name?: string;
  /** Whether this offer is the bundle with all offers of the group. */
  isTotal?: boolean;
  /** IDs of the rows in `ChargeData` that a player can buy to get the offer. Platforms can have different rows. */
  rechargeId?: number[];
  /** IDs of the rows in `ChargeData` for players who have a coupon. */
  couponChargeId?: number[];
  couponItemId?: number;
  /** Price of the offer in yuan, used if `ChargeData` has no row for `rechargeId`. */
  moneyNum?: number;
  dropId?: number;
  /** IDs of the items in the offer, used if `dropId` is missing. */
  itemIds?: number[];
  /** Amount of each item in `itemIds`. */
  itemNums?: number[];
  /** Name of the background image of the window with the offers. */
  bgResource?: string;
  /** Name of the picture with the slogan. Offers of operators have it in `sloganImg`. */
  priceText?: string;
  bg?: string;
  sloganImg?: string;
  priceTxt?: string;
  discountTxt?: string;
  desc?: string;
}

export interface OneYuanData extends OneYuanOffer {
  id: number;
  /** ID of the game feature that shows the offer. Offers with the same ID form a group. */
  funcId?: number;
}

/** A pack for one of the first days of a server. */
export interface OpenGiftData {
  id: number;
  /** Day on which the pack is for sale, counted from the server's opening. */
  days?: number;
  /** Number of the pack on its day: 1 or 2. */
  type?: number;
  /** VIP level that the player needs to buy the pack. */
  vip?: number;
  moneyType?: number;
  /** Price of the pack. */
  moneyNum?: number;
  /** Original price, which is shown next to the current price. */
  price?: number;
  /** Items that the player gets immediately. */
  buyDropId?: number;
  /** Daily rewards for the buyer. `day` is 1 on the day of the purchase. */
  items?: { day: number; dropId: number }[];
  bannerPic?: string;
  effectRes?: string;
  scale?: number;
}

/** Offers that are shown after defeats. Each row has the rules for one day. */
export interface BattleFailure {
  id: number;
  /** Day to which the rules apply. Day 1 is the day of the server's opening. */
  day: number;
  /** Types of the scenes in which a defeat can show an offer. */
  funid?: number[];
  /** Maximum number of offers that are shown on this day. */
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
