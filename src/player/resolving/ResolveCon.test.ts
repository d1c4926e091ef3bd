/*
 * Runs a real `ResolveCon` against stubs for the bag, the setting and the month card, and checks
 * which equipment it asks the server to dismantle. The stubs read `bag`, `isOn` and `hasCard` on
 * each call, so a test can change these after the component exists. Requests collect in the
 * stubbed player until `sent` takes them out, and fake timers stand in for the delay.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '../testing';
import { ResolveCon } from './ResolveCon';

const [SWORD, SHIELD] = [1, 2].map(idx => ({ idx, id: 100 + idx, num: 1 }) as never);

let player: TestPlayer;
let hasCard: boolean;
let resolve: ResolveCon;
let bag: { used: number; grids: number; useless: unknown[] };
let isOn: boolean;
/**
 * Empties the request list with `splice`, so each call returns only the requests since the
 * previous one, as lists of bag positions.
 */
const sent = () =>
  player.requests.splice(0).map(([, items]) => (items as { idx: number }[]).map(({ idx }) => idx));

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(Prompt, 'msgId').mockReturnValue(undefined as never);
  // 150 of 180 cells is about 0.83, above the threshold of 0.8, so automatic dismantling is due
  // unless a test changes something.
  bag = { used: 150, grids: 180, useless: [SWORD, SHIELD] };
  isOn = true;
  stub('com.BagItems', {
    in: {
      getCurUsedCapability: () => bag.used,
      getBagCapability: () => bag.grids,
      getRemainCapability: () => bag.grids - bag.used,
      getUselessEquips: () => bag.useless,
      holds: (item: unknown) => bag.useless.includes(item),
    },
  });
  stub('SettingManager', {
    in: { getIsAutoResolve: () => isOn, setIsAutoResolve: (on: boolean) => (isOn = on) },
  });
  hasCard = true;
  stub('com.Welfarehall', { in: { hasMonthCard: () => hasCard } });
  player = stubPlayer();
  resolve = GameService.createGameCom(ResolveCon, player, true);
});
afterEach(() => {
  resolve.onDestroy();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

// The second call, after two seconds, must not restart the delay: the pending timer ID is kept, so
// the request goes out at three seconds.
test('`checkAutoResolve` dismantles equipment once, three seconds after the first call', () => {
  resolve.checkAutoResolve();
  vi.advanceTimersByTime(2000);
  resolve.checkAutoResolve();
  expect(sent()).toEqual([]);
  vi.advanceTimersByTime(1000);
  expect(sent()).toEqual([[1, 2]]);
  vi.advanceTimersByTime(9000);
  expect(sent()).toEqual([]);
});

// Kept pieces are filtered out before the cells are filled, so the shield moves up to the first
// cell. Both ways of dismantling then send the shield alone.
test('keeps equipment that the player has removed from the cells', () => {
  resolve.kept.add(SWORD);
  expect(resolve.getResolveEquips()[0]).toBe(SHIELD);
  resolve.vipResolvedEquips();
  resolve.setAutoResolve(true);
  expect(sent()).toEqual([[2], [2]]);
});

// 140 of 180 cells is about 0.78, below the threshold. A capacity of 0 must be caught before the
// division, which would otherwise give Infinity and count as full.
test.each<[string, () => void]>([
  ['the setting is off', () => (isOn = false)],
  ['the bag has room', () => (bag.used = 140)],
  ['the capacity of the bag is unknown', () => (bag.grids = 0)],
  ['the player has no month card', () => (hasCard = false)],
])('`checkAutoResolve` does nothing if %s', (_, change) => {
  change();
  resolve.checkAutoResolve();
  vi.advanceTimersByTime(9000);
  expect(sent()).toEqual([]);
});

// Fullness is checked when the timer is set, not when it fires.
test('`setAutoResolve(false)` cancels scheduled dismantling, but free space in the bag does not', () => {
  resolve.checkAutoResolve();
  bag.used = 140;
  vi.advanceTimersByTime(3000);
  expect(sent()).toEqual([[1, 2]]);
  bag.used = 150;
  resolve.checkAutoResolve();
  resolve.setAutoResolve(false);
  vi.advanceTimersByTime(9000);
  expect(sent()).toEqual([]);
});

// The immediate request also cancels the pending timer, hence one request instead of two. Without
// the card, the setting is stored as off.
test('`setAutoResolve(true)` dismantles equipment immediately, but only for players with a month card', () => {
  resolve.checkAutoResolve();
  resolve.setAutoResolve(true);
  vi.advanceTimersByTime(9000);
  expect(sent()).toEqual([[1, 2]]);
  hasCard = false;
  resolve.setAutoResolve(true);
  expect([isOn, sent(), vi.mocked(Prompt.msgId).mock.calls]).toEqual([
    false,
    [],
    [['resolve_set_auto_error']],
  ]);
});

test('`resolvedEquips` leaves out items that are no longer at their bag position', () => {
  const shown = resolve.getResolveEquips();
  expect(shown).toEqual([SWORD, SHIELD, ...Array(7).fill(undefined)]);
  bag.useless = [SHIELD];
  expect([resolve.resolvedEquips(shown), sent()]).toEqual([true, [[2]]]);
  bag.useless = [];
  expect([resolve.resolvedEquips(shown), sent()]).toEqual([false, []]);
});

// 200 pieces suffice even with 700 free cells. Below that, free cells decide: 40 are few enough,
// 41 are not.
test.each([
  [200, 900, true],
  [60, 100, true],
  [59, 100, false],
])('with %i of %i bag cells in use, `checkCanResolve` returns %s', (used, grids, isAsking) => {
  Object.assign(bag, { used, grids });
  expect(resolve.checkCanResolve()).toBe(isAsking);
});
