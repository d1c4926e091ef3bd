/*
 * Tests how `onBuyGoods` turns an order into a payment dialog, a message or a window. Calls to the
 * host page, prompts and the UI are replaced by functions that append to `steps`, so a test can
 * compare the sequence of effects. The tested module keeps the timer of the last order between
 * calls, and the tests move a fake clock around its 5000 ms.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { PlatformUtils } from './PlatformUtils';

let steps: unknown[][];
const note =
  (...what: unknown[]) =>
  (...values: unknown[]) =>
    void steps.push([...what, ...values]);

beforeEach(() => {
  vi.useFakeTimers();
  steps = [];
  useTables({ ChargeData: [{ id: 3, name: '60元宝', price: 6 }], PlatformGiftData: [{ id: 9 }] });
  useMessages({ recharge_ios_prompt: '50级开放', recharge_ios_prompt2: 'off' });
  const player = { rid: 7, name: '李白', level: 30, iosPayLv: 40, inPreSvr: 0, rechargeMoneyTotal: 12 };
  stub('Player', { in: player });
  stub('UI', { in: { openUI: note('opens'), isOpen: () => true } });
  vi.spyOn(Prompt, 'confirm').mockImplementation(note('asks') as never);
  vi.spyOn(Prompt, 'msgId').mockImplementation(note('says'));
  vi.stubGlobal('sdk_buyGoods', ({ txid }: { txid: string }) => steps.push(['pays', txid]));
});
afterEach(() => {
  // Lets the timer of the last order run out while the fake clock is still active. It belongs to
  // the module and not to a test, so the next test's first order would otherwise be ignored.
  vi.runOnlyPendingTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

const HORTOR = { platform: { name: 'hortormini' } };
const ios = (more: object = {}) => ({ ...HORTOR, $serverData: { isIOS: 1, ...more } });

test.each<[string, object, number, unknown[][]]>([
  ['a plain page', {}, 0, [['pays', 'T1']]],
  ['the server refuses', {}, 15, [['says', 15]]],
  ['payments are off on iOS', ios(), 0, [['asks', 'off']]],
  ['the level is too low on iOS', ios({ iospay: 1 }), 0, [['asks', '40级开放']]],
  [
    'the player has to verify the identity',
    { ...HORTOR, $serverData: { realname: 1 } },
    0,
    [['opens', 'FcmVerificationView']],
  ],
])('`onBuyGoods` starts a payment, or shows why this is impossible: %s', (_, page, ret, expected) => {
  for (const [name, value] of Object.entries(page)) vi.stubGlobal(name, value);
  PlatformUtils.onBuyGoods(ret, 'T1', 5, '{}', 1, 3);
  expect(steps).toEqual(expected);
});

const order = (txid: string) => PlatformUtils.onBuyGoods(0, txid, 5, '{}', 1, 3);

test('a player who has closed the payment dialog can open it again at once, but only once', () => {
  order('T1');
  vi.advanceTimersByTime(1500);
  App.dispatch(App.APPEVENT_RESUME);
  order('T2');
  // T2 started a new wait at 1500 ms that lasts until 6500 ms, so T3 is ignored at 5500 ms. This
  // also needs the resume to have cleared the timer of T1, which would end the wait at 5000 ms.
  vi.advanceTimersByTime(4000);
  order('T3');
  expect(steps).toEqual([
    ['pays', 'T1'],
    ['pays', 'T2'],
  ]);
});

test("a player who taps again while the phone opens its payment dialog doesn't pay twice", () => {
  order('T1');
  vi.advanceTimersByTime(3000);
  order('T2');
  expect(steps).toEqual([['pays', 'T1']]);
  vi.advanceTimersByTime(3000);
  order('T3');
  expect(steps).toEqual([
    ['pays', 'T1'],
    ['pays', 'T3'],
  ]);
});

test("asks the platform txnews for the player's balance only once if the player taps again before the answer", () => {
  vi.stubGlobal('$serverData', { platform: 'txnews' });
  vi.stubGlobal('sdk_get_balance', (answer: (record: object) => void) => setTimeout(answer, 1800, {}));
  order('T1');
  vi.advanceTimersByTime(1500);
  // The answer for T1 comes at 1800 ms, but its timer was set before the balance was requested, so
  // T2 is already ignored at 1500 ms.
  order('T2');
  vi.advanceTimersByTime(3000);
  expect(steps).toMatchObject([
    [
      'opens',
      'TencentNewsRecharge',
      { balance: 0, costNum: 60, param: { price: 6, rechargeMoneyTotal: 120 } },
    ],
  ]);
});

test("shows one message if the server doesn't confirm a payment", () => {
  vi.stubGlobal('navigator', { userAgent: 'iPhone', maxTouchPoints: 5 });
  vi.stubGlobal('$serverData', { platform: 'wanba' });
  PlatformUtils.onBuyGoods(0, 'T1', 5, '{}', 1, 3);
  App.dispatch(App.APPEVENT_PAUSE);
  // The first pause has removed the listener, so this one starts no second check.
  App.dispatch(App.APPEVENT_PAUSE);
  vi.advanceTimersByTime(5000);
  expect(steps).toEqual([
    ['pays', 'T1'],
    ['says', 'pvip_charge_problem'],
  ]);
});

test('shows no message about a payment for an order that has opened no dialog', () => {
  vi.stubGlobal('navigator', { userAgent: 'iPhone', maxTouchPoints: 5 });
  vi.stubGlobal('$serverData', { platform: 'wanba' });
  order('T1');
  App.dispatch(App.APPEVENT_PAUSE);
  // The server has confirmed the first payment.
  PlatformUtils.isPaying = false;
  // Ignored before `isPaying` is set again. Otherwise the check that the first pause started would
  // find it true after 2000 ms and show the message.
  order('T2');
  App.dispatch(App.APPEVENT_PAUSE);
  vi.advanceTimersByTime(5000);
  expect(steps).toEqual([['pays', 'T1']]);
});
