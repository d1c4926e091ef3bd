import type { MarketData, RandomShopData } from '#features/shop/market/tables';
import { type TablePart, table } from '../table';

const BOUND_INGOT = 2;

// What is for sale. A feature brings the offers of its own goods:
//
//   export const petOffers = market([{ id: 104, price: 5 }]);            in the market, for whoever lacks one;
//                                                                        the offer has the item's number
//   export const petShop = shop(3003, [[104, 10, { money: [[5, 20]] }]]); ten of them, for 20 of the fifth currency

/** Of one item; the server alone knows it. */
export interface MarketPrice {
  readonly itemId: number;
  readonly itemNum: number;
  readonly moneyType: number;
  readonly price: number;
  readonly rebate: number;
  /** It is for sale while activities of this kind run. */
  readonly during?: number;
}

export type MarketRow = MarketData & { readonly offer: MarketPrice };

interface MarketOffer extends Partial<MarketPrice>, Omit<MarketData, 'id'> {
  readonly id: number;
  readonly price: number;
}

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
/** The source that leads to a shop. */
export const soldIn = (tag: number): number => SOURCES + tag;

/** The offers of a shop, in their order. With a stock they end until the shop is filled again. */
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
