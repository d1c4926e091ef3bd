import type { MarketData, RandomShopData } from '#features/shop/market/tables';
import { type TablePart, table } from '../table';

const BOUND_INGOT = 2;

/** Item and price of an offer in the market. Only the server reads them. */
export interface MarketPrice {
  readonly itemId: number;
  readonly itemNum: number;
  readonly moneyType: number;
  readonly price: number;
  readonly rebate: number;
  /** Type of an activity. The item is only for sale while an activity of this type is running. */
  readonly during?: number;
}

export type MarketRow = MarketData & { readonly offer: MarketPrice };

interface MarketOffer extends Partial<MarketPrice>, Omit<MarketData, 'id'> {
  readonly id: number;
  readonly price: number;
}

/** Adds offers to the market. The ID of an offer is also the ID of the item, unless `itemId` is set. */
export function market(offers: readonly MarketOffer[]): TablePart {
  const rows: MarketRow[] = offers.map(
    ({ id, price, itemId = id, itemNum = 1, moneyType = BOUND_INGOT, rebate = 1, during, ...row }) => ({
      id,
      type: 1,
      sort: id,
      ...row,
      offer: { itemId, itemNum, moneyType, price, rebate, ...(during && { during }) },
    }),
  );
  return table('MarketData', rows);
}

type Price = {
  readonly item?: readonly (readonly [id: number, num: number])[];
  readonly money?: readonly (readonly [kind: number, num: number])[];
};
type ShopOffer = readonly [item: number, number: number, price: Price, more?: Partial<RandomShopData>];

const PLACES = 100;
const SOURCES = 1_000_000;
/** Returns the ID of the source that links to a shop. */
export const soldIn = (tag: number): number => SOURCES + tag;

/**
 * Adds offers to a shop. `first` is the number of the first offer. For example, `[104, 10, { money: [[5, 20]] }]` sells
 * ten pieces of the item 104 for 20 of the currency 5.
 */
export function shop(tag: number, offers: readonly ShopOffer[], first = 1): TablePart {
  const rows = offers.map(([item, number, { item: items = [], money = [] }, more], index) => ({
    id: tag * PLACES + first + index,
    tag,
    item,
    number,
    sortId: first + index,
    stock: 0,
    cost: {
      item: items.map(([id, num]) => ({ id, num })),
      money: money.map(([moneyType, num]) => ({ moneyType, num })),
    },
    ...more,
  }));
  return table('RandomShopData', rows);
}
