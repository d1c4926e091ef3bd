import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TimerManager } from '#platform/core/TimerManager';
import { AutoStart } from './AutoStart';

const page = {};
const begin = vi.fn((): unknown => true);
const show = vi.fn();
let isFree: boolean;
let auto: AutoStart;

beforeEach(() => {
  vi.useFakeTimers();
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  begin.mockReset().mockReturnValue(true);
  isFree = true;
  auto = new AutoStart(5, begin, () => isFree);
  auto.open(show, page);
});
afterEach(() => {
  auto.stop();
  vi.useRealTimers();
});

/** Gives the requests of these seconds. */
function wait(seconds: number): number {
  begin.mockClear();
  for (let frame = 0; frame < seconds * 10; frame++) {
    vi.advanceTimersByTime(100);
    TimerManager.onFrame();
  }
  return begin.mock.calls.length;
}

test('only a tick counts, and it counts in full from when a fight can begin', () => {
  expect(wait(6.5)).toBe(0);
  auto.set(true);
  isFree = false;
  expect([wait(6.5), auto.left]).toEqual([0, 5]);
  isFree = true;
  expect([wait(3.5), wait(3)]).toEqual([0, 1]);
});

test.each<[string, () => void]>([
  ['a request that cannot be sent', () => begin.mockReturnValue(false)],
  ['a page that closes', () => auto.close(show, page)],
])('%s ends it', (_, change) => {
  auto.set(true);
  change();
  wait(6.5);
  show.mockClear();
  expect([auto.isOn, auto.left, wait(6.5)]).toEqual([false, 5, 0]);
});

test.each<[string, tick: boolean, end: () => void, goesOn: boolean]>([
  ['a won fight', true, () => auto.won(), true],
  ['a lost or given up fight', true, () => {}, false],
  ['a fight that was begun by hand and won', false, () => auto.won(), false],
])('after %s the page of the next one counts: %s', (_, tick, end, goesOn) => {
  auto.set(tick);
  auto.begun();
  auto.close(show, page);
  end();
  expect(wait(6.5)).toBe(0);
  auto.open(show, page);
  expect([auto.isOn, wait(6.5)]).toEqual([goesOn, goesOn ? 1 : 0]);
});
