/*
 * Runs the countdown on a fake clock and counts the calls of `begin`, the request for a fight.
 * Every test starts with an open page and the option off, and `wait` moves the time on in steps of
 * 100 ms.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TimerManager } from '#platform/core/TimerManager';
import { AutoStart } from './AutoStart';

const page = { stage: {}, visible: true } as never;
const begin = vi.fn((): unknown => true);
const show = vi.fn();
let auto: AutoStart;

beforeEach(() => {
  vi.useFakeTimers();
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  begin.mockReset().mockReturnValue(true);
  auto = new AutoStart(5, begin);
  auto.open(show, page);
});
afterEach(() => {
  auto.stop();
  vi.useRealTimers();
});

/** Advances the time, and returns the number of fights that were started. */
function wait(seconds: number): number {
  begin.mockClear();
  for (let frame = 0; frame < seconds * 10; frame++) {
    vi.advanceTimersByTime(100);
    TimerManager.onFrame();
  }
  return begin.mock.calls.length;
}

test('starts a fight after the countdown if the option is on', () => {
  expect(wait(6.5)).toBe(0);
  auto.set(true);
  // The elements are evaluated in order: three ticks leave 5 - 3 = 2 seconds, and the next wait
  // passes the fifth tick.
  expect([wait(3.5), auto.left, wait(3)]).toEqual([0, 2, 1]);
});

test("doesn't start a fight while the page is closed", () => {
  auto.close(show, page);
  auto.set(true);
  expect(wait(6.5)).toBe(0);
  auto.open(show, page);
  expect(wait(6.5)).toBe(1);
});

test('`retry` starts the fight again after a second', () => {
  // `retry` sets the count to 4 of 5, so one more tick completes it: `begin` runs after 5, 6 and 7
  // seconds.
  begin.mockImplementation(() => auto.retry());
  auto.set(true);
  expect(wait(7.5)).toBe(3);
});

test.each<[string, () => void]>([
  ['a request that cannot be sent', () => begin.mockReturnValue(false)],
  ['a page that closes', () => auto.close(show, page)],
])('the option to start fights automatically is turned off by %s', (_, change) => {
  auto.set(true);
  change();
  wait(6.5);
  // Turning the option off also resets the count, so `left` is back at 5.
  expect([auto.isOn, auto.left, wait(6.5)]).toEqual([false, 5, 0]);
});
