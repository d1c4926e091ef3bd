import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OneYuanData: OneYuanData[];
    OpenGiftData: OpenGiftData[];
    BattleFailure: BattleFailure[];
  }
}

/** What one offer for a small sum looks like and holds. Operators write the same for their activities. */
export interface OneYuanOffer {
  name?: string;
  /** The offer of all that its group has. */
  isTotal?: boolean;
  /** Recharge goods that have its price, one for each platform; and those for whoever has a coupon. */
  rechargeId?: number[];
  couponChargeId?: number[];
  couponItemId?: number;
  /** In the unit of money, where no goods tell it. */
  moneyNum?: number;
  dropId?: number;
  /** Without a drop group, in pairs. */
  itemIds?: number[];
  itemNums?: number[];
  /** Behind its group's window. */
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
  /** The function stands for the group. */
  funcId?: number;
}

/** A pack of one of the server's first days. */
export interface OpenGiftData {
  id: number;
  /** On which it is sold. */
  days?: number;
  type?: number;
  vip?: number;
  moneyType?: number;
  moneyNum?: number;
  /** What it is said to be worth. */
  price?: number;
  buyDropId?: number;
  /** What it brings on the days that follow. */
  items?: { day: number; dropId: number }[];
  bannerPic?: string;
  effectRes?: string;
  scale?: number;
}

/** After which defeats of one of the server's days an offer may follow. */
export interface BattleFailure {
  id: number;
  day: number;
  /** Scene types. */
  funid?: number[];
  /** Offers on that day. */
  occurrences?: number;
  /** From 0 to 1. */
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
