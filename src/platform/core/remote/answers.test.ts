/*
 * Drives taps, requests and answers by hand: `handleTap` runs a handler whose `noteRequest` makes
 * the control wait, `handleCall` settles that wait, and a later frame frees the control.
 */
import { expect, test, vi } from 'vitest';
import { onPhase, runFrame } from '../frame';
import { pass } from '../testing';
import { handleCall, handleTap, isAwaiting, isPriceUnread, noteRequest, pauseTaps } from './answers';
import { calls } from './calls';
import { RpcDef } from './RpcDef';
import { Schema } from './Schema';

/**
 * `answerTo` derives `onBuy` from `buy`, as no `answers` are declared. `noteRequest` ignores
 * classes other than `Player`.
 */
const schema = new Schema(1, [calls('Player', { hall: { buy: '' }, client: { onBuy: '' } })]);
const buy = schema.methodsOf('Player', 'hall').get('buy')!;
const onBuy = schema.methodsOf('Player', 'client').get('onBuy')!;

test.each([
  ['buttons', () => {}],
  ['buttons that pause taps', pauseTaps],
])('two %s are free after two answers, even if both answers arrive at once', (_, prepare) => {
  vi.useFakeTimers();
  RpcDef.schema = schema;
  const buttons = [{}, {}];
  for (const button of buttons)
    handleTap(button, () => {
      prepare();
      noteRequest(buy, []);
    });
  // The first call clears the `answer` of the first button's wait, so the second call finds the
  // other button.
  for (const _ of buttons) handleCall(onBuy, () => {});
  for (const _ of 'ab') {
    runFrame();
    vi.advanceTimersByTime(1100);
  }
  expect(buttons.filter(button => isAwaiting(button))).toEqual([]);
  vi.useRealTimers();
});

test('on a busy phone, prices are unread until the result has been visible for a moment', async () => {
  vi.useFakeTimers();
  // Replaces the frames of the previous tests, which had another clock.
  await pass(2000);
  RpcDef.schema = schema;
  const feeding = {};
  handleTap(feeding, () => noteRequest(buy, []));
  handleCall(onBuy, () => {});
  // The first drawing advances the clock by 700 ms, more than `GLANCE` (600), and later ones by
  // nothing.
  let drawing = 700;
  onPhase('drawing', () => {
    vi.advanceTimersByTime(drawing);
    drawing = 0;
  });
  // `isPriceUnread` needs a tapped control. If `feeding` were still waiting, `handleTap` would
  // only queue the check and the result would stay false.
  const isUnread = () => {
    let result = false;
    handleTap(feeding, () => {
      result = isPriceUnread();
    });
    return result;
  };
  await pass(500);
  expect(isUnread()).toBe(true);
  await pass(600);
  expect(isUnread()).toBe(false);
  vi.useRealTimers();
});
