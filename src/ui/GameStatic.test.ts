/*
 * Tests the shared state of `GameStatic` with fake timers, and with stubs that record their calls
 * in `told`. The static fields keep their values from one test to the next, so a test either sets
 * the state it needs or relies on the initial one. In particular, `firstEnterGame` does its work
 * only once, so no earlier test may call it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { setPageSetting } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import { Stage } from '#platform/engine/Stage';
import { screen } from '#platform/engine/screen';
import { GameStatic } from './GameStatic';

let told: unknown[][];
/**
 * Looks up `told` at the time of the call, so existing functions write to the new list after
 * `told` is replaced.
 */
const note = (name: string) => vi.fn((...values: unknown[]) => void told.push([name, ...values]));

beforeEach(() => {
  vi.useFakeTimers();
  // Starts each test 1000 seconds after the start of the engine.
  vi.advanceTimersByTime(1_000_000);
  told = [];
  screen.stage = new Stage();
  stub('login.Prompt', { msgId: note('msg') });
  stub('login.Login', { instance: { showMsg: note('msg') } });
});

afterEach(() => {
  // Runs the waiting timers while the fake clock is still in place, so that they don't get lost
  // with it.
  vi.runOnlyPendingTimers();
  vi.useRealTimers();
});

// The first lock would end at 500 ms. The second starts at 100 ms: with a length of 100 it would
// end at 200 and is ignored, with 1000 it moves the end to 1100.
test.each([
  ['a shorter second lock has no effect', 100, 500],
  ['a longer second lock extends the first one', 1000, 1100],
])('`lockControl` blocks all touches: %s', (_, second, end) => {
  GameStatic.lockControl();
  vi.advanceTimersByTime(100);
  GameStatic.lockControl(second);
  // 100 ms have already passed, so this stops 1 ms before the expected end, when touches must
  // still be blocked.
  vi.advanceTimersByTime(end - 101);
  expect(screen.stage!.touchChildren).toBe(false);
  vi.advanceTimersByTime(1);
  expect(screen.stage!.touchChildren).toBe(true);
});

test('`isAutoChallange` challenges the boss once when it is set to true, and stays false while the bag is full', () => {
  const bag = { checkAllCapability: () => true };
  class LRoomAgent {
    reqBoss = note('boss');
  }
  classes.register('LRoomAgent', LRoomAgent);
  const agent = new LRoomAgent();
  stub('com.Player', { in: { rid: 7 } });
  stub('com.BagItems', { in: bag });
  stub('SceneManager', {
    in: { room: { getAgentByRid: (rid: number) => (rid === 7 ? agent : undefined) } },
  });
  const changed = note(Events.autoChallengeChanged);
  App.addL(Events.autoChallengeChanged, changed);
  const set = (value: boolean) => {
    told = [];
    GameStatic.isAutoChallange = value;
    return [GameStatic.isAutoChallange, told.map(([name]) => name)];
  };
  // Only a change shows a message, and only a change to true calls the boss. The event is sent at
  // each assignment, even if the value stays the same.
  expect(set(true)).toEqual([true, ['msg', 'boss', Events.autoChallengeChanged]]);
  expect(set(true)).toEqual([true, [Events.autoChallengeChanged]]);
  expect(set(false)).toEqual([false, ['msg', Events.autoChallengeChanged]]);
  bag.checkAllCapability = () => false;
  // The full bag turns true into false. The value was false before, so there is no message either.
  expect(set(true)).toEqual([false, [Events.autoChallengeChanged]]);
  App.removeL(Events.autoChallengeChanged, changed);
});

test("sends the player's data to the operator only at the first start of the game", () => {
  const page = globalThis as Record<string, unknown>;
  page.sdk_report_enter = note('report');
  page.SDKEnterGame = note('enter');
  setPageSetting('$serverData', { channel: 'c', uid: 'u' });
  stub('com.Player', { in: { rid: 7, svrId: 3, level: 9, ability: 100, gold: 5, name: '阿青' } });
  GameStatic.firstEnterGame();
  // A disconnection doesn't set `firstEnter` again, so the second `firstEnterGame` returns at once
  // and reports nothing.
  GameStatic.onDisconnect();
  GameStatic.firstEnterGame();
  expect(told).toEqual([
    ['report', 'c', 7, 'u', 3, 9, 100],
    ['enter', expect.objectContaining({ rid: 7, coin: 5, power: 100, createTime: 0, name: '阿青' })],
  ]);
  // The page functions are global, so they are removed to keep them out of the other tests.
  for (const name of ['sdk_report_enter', 'SDKEnterGame', '$serverData']) delete page[name];
});

test('`triggerGC` has no effect within three minutes after the previous call, unless it is forced', () => {
  const page = globalThis as Record<string, unknown>;
  page.triggerGC = note('gc');
  // The forced call sets `lastGCTime` whatever its value was, which gives the following steps a
  // known start.
  GameStatic.triggerGC(true);
  vi.advanceTimersByTime(100_000);
  GameStatic.triggerGC();
  expect(told).toHaveLength(1);
  GameStatic.triggerGC(true);
  // The forced call above has restarted the pause, so the three minutes count from there and not
  // from the first call.
  vi.advanceTimersByTime(180_001);
  GameStatic.triggerGC();
  expect(told).toHaveLength(3);
  delete page.triggerGC;
});

test('`onDisconnect` clears all queues except the one for activities', () => {
  const queues = [
    GameStatic.assistQueue,
    GameStatic.cityIconQueue,
    GameStatic.mainIconQueue,
    GameStatic.guideQueue,
    GameStatic.battleWait,
    GameStatic.customsWait,
    GameStatic.ActivityNoticeQueue,
  ];
  for (const queue of queues) for (let call = 0; call < 2; call++) queue.addAsync(() => {});
  // Set to false first, because the initial value is true and the last check would otherwise prove
  // nothing.
  GameStatic.isFirstEnterScene = false;
  GameStatic.onDisconnect();
  // The lengths are in the order of `queues`, so the 2 belongs to `ActivityNoticeQueue`, which
  // keeps both of its calls.
  expect(queues.map(({ length }) => length)).toEqual([0, 0, 0, 0, 0, 0, 2]);
  expect(GameStatic.isFirstEnterScene).toBe(true);
});
