/*
 * Checks the order and the moment in which CallQueue runs its calls. The calls write their names
 * to `calls`, and `runFrame` lets the steps run that the queue has put off until between two
 * frames. Queues stay registered by name, so each test takes a new name and thus an empty queue.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { CallQueue } from './CallQueue';
import { Multiton } from './Multiton';

let calls: string[];
const note = (name: string) => void calls.push(name);
let count = 0;
let queue: CallQueue;

beforeEach(() => {
  calls = [];
  queue = CallQueue.get(`queue ${++count}`);
});

test('runs the first call immediately and the others one after another', () => {
  queue.add(note, 'a');
  queue.add(note, 'b');
  queue.add(note, 'c');
  expect(calls).toEqual(['a']);
  runFrame();
  runFrame();
  // The third frame starts no call. It only ends `c`, after which the length is 0.
  runFrame();
  expect([calls, queue.length]).toEqual([['a', 'b', 'c'], 0]);
});

test('waits after an asynchronous call until next is called', () => {
  queue.addAsync(note, 'holds');
  queue.add(note, 'b');
  runFrame();
  // The length 2 is the held call plus `b`.
  expect([calls, queue.length, queue.callingMethod]).toEqual([['holds'], 2, note]);
  queue.next();
  expect(calls).toEqual(['holds']);
  runFrame();
  expect(calls).toEqual(['holds', 'b']);
});

test('runs each call once, even if the running call itself calls next', () => {
  // The queue is empty when these two calls use `next`, so it is idle again before `holds` is
  // added. Their own end must not trigger another `next`, which would release `holds` and start
  // `waits`.
  queue.add(() => queue.next());
  queue.add(() => queue.next(true));
  queue.addAsync(note, 'holds');
  queue.add(note, 'waits');
  for (let i = 0; i < 5; i++) runFrame();
  expect(calls).toEqual(['holds']);
});

test('after clear, the end of an earlier call does not start the next call', () => {
  queue.add(note, 'old');
  queue.add(note, 'dropped');
  queue.clear(true);
  queue.addAsync(note, 'new');
  queue.add(note, 'waits');
  // The end of `old` is still scheduled here, but is ignored because `new` is now the current
  // call.
  runFrame();
  expect([calls, queue.length]).toEqual([['old', 'new'], 2]);
});

test('continues after a call that fails', () => {
  const errors = vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  const fail = () => {
    throw new Error('broken');
  };
  queue.addAsync(fail);
  queue.add(note, 'next');
  runFrame();
  expect([calls, errors.mock.calls.length]).toEqual([['next'], 1]);
  errors.mockRestore();
});

test('`priorAdd` runs the calls by priority after no call was added for the given time', () => {
  vi.useFakeTimers();
  for (const priority of [5, 9, 7]) {
    queue.priorAdd(priority, 200, note, `${priority}`);
    vi.advanceTimersByTime(100);
  }
  // Calls are added at 0, 100 and 200 ms, and each restarts the wait of 200 ms. The time is now
  // 300 ms, so the calls are due at 400 ms, not at 399.
  vi.advanceTimersByTime(99);
  expect([calls, queue.priorCallNum]).toEqual([[], 3]);
  vi.advanceTimersByTime(1);
  for (let i = 0; i < 3; i++) runFrame();
  expect(calls).toEqual(['9', '7', '5']);
  vi.useRealTimers();
});

test('`get` returns the same queue for the same name', () => {
  expect(CallQueue.get(`queue ${count}`)).toBe(queue);
  expect(Multiton.getByName('CallQueue', `queue ${count}`)).toBe(queue);
  expect(Multiton.getByName('com.CallQueue', 'none')).toBeUndefined();
  expect(() => new CallQueue(`queue ${count}`)).toThrow(
    `Multiton instance already exists: com.CallQueue:queue ${count}`,
  );
});
