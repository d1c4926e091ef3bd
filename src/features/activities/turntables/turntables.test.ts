/*
 * Checks prices, rounds, configuration, log lines and pointer movement of the turntables without
 * opening a window. The hooks fix the server time, messages, player and items before each test,
 * and restore the mocks after it. Data is fed in through `setTemplate` and `setStruct`, and the
 * pointer is moved by calling `tick` with chosen times.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages } from '#data/testing';
import { engineTime } from '#platform/core/clock';
import { DateUtils } from '#platform/core/DateUtils';
import { GameLog } from '#platform/core/log';
import { stubPlayer } from '#player/testing';
import { priceOf } from './prices';
import { TurntableData } from './TurntableData';
import { TurntableLogInfo } from './TurntableLogInfo';
import { WheelSpin } from './WheelSpin';

/**
 * In seconds, whereas `serverNow` is mocked in milliseconds, hence the factor 1000.
 */
const NOW = 1_000_000;

beforeEach(() => {
  vi.spyOn(DateUtils, 'serverNow', 'get').mockReturnValue(1000 * NOW);
  useMessages({ turntable_log_msg: '{$0} {$1}{$2}' });
  stubPlayer({});
  stub('Item', {
    getItemObject: (_: number, id: number) => ({ id, itemColorName: `i${id}`, itemTipsColorName: 't' }),
  });
});
afterEach(() => void vi.restoreAllMocks());

// The last price applies to further spins, and a new round begins with the first price. After 3 of
// 5 spins, three more cost 30 + 30 + 10 = 70; without rounds (0) they cost 3 * 30 = 90.
test.each([
  [3, 5, 1, 30],
  [3, 5, 3, 70],
  [3, 0, 3, 90],
  [0, 5, 0, 0],
])('after %i spins in a round of %i spins, the next %i spins cost %i', (num, resetNum, times, price) => {
  expect(priceOf([10, 20, 30], { num, resetNum }, times)).toBe(price);
});

test('a free spin lowers the price of the next spins', () => {
  const turntable = new TurntableData().setTemplate({ consumeItemId: 5, consumeNumberArr: [1, 2, 4] });
  const costs = [0, NOW + 1, NOW].map(freeTime => {
    turntable.setStruct({ num: 0, freeTime, startTime: 0, stopTime: 0 });
    return [turntable.costOf(1).itemArr?.num, turntable.costOf(3).itemArr?.num];
  });
  // A spin is free once `freeTime` is reached, except that 0 means no free spin. The free spin
  // doesn't use up a price, so three spins cost 0 + 1 + 2 = 3 instead of 1 + 2 + 4 = 7.
  expect(costs).toEqual([
    [1, 7],
    [1, 7],
    [0, 3],
  ]);
});

// A limit of 0 means no limit. If no round is left, the count and the hit cells stay as they are,
// and the turntable is over.
test.each([
  [0, [0, 1, []]],
  [2, [0, 1, []]],
  [1, [3, 1, [4, 1, 2]]],
])('with a limit of %i rounds, starts the next round if there is one', (resetNumLimit, expected) => {
  const turntable = new TurntableData().setTemplate({ isExclude: 1, resetNum: 3, resetNumLimit });
  for (const cell of [4, 1, 2]) turntable.count([cell], 0);
  expect([turntable.num, turntable.resetTimes, turntable.excludes]).toEqual(expected);
  expect([turntable.total, turntable.isOver]).toEqual([3, resetNumLimit === 1]);
});

test('creates a turntable without prizes if its configuration is invalid', () => {
  vi.spyOn(GameLog, 'warning').mockImplementation(() => {});
  const config = { rewardItemIds: 'x', finish: 3, data: [null, 7], tag: '{oops', moneyNumArr: {} };
  const { finish, datas, tagMap, ...turntable } = new TurntableData().setTemplate(config);
  expect([finish, datas, tagMap, turntable.moneyNumArr]).toEqual([[], [], {}, []]);
  // The key has no quotes, so this isn't valid JSON, but it is accepted.
  expect(new TurntableData().setTemplate({ tag: '{1: "hot"}' }).getTagByIndex(1)).toBe('hot');
});

test('escapes markup in the player names of the prize log', () => {
  const line = new TurntableLogInfo();
  line.setStruct({ name: '<a href="event:x">{color:red}</a>', time: 1, rid: 2, Items: [{ id: 3, num: 4 }] });
  expect(line.msg).not.toContain('<a');
  expect(line.msg).toContain('i3*4');
});

test.each([1, 2, 5, 8])('slows the pointer down and stops it on cell %i', cell => {
  // Stops the clock, so that `begun` is exactly the time when the spin starts.
  vi.useFakeTimers();
  const pointer = { rotation: 0, hashCode: 1 };
  const onStop = vi.fn();
  const wheel = new WheelSpin(pointer as never, onStop);
  wheel.rest(0);
  const begun = engineTime();
  wheel.start(cell, false);
  let now = begun;
  const steps: number[] = [];
  for (let last = pointer.rotation; wheel.isRunning && now < begun + 60_000; now += 10) {
    wheel.tick(now);
    if (pointer.rotation !== last) steps.push(now);
    last = pointer.rotation;
  }
  expect([pointer.rotation % 360, onStop.mock.calls.length]).toEqual([(cell - 1) * 45, 1]);
  expect(now - begun).toBeLessThan(8000);
  const pauses = steps.slice(1).map((time, index) => time - steps[index]);
  // Being equal to the sorted copy means that no pause is shorter than the one before.
  expect(pauses).toEqual(pauses.toSorted((a, b) => a - b));
  vi.useRealTimers();
});

test('ends the spin immediately if the cell does not exist', () => {
  const onStop = vi.fn();
  const wheel = new WheelSpin({ rotation: 0 } as never, onStop);
  // With 45 degrees for each cell, the cells go from 1 to 8. A cell outside this range must still
  // report a stop.
  for (const cell of [0, 9, Number.NaN]) wheel.start(cell, false);
  expect([wheel.isRunning, onStop.mock.calls.length]).toEqual([false, 3]);
});
