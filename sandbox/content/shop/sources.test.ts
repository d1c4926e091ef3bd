/*
 * Checks that items can be obtained and spent where the tables say so. `goodsIn` lists what drop
 * groups give, and `places` compares this with the sources that items name. `asked` and `used`
 * collect the items that have a purpose, by reading the references between tables, so new price
 * columns are covered if their names match `PRICE`.
 */
import { expect, test } from 'vitest';
import { rowOf, rowsOf } from '../../server/tables';
import { operations } from '../activities/running';
import { allRules, idsAt } from '../faults';
import { effects } from '../goods';
import { finds } from '../stages';
import type { MarketRow } from './offers';

/** Returns the IDs of all items that a drop group can give, including those in its boxes. */
function goodsIn(groupId: number | undefined): number[] {
  // An unknown or undefined group gives an empty list. Groups must not lead back to themselves,
  // directly or through a box, because nothing stops the recursion.
  return (rowOf('DropGroupData', groupId)?.data ?? []).flatMap(({ item, drop }) => {
    if (drop) return goodsIn(drop.id);
    const { useEffect, misc = [] } = rowOf('ItemData', item?.id) ?? {};
    // The box itself counts as well as its contents. `misc` holds group IDs only for items with
    // the effect `drops`, so it is ignored for others.
    return item ? [item.id, ...(useEffect === effects.drops ? misc.flatMap(goodsIn) : [])] : [];
  });
}

const [MAIN_STAGE, PERSONAL_BOSSES, MATERIAL_DUNGEONS] = [2, 3, 8];
/** IDs of the items that players get as idle income. */
const INCOME = [13, 14];
const places: Readonly<Record<number, readonly number[]>> = {
  [MAIN_STAGE]: [
    ...INCOME,
    ...finds.map(({ id }) => id),
    ...rowsOf('CopyData').flatMap(({ dropId }) => goodsIn(dropId)),
  ],
  [PERSONAL_BOSSES]: rowsOf('PersonalBossData').flatMap(({ dropId }) => goodsIn(dropId)),
  [MATERIAL_DUNGEONS]: rowsOf('MaterialData').flatMap(({ datas }) =>
    datas.flatMap(({ dropId }) => goodsIn(dropId)),
  ),
};

test('gives each item at the places that its tip shows', () => {
  // Compares with `false` because sources without an entry in `places`, such as the links to
  // shops, give undefined and are not checked.
  const wrong = rowsOf('ItemData').flatMap(({ id, name, gainSource = [] }) =>
    gainSource.flatMap(source => (places[source]?.includes(id) === false ? `${name}: ${source}` : [])),
  );
  expect(wrong).toEqual([]);
});

/** Names of columns that contain costs. */
const PRICE =
  /cost|consume|activ|need|empty|SCORE_ITEM|pass|reset|refresh|strengthen|injection|synthesizing|material|coupon|propId|itemType|speedup|shitu|^[sr]\.item/i;

/**
 * Joins two kinds of prices: items in columns that refer to `ItemData` and have a name like a
 * cost, and the items that stand for the currencies of shop pages. IDs become numbers here so that
 * they match those in the tables.
 */
const asked = new Set([
  ...allRules.flatMap(({ refs = {} }) =>
    Object.entries(refs).flatMap(([table, columns]) =>
      Object.entries(columns)
        .filter(([column, target]) => target === 'ItemData' && PRICE.test(column))
        .flatMap(([column]) => rowsOf(table as 'ItemData').flatMap(row => idsAt(row, column).map(Number))),
    ),
  ),
  ...rowsOf('RandomShopRefreshData').flatMap(
    ({ moneyType }) => rowOf('MoneyListData', moneyType)?.itemId ?? [],
  ),
]);
/** IDs of the items that players can use. An item with a red point also has a use. */
const used = new Set([...asked, ...rowsOf('RedPointData').flatMap(({ itemIdList = [] }) => itemIdList)]);

/** Items that only operators' activities require, with the type of the activity. */
const usedByOperators = new Map(
  operations.flatMap(({ type, config }) =>
    Array.from(JSON.stringify(config).matchAll(/"(?:consumeItemId|item":\[{"id)":(\d+)/g), ([, id]) => [
      Number(id),
      type,
    ]),
  ),
);

/** Items of which each player gets exactly as many as needed. */
const GIVEN_TO_ALL = [551, 7301];

test('names a source for each item that is part of a price', () => {
  // An item that is missing from `ItemData` counts as sourceless too, just like one with an empty
  // list.
  const sourceless = [...asked].filter(
    id => !GIVEN_TO_ALL.includes(id) && !rowOf('ItemData', id)?.gainSource?.length,
  );
  expect(sourceless.map(id => `${id} ${rowOf('ItemData', id)?.name}`)).toEqual([]);
});

test('each currency is accepted in at least one shop', () => {
  const spent = [
    ...(rowsOf('MarketData') as MarketRow[]).map(({ offer }) => offer.moneyType),
    ...rowsOf('RandomShopData').flatMap(({ cost }) => (cost?.money ?? []).map(({ moneyType }) => moneyType)),
  ];
  expect(rowsOf('MoneyListData').flatMap(({ id, note }) => (spent.includes(id) ? [] : note))).toEqual([]);
});

const MATERIAL = 99;

test('sells materials only while players can use them', () => {
  const offers = (rowsOf('MarketData') as MarketRow[]).map(({ offer }) => offer);
  const useless = [
    ...offers,
    ...rowsOf('RandomShopData').map(({ item }) => ({ itemId: item, during: 0 })),
  ].filter(({ itemId, during }) => {
    // Throws if an offer names an unknown item. Materials with an effect of their own, or in
    // `used`, pass at once. One that only an activity consumes passes if `during` is that
    // activity's type.
    const { subType, useEffect } = rowOf('ItemData', itemId)!;
    return subType === MATERIAL && !useEffect && !used.has(itemId) && usedByOperators.get(itemId) !== during;
  });
  expect(useless.map(({ itemId }) => `${itemId} ${rowOf('ItemData', itemId)?.name}`)).toEqual([]);
});
