import { expect, test } from 'vitest';
import type { DropEntry, Tables } from '#data/tables';
import { effects } from '../goods';
import { tableParts } from '../index';
import type { MarketRow } from './offers';

const [INGOT, BOUND_INGOT, GOLD] = [1, 2, 3];
const RANDOM_BOX = 1;

const rowsOf = <T extends keyof Tables>(name: T) =>
  tableParts.flatMap(({ table, rows }) => (table === name ? rows : [])) as Extract<Tables[T], unknown[]>;
const goods = new Map(rowsOf('ItemData').map(row => [row.id, row]));
const offers = (rowsOf('MarketData') as MarketRow[]).map(({ offer }) => offer);
/** What one costs in the market. */
const prices = new Map(offers.map(({ itemId, price, rebate }) => [itemId, price * rebate]));
const groups = new Map(rowsOf('DropGroupData').map(({ id, data }) => [id, data]));

/** A bag of gold is for sale, too. */
const GOLD_BAG = 204;
const goldPrice = prices.get(GOLD_BAG)! / groups.get(goods.get(GOLD_BAG)!.misc![0])![0].min!;

const worths = (groupId: number): number[] =>
  (groups.get(groupId) ?? []).flatMap(({ item, money, drop, min = 1 }: DropEntry) => {
    if (drop) return worths(drop.id);
    const price = money?.type === GOLD ? goldPrice : prices.get(item?.id ?? 0);
    return price ? price * min : [];
  });

test('a box with one of several things in it is worth its price', () => {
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

test('no shop asks more ingots for a thing than the market does', () => {
  const dear = rowsOf('RandomShopData').flatMap(({ tag, item, number, cost }) => {
    const [{ moneyType, num } = { moneyType: 0, num: 0 }] = cost?.money ?? [];
    const worth = (prices.get(item) ?? Number.POSITIVE_INFINITY) * number;
    const isDear = (moneyType === INGOT || moneyType === BOUND_INGOT) && num > worth;
    return isDear ? `${tag}: ${number} ${goods.get(item)?.name} for ${num}, worth ${worth}` : [];
  });
  expect(dear).toEqual([]);
});

test('what a shop has only on some days can be bought elsewhere', () => {
  const pages = new Map(rowsOf('RandomShopRefreshData').map(page => [page.id, page]));
  const shops = rowsOf('RandomShopData').map(({ item, tag }) => ({
    item,
    isSure: !pages.get(tag)?.refreshCost,
  }));
  const sure = new Set([...prices.keys(), ...shops.flatMap(({ item, isSure }) => (isSure ? item : []))]);
  expect(shops.flatMap(({ item }) => (sure.has(item) ? [] : goods.get(item)?.name))).toEqual([]);
});
