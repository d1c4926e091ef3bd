/*
 * Tests `FcmManager` without a server or a running frame loop. The tests call its handlers as the
 * server would, move a fake clock with `after`, and compare the raised events in `told` and the
 * sent requests in `asked`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { FcmManager } from './FcmManager';

const HOUR_SECONDS = 3600;
let rules: FcmManager;
let told: string[];
const asked: string[] = [];
/**
 * Answers each property with a function that records the property's name, so any request can be
 * sent. Arguments aren't recorded.
 */
const hall = new Proxy({}, { get: (_, name) => () => asked.push(String(name)) });

/** Moves the clock forward. Returns the events that are raised in this time. */
function after(seconds: number): string[] {
  // Clears the earlier events, then runs a single frame after the whole jump. Hours that the jump
  // passes over raise nothing.
  told = [];
  vi.setSystemTime(Date.now() + 1000 * seconds);
  rules.onFrameFcm();
  return told;
}

beforeEach(() => {
  vi.useFakeTimers();
  DateUtils.serverNow = Date.now();
  told = [];
  asked.length = 0;
  vi.spyOn(App, 'dispatch').mockImplementation(code => void told.push(code));
  rules = new FcmManager();
  rules.initialize({ hall } as never);
  rules.onCreate();
});

afterEach(() => {
  rules.onDestroy();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test("raises no prompt to rest if the player's playing time isn't limited", () => {
  rules.onGetAntiAddicStatus(1);
  expect([rules.needFcm, told, asked]).toEqual([false, [Events.playTimeFree], ['getAntiAddicStatus']]);
});

test('raises the prompt to rest at the login, and again after certain playing times', () => {
  rules.onGetAntiAddicStatus(0);
  expect(asked).toEqual(['getAntiAddicStatus', 'getTotalOnlineTime']);
  rules.onGetTotalOnlineTime(2 * HOUR_SECONDS, HOUR_SECONDS);
  expect([told, rules.needOfflineTime]).toEqual([
    [Events.playTimeDue, Events.playTimeChanged],
    4 * HOUR_SECONDS,
  ]);
  // 2.5 hours isn't among the prompt hours. One second before 3 hours still rounds down to 2.5, so
  // nothing is raised.
  expect([after(HOUR_SECONDS / 2), after(HOUR_SECONDS / 2 - 1), rules.inTiredHour]).toEqual([[], [], false]);
  expect([after(1), rules.inTiredHour]).toEqual([[Events.playTimeDue, Events.playTimeChanged], true]);
  // 3.5 hours raises a prompt. The jump to 6.5 raises none, and `onlineTime` stops at 5 hours.
  expect([after(HOUR_SECONDS / 2), after(3 * HOUR_SECONDS), rules.onlineTime]).toEqual([
    [Events.playTimeDue],
    [],
    5 * HOUR_SECONDS,
  ]);
});

test('counts down the time after the server has announced that it will close the connection', () => {
  expect(rules.kickTimeLeft).toBe(-1);
  rules.onAntiAddictionKickOff(HOUR_SECONDS);
  after(4);
  expect([rules.kickTimeLeft, rules.needOfflineTime]).toEqual([6, HOUR_SECONDS]);
  // The countdown of 10 seconds is long over, and the result stays at 0 instead of becoming
  // negative.
  after(60);
  expect(rules.kickTimeLeft).toBe(0);
});

test('lets the host page limit the playing time if it can, instead of asking the server for the online time', () => {
  const checkRest = vi.fn();
  vi.stubGlobal('platform', { name: 'hortormini', checkRest });
  rules.onGetAntiAddicStatus(0);
  expect([checkRest.mock.calls.length, asked, told]).toEqual([1, ['getAntiAddicStatus'], []]);
});
