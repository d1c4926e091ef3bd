/*
 * Types a text into a plain object with a `text` property and checks the visible part at chosen
 * times, including an empty text and a cancelled one.
 */
import { expect, it } from 'vitest';
import { engineTime } from '#platform/core/clock';
import { runFrame } from '#platform/core/frame';
import { TypingTextEffect } from './TypingTextEffect';

it('TypingTextEffect shows the whole text within the duration, then raises "complete" once', () => {
  const effect = new TypingTextEffect();
  const label = { text: 'before' };
  let done = 0;
  effect.addListener(TypingTextEffect.COMPLETE, () => done++);
  const begun = engineTime();
  // Eight letters, although the emoji takes two UTF-16 units. After 510 ms, 0.51 * 8 = 4.08 gives
  // four letters; after 990 ms, 7.92 gives seven.
  effect.start('落霞与孤鹜齐飞😀', label, 1000, true);
  expect(label.text).toBe('');
  runFrame(begun + 510);
  expect(label.text).toBe('落霞与孤');
  runFrame(begun + 990);
  expect([label.text, done]).toEqual(['落霞与孤鹜齐飞', 0]);
  runFrame(begun + 1010);
  runFrame(begun + 1100);
  expect([label.text, done]).toEqual(['落霞与孤鹜齐飞😀', 1]);

  effect.start('', label);
  runFrame(engineTime() + 2000);
  expect(done).toBe(2);
  effect.start('never complete', label);
  effect.clear();
  runFrame(engineTime() + 2000);
  expect([label.text, done]).toEqual(['', 2]);
});
