import { expect, test, vi } from 'vitest';
import { runFrame } from '../frame';
import { handleCall, handleTap, isAwaiting, noteRequest, pauseTaps } from './answers';
import { calls } from './calls';
import { RpcDef } from './RpcDef';
import { Schema } from './Schema';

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
  for (const _ of buttons) handleCall(onBuy, () => {});
  for (const _ of 'ab') {
    runFrame();
    vi.advanceTimersByTime(1100);
  }
  expect(buttons.filter(button => isAwaiting(button))).toEqual([]);
  vi.useRealTimers();
});
