/*
 * Tests `BodyguardData` with small tables, a stubbed player and a clock that the tests move by
 * hand. Each test gets new data at the same moment, so arrivals, robbery times and double rewards
 * can be calculated exactly.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { daily, stub, useTables } from '#data/testing';
import { DateUtils } from '#platform/core/DateUtils';
import '#player/items/Item';
import { BodyguardData } from './BodyguardData';

/**
 * 04:00 UTC is 12:00 at UTC+8, the moment when the daily cycle with double rewards begins.
 */
const NOON = Date.UTC(2030, 0, 7, 4);
let data: BodyguardData;
let clock: number;

beforeEach(() => {
  useTables({
    DartCarData: [1, 2].map(id => ({ id, color: id, name: `车${id}`, dropId: 5, dropNum: 5 })),
    DropGroupData: [{ id: 5, data: [{ dropType: 0, item: { id: 101 }, min: 1 }] }],
    ItemData: [{ id: 101, name: '铁' }],
    CycleData: [{ id: 9, duration: 3600, crontab: daily(12) }],
    ActivityMgrData: [{ id: 7, doubleType: [9] }],
    SystemParamData: { DART_CAR_ACT_ID: 7 },
  });
  stub('Player', { in: { rid: 1, name: '我' } });
  clock = NOON;
  // Mocks the getter, not a fixed value, so that `pass` takes effect on later reads.
  vi.spyOn(DateUtils, 'serverNow', 'get').mockImplementation(() => clock);
  data = new BodyguardData();
});
afterEach(() => vi.restoreAllMocks());

const now = () => Math.floor(clock / 1000);
const pass = (seconds: number) => {
  clock += seconds * 1000;
};
/**
 * Condenses a page to the names of its cars, with an empty string for an arrived car, plus the two
 * paging flags. `step` moves by that many pages first.
 */
const listed = (step = 0) => {
  const { list, hasPrePage, hasNextPage } = data.getCarList(step);
  return [list?.map(({ name, isTimeOut }) => (isTimeOut ? '' : name)).join(), hasPrePage, hasNextPage];
};

// The parameter is kept in a static field, which outlives an instance. Without a reset to the
// default, the 9 would remain.
test("uses the default of a missing parameter, even if the previous login's tables had this parameter", () => {
  useTables({ DartCarData: [], SystemParamData: { DART_CAR_NUM: 9 } });
  new BodyguardData();
  useTables({ DartCarData: [], SystemParamData: {} });
  new BodyguardData();
  expect(BodyguardData._dartCarNum).toBe(3);
});

test('`getCarList` keeps a page of cars until all cars of the page have arrived', () => {
  expect(listed()).toEqual([undefined, false, false]);
  // One car arrives each minute.
  data.setCars([...'abcdefg'].map((name, index) => ({ rid: 2, name, startTime: now() - 840 + 60 * index })));
  // A step of 5 goes past the end and stops at the last page.
  expect([listed(), listed(5)]).toEqual([
    ['a,b,c,d,e', false, true],
    ['f,g', true, false],
  ]);
  // Car `a` is now 901 seconds under way and `b` 841, so `a` alone has arrived. Its place on the
  // page stays, but empty.
  pass(61);
  expect([data.checkArrivals(), data.checkArrivals(), listed(-1)]).toEqual([
    ['a'],
    ['a'],
    [',b,c,d,e', false, true],
  ]);
  // Now `e` has reached 901 seconds and `f` 841. The whole first page has arrived and is dropped,
  // so `f,g` has no previous page.
  pass(240);
  expect([data.checkArrivals(), listed()]).toEqual([
    ['a', 'b', 'c', 'd', 'e'],
    ['f,g', false, false],
  ]);
});

test("`setCars` adds the player's own car and keeps its position on the road", () => {
  Object.assign(data, { isProtecting: true, _type: 2, _startTime: now() });
  data.refreshSelf();
  const { x } = data.selfData!;
  data.setCars([{ rid: 2, name: 'a', type: 1, startTime: now() }]);
  // The start position is random, so the test compares it with the earlier value and not with a
  // number.
  expect([listed()[0], data.selfData!.x]).toEqual(['我,a', x]);
  // The player gets a different name during the escort.
  stub('Player', { in: { rid: 1, name: '他' } });
  expect(data.selfData!.x).toBe(x);
  data.refreshSelf();
  expect(listed()[0]).toBe('他,a');
});

test('`rewardList` decreases with each robbery, and is doubled if the escort started in a period with double rewards', () => {
  const reward = (_startTime: number, _robTimes: number) => {
    Object.assign(data, { _startTime, _robTimes });
    return data.rewardList.map(({ num }) => num);
  };
  // The drop group counts 5 times. Two robberies leave 3, doubled to 6 for a start after noon, and
  // 3 for a start before it. Five robberies leave 0, which is raised to 1.
  expect([reward(now() + 60, 2), reward(now() - 60, 2), reward(now() + 60, 5)]).toEqual([[6], [3], [1]]);
});

test("`addRecords` keeps the latest ten robberies, and `simpleRecord` contains those of the player's car in the current escort", () => {
  const robbery = (rid: number, ago: number) => ({ rid, name: 'b', robTime: now() - ago });
  data._startTime = now() - 100;
  // The escort began 100 seconds ago, which rules out the robbery 200 seconds ago. The one with
  // the player's own `rid` 1 doesn't count either.
  data.addRecords([robbery(2, 200), robbery(1, 50), robbery(2, 50), { name: 'nobody' }]);
  expect(data.simpleRecord.map(({ rid, time }) => [rid, time])).toEqual([[2, now() - 50]]);
  // Nine newer robberies, 0 to 8 seconds old, leave room for just one of the earlier ones, 50
  // seconds old.
  data.addRecords(Array.from({ length: 9 }, (_, index) => robbery(3, index)));
  expect([data.recordList.length, data._records.size, data.recordList.at(-1)!.time]).toEqual([
    10,
    10,
    now() - 50,
  ]);
  expect(BodyguardData._pageLimit).toBe(5);
});
