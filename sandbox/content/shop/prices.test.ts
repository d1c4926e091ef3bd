/*
 * Checks prices across all shops by converting them to ingots. The market is the yardstick:
 * `prices` holds its price for each item, and `goldPrice` derives the value of gold from a bag
 * sold there. `worths` values the contents of drop groups, and `sales` brings the offers of many
 * tables into one form, so that a single test can compare them. Unknown values become `NaN`, which
 * makes comparisons false, so such offers neither count as bargains nor fail.
 */
import { expect, test } from 'vitest';
import type { DropEntry, Tables } from '#data/tables';
import { operations } from '../activities/running';
import { effects } from '../goods';
import { tableParts } from '../index';
import type { MarketRow } from './offers';

const [INGOT, BOUND_INGOT, GOLD] = [1, 2, 3];
const RANDOM_BOX = 1;

const rowsOf = <T extends keyof Tables>(name: T) =>
  tableParts.flatMap(({ table, rows }) => (table === name ? rows : [])) as Extract<Tables[T], unknown[]>;
const goods = new Map(rowsOf('ItemData').map(row => [row.id, row]));
const offers = (rowsOf('MarketData') as MarketRow[]).map(({ offer }) => offer);
/** Market price of each item, by item ID. */
const prices = new Map(offers.map(({ itemId, price, rebate }) => [itemId, price * rebate]));
const groups = new Map(rowsOf('DropGroupData').map(({ id, data }) => [id, data]));

/** ID of a bag of gold. Its market price defines the value of gold. */
const GOLD_BAG = 204;
/**
 * Divides the bag's price by the gold in the first entry of its drop group. The `!` signs mean
 * that the file fails to load if the bag, its offer or its group is missing.
 */
const goldPrice = prices.get(GOLD_BAG)! / groups.get(goods.get(GOLD_BAG)!.misc![0])![0].min!;

/**
 * Returns one value for each entry that has a price, with nested groups flattened. Entries without
 * a market price are left out, so they don't lower an average. Amounts count with their minimum.
 */
const worths = (groupId: number): number[] =>
  (groups.get(groupId) ?? []).flatMap(({ item, money, drop, min = 1 }: DropEntry) => {
    if (drop) return worths(drop.id);
    const price = money?.type === GOLD ? goldPrice : prices.get(item?.id ?? 0);
    return price ? price * min : [];
  });

// The average is unweighted. For a box that costs 100, it must lie between 75 and 125, and the
// best content must be worth at least 100. Boxes without any priced content are skipped, and the
// minimum number of boxes keeps the test from passing on an empty list.
test('sells random boxes for about the average value of their contents', () => {
  const boxes = offers.flatMap(({ itemId, price }) => {
    const { name, misc: [group] = [0], subType, useEffect } = goods.get(itemId)!;
    const isRandom = useEffect === effects.box || (useEffect === effects.drops && subType === RANDOM_BOX);
    const all = isRandom ? worths(group) : [];
    if (!all.length) return [];
    const mean = all.reduce((sum, each) => sum + each, 0) / all.length;
    return {
      name,
      isFair: mean > 0.75 * price && mean < 1.25 * price && Math.max(...all) >= price,
      mean,
      price,
    };
  });
  expect(boxes.length).toBeGreaterThan(3);
  expect(boxes.filter(({ isFair }) => !isFair)).toEqual([]);
});

/** Number of ingots for one yuan. */
const UNIT = 10;
const inIngots = (kind: number | undefined, num: number): number => {
  if (kind === GOLD) return num * goldPrice;
  return kind === INGOT || kind === BOUND_INGOT ? num : Number.NaN;
};
const worthOf = (itemId: number, num = 1): number => num * (prices.get(itemId) ?? Number.NaN);
/**
 * Counts items without a market price as 0 instead of `NaN`, so one unknown item doesn't take the
 * whole bundle out of the comparison. The result is then too low rather than too high.
 */
const bundle = (ids: readonly number[] = [], nums: readonly number[] = []): number =>
  ids.reduce((sum, id, index) => sum + (worthOf(id, nums[index]) || 0), 0);
/**
 * Adds up all entries, which suits groups that give everything they contain, unlike random boxes.
 */
const sumOf = (group: number): number => worths(group).reduce((sum, each) => sum + each, 0);

/**
 * An offer outside the market. `worth` is the market value of its items, `claim` the former price that the offer names.
 * All values are in ingots.
 */
interface Sale {
  readonly shop: string;
  readonly price: number;
  readonly worth: number;
  readonly claim?: number;
}

