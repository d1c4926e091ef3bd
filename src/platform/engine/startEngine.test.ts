import { expect, test } from 'vitest';
import { Stage } from './Stage';
import { followTouch } from './startEngine';

test.each([
  ['starts a new touch for the same pointer', { pointerId: 1, isPrimary: true }, 2],
  ['starts a new touch for a primary pointer', { pointerId: 8, isPrimary: true }, 2],
  ['ignores a second finger', { pointerId: 9, isPrimary: false }, 1],
])('if the end of the previous touch is missing, `followTouch` %s', (_, next, presses) => {
  const canvas = Object.assign(new EventTarget(), {
    style: {},
    getBoundingClientRect: () => ({ left: 0, top: 0 }),
    setPointerCapture() {},
  });
  const press = (pointer: object) =>
    canvas.dispatchEvent(
      Object.assign(new Event('pointerdown'), { button: 0, clientX: 5, clientY: 5 }, pointer),
    );
  const stage = new Stage();
  let begun = 0;
  stage.addListener('touchBegin', () => begun++);
  followTouch(stage, canvas as any);
  press({ pointerId: 1, isPrimary: true });
  press(next);
  expect(begun).toBe(presses);
});
