/*
 * Checks `BagItems` against a plain array that models the bag. The helpers `put` and `empty`
 * change the model and return the record that the bag receives, so both sides see the same change.
 * A seeded generator picks the changes. At intervals, the items, the derived lists and the page
 * sizes are compared with the model.
 */
import { expect, test } from 'vitest';
import { Data } from '#data/Data';
import { useTables } from '#data/testing';
import { GameService } from '#platform/core/remote/GameService';
import { content } from '#sandbox/content/index';
import type { Item } from '../items';
import { stubPlayer, wrongIndexes } from '../testing';
import { BagItems } from './BagItems';

const PLACES = 300;

test.each([1, 2, 3])(
  'all lists of the bag stay correct through ten thousand random changes (seed %i)',
  start => {
    let seed = start;
    // Returns a whole number from 0 to `limit` - 1. `>>> 0` keeps the state unsigned, so the
    // quotient stays below 1. Equal seeds repeat the same run.
    const below = (limit: number) => {
      seed = (Math.imul(seed, 1664525) + 1013904223) >>> 0;
      return Math.floor((seed / 2 ** 32) * limit);
    };
    useTables(JSON.parse(content('resource/config/data.json')!));
    // Adds diamonds and fixed expiry times, which are rare in the sample data.
    const ids = Data.getData('ItemData').map((row, index) => {
      // Row 7, for example, gets `color1` 1 and `level` 3.
      if (index % 7 === 0) Object.assign(row, { color1: index % 3, level: index % 4 });
      if (index % 11 === 0) row.existTimeStamp = 5e9;
      return row.id;
    });
    const bag = GameService.createGameCom(BagItems, stubPlayer(), true);

    /** Expected items of the bag, in the order of their arrival. */
    let held: { idx: number; id: number; num: number }[] = [];
    const drop = (idx: number) => {
      const previous = held.find(each => each.idx === idx);
      held = held.filter(each => each !== previous);
      return previous;
    };
    const make = (idx: number) => ({
      idx,
      id: below(20) ? ids[below(ids.length)] : 999_999,
      num: 1 + below(9),
      extra: below(2) ? '' : '{gtime:7}',
    });
    // Drops the old item first, so a refilled place moves to the end of the order. An ID without a
    // row in `ItemData` leaves the place empty in the model.
    const put = (record: ReturnType<typeof make>) => {
      drop(record.idx);
      if (Data.getItem('ItemData', record.id)) held.push(record);
      return record;
    };
    // Must run before the place is refilled, as it reads the ID from the model. The ID is 0 if the
    // place was already empty.
    const empty = (idx: number) => ({
      idx,
      type: 0,
      id: drop(idx)?.id ?? 0,
      num: 0,
      extra: '',
      fromId: 0,
      mod: -1,
    });
    const fill = (idx: number) => ({ ...put(make(idx)), type: 1 + below(2), fromId: 1, mod: below(3) - 1 });

    for (let i = 0; i < 10_000; i++) {
      const kind = below(1000);
      if (!kind) {
        held = [];
        bag.onLoadItems(
          0,
          Array.from({ length: below(PLACES) }, (_, idx) => put(make(idx + 1))),
        );
      } else if (kind < 500) {
        bag.onItemChange([fill(1 + below(PLACES))]);
      } else if (kind < 800) {
        bag.onItemChange([empty(1 + below(PLACES))]);
      } else {
        // Fills a place and empties two others in a single call.
        bag.onItemChange([empty(1 + below(PLACES)), fill(1 + below(PLACES)), empty(1 + below(PLACES))]);
      }
      // Compares at multiples of 50, and after a complete reload (`kind` 0).
      if (i % 50 && kind) continue;
      const items = held.map(({ idx }) => bag.getItemByIdx(idx) as Item);
      expect(items.map(item => item && [item.idx, item.id, item.num])).toEqual(
        held.map(({ idx, id, num }) => [idx, id, num]),
      );
      expect(wrongIndexes(bag, items)).toEqual([]);
      expect(bag.getAllItemsByPage(1).length + bag.getAllItemsByPage(2).length).toBe(
        items.filter(({ listType }) => listType).length,
      );
    }
    // Ensures that the final comparisons didn't run on an almost empty bag.
    expect(held.length).toBeGreaterThan(50);
  },
);
