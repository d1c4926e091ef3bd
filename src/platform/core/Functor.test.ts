/*
 * Checks argument binding, delayed calls and counting labels in `Functor`. Time is simulated: fake
 * timers drive `delay`, and calls of `runFrame` drive `countUp`.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Functor } from './Functor';
import { runFrame } from './frame';

// Fixes the engine time at 1000, so frame times below are offsets from the start of an animation.
vi.mock('./clock', () => ({ engineTime: () => 1000 }));
afterEach(() => {
  vi.useRealTimers();
});

test('`functor` ignores further arguments, `functorLeft` appends them', () => {
  const owner = {
    name: 'o',
    join(...parts: unknown[]) {
      return [this.name, ...parts].join('');
    },
  };
  expect((Functor.functor(owner.join, owner, 1) as (event: string) => string)('event')).toBe('o1');
  expect(Functor.functorLeft(owner.join, owner, 1)(2, 3)).toBe('o123');
});

test('`delay` returns an ID for `clearTimeout`, and does not run the function immediately if the delay is very long', () => {
  vi.useFakeTimers();
  const run = vi.fn();
  clearTimeout(Functor.delay(run, 10, 'cancelled'));
  // 1e12 ms exceeds the 32-bit limit of `setTimeout`, beyond which a timer fires almost at once.
  expect(Functor.delay(run, 1e12, 'long')).not.toBe(0);
  Functor.delay(run, 10, 'a', 1);
  vi.advanceTimersByTime(1000);
  expect(run.mock.calls).toEqual([['a', 1]]);
});

test('`countUp` shows whole numbers, calls back once, and cancels the previous animation of the same label', () => {
  const label = { text: '' };
  const texts: string[] = [];
  const ends: string[] = [];
  const frames = (...times: number[]) => {
    for (const time of times) {
      runFrame(1000 + time);
      texts.push(label.text);
    }
  };
  Functor.countUp(label, 0, 99, 1000, null, null, () => ends.push('dropped'));
  frames(100);
  // Replaces the running animation, so "dropped" must never be recorded.
  Functor.countUp(label, 10, 5, 1000, null, null, () => ends.push('first'));
  frames(0, 500, 1000, 2000);
  Functor.countUp(
    label,
    5,
    8,
    0,
    value => (label.text = `+${value}`),
    null,
    () => ends.push('second'),
  );
  frames(0, 10);
  // 9.9 shows as 9 and 7.5 as 7. With a duration of 0, the first frame already shows the final
  // value.
  expect(texts).toEqual(['9', '10', '7', '5', '5', '+8', '+8']);
  expect(ends).toEqual(['first', 'second']);
});