function* sales(): Generator<Sale> {
  for (const { tag, item, number, cost } of rowsOf('RandomShopData')) {
    // One part in another currency makes the whole sum `NaN`, which takes the offer out of the
    // comparison.
    const paid = [
      ...(cost?.money ?? []).map(({ moneyType, num }) => inIngots(moneyType, num)),
      ...(cost?.item ?? []).map(({ id, num }) => worthOf(id, num)),
    ];
    const price = paid.reduce((sum, each) => sum + each, 0);
    yield { shop: `${tag}: ${goods.get(item)?.name}`, price, worth: worthOf(item, number) };
  }
  for (const { items = [] } of rowsOf('DiscountShopData')) {
    // `number` is the price of one piece before the rebate. Two pieces at 50 with a rebate of 0.8
    // give a claim of 100 and a price of 80.
    for (const { itemId = 0, itemNum = 1, number = 0, rebate = 1, moneyType } of items) {
      const claim = inIngots(moneyType, number * itemNum);
      const shop = `discounts: ${goods.get(itemId)?.name}`;
      yield { shop, price: claim * rebate, worth: worthOf(itemId, itemNum), ...(rebate < 1 && { claim }) };
    }
  }
  for (const { items = [] } of rowsOf('ExchangeShopData')) {
    for (const { itemId = 0, itemNum, costItemId = 0, costNum } of items) {
      const shop = `exchange: ${goods.get(itemId)?.name}`;
      yield { shop, price: worthOf(costItemId, costNum), worth: worthOf(itemId, itemNum) };
    }
  }
  // Mind the names: `moneyNum` is what players pay here, and the column `price` is the former
  // price.
  for (const { id, buyDropId, items, moneyNum: price = 0, price: claim } of rowsOf('OpenGiftData')) {
    const drops = [buyDropId, ...(items ?? []).map(({ dropId }) => dropId)];
    const worth = drops.reduce((sum: number, drop) => sum + sumOf(drop ?? 0), 0);
    yield { shop: `first days: ${id}`, price, worth, claim };
  }
  for (const { lv, giftId, moneyNum = 0, giftPrice } of rowsOf('VipData'))
    if (giftId) yield { shop: `VIP ${lv}`, price: moneyNum, worth: sumOf(giftId), claim: giftPrice };
  for (const { items = [] } of rowsOf('PlatformVipData')) {
    for (const { vipLevel, buyDropId = 0, price = 0, originalPrice: claim } of items)
      yield { shop: `platform ${vipLevel}`, price, worth: sumOf(buyDropId), claim };
  }
  for (const { name, config } of operations) {
    const { ingot, desc, itemIds, itemNums, items = [] } = config as SoldByOperators;
    if (ingot && itemIds)
      yield { shop: name, price: ingot, worth: bundle(itemIds, itemNums), claim: said(desc) };
    for (const { moneyNum = 0, rechargeId, itemIds, itemNums, priceTxt } of items) {
      // The text names yuan, so 30 becomes 300 ingots.
      const claim = said(priceTxt) * UNIT;
      if (rechargeId) yield { shop: name, price: moneyNum * UNIT, worth: bundle(itemIds, itemNums), claim };
    }
  }
}
interface SoldByOperators {
  ingot?: number;
  desc?: string;
  itemIds?: number[];
  itemNums?: number[];
  items?: {
    moneyNum?: number;
    rechargeId?: number[];
    itemIds?: number[];
    itemNums?: number[];
    priceTxt?: string;
  }[];
}
/**
 * Takes the first run of digits. Without one, the result is 0, which can't count as exaggerated.
 */
const said = (text = ''): number => Number(/\d+/.exec(text)?.[0] ?? 0);

test('offers outside the market cost less than the market price, and show no exaggerated former prices', () => {
  const all = [...sales()];
  expect(all.filter(({ price, worth }) => price < worth).length).toBeGreaterThan(50);
  // A price equal to the market value fails, but a former price may equal it.
  expect(all.filter(({ price, worth, claim = 0 }) => price >= worth || claim > worth)).toEqual([]);
});

test('asks the same price for an item in all shops that use the same currency', () => {
  const asked = new Map<string, Set<number>>();
  for (const { item, number, cost } of rowsOf('RandomShopData')) {
    // The defaults let offers without a money price reach the check below, where `moneyType` 0
    // skips them.
    const [{ moneyType, num } = { moneyType: 0, num: 0 }, ...others] = cost?.money ?? [];
    // Skips prices in ingots, because the test above checks them.
    if (!moneyType || moneyType === INGOT || others.length || cost?.item?.length) continue;
    const name = `${goods.get(item)?.name} for ${moneyType}`;
    // Compares prices per piece, so packs of different sizes can agree: 10 for 20 and 5 for 10
    // both give 2.
    asked.set(name, (asked.get(name) ?? new Set()).add(num / number));
  }
  expect(asked.size).toBeGreaterThan(50);
  expect([...asked].filter(([, each]) => each.size > 1)).toEqual([]);
});

test('each item that a shop offers at random is also for sale in the market or in a shop with fixed offers', () => {
  const pages = new Map(rowsOf('RandomShopRefreshData').map(page => [page.id, page]));
  // A page with a `refreshCost` marks a random stock. Shops without a page count as fixed.
  const shops = rowsOf('RandomShopData').map(({ item, tag }) => ({
    item,
    isSure: !pages.get(tag)?.refreshCost,
  }));
  const sure = new Set([...prices.keys(), ...shops.flatMap(({ item, isSure }) => (isSure ? item : []))]);
  expect(shops.flatMap(({ item }) => (sure.has(item) ? [] : goods.get(item)?.name))).toEqual([]);
});
