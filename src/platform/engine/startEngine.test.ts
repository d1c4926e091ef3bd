import { expect, test } from 'vitest';
import { Stage } from './Stage';
import { followTouch } from './startEngine';

function follow() {
  const page = new EventTarget();
  const canvas = Object.assign(new EventTarget(), {
    style: {},
    ownerDocument: page,
    getBoundingClientRect: () => ({ left: 0, top: 0 }),
    setPointerCapture() {},
  });
  const press = (pointer: object) =>
    canvas.dispatchEvent(
      Object.assign(new Event('pointerdown'), { button: 0, clientX: 5, clientY: 5 }, pointer),
    );
  const stage = new Stage();
  const touches: unknown[] = [];
  stage.addListener('touchBegin', event => touches.push(event));
  followTouch(stage, canvas as any);
  return { page, press, touches };
}

test.each([
  ['starts a new touch for the same pointer', { pointerId: 1, isPrimary: true }, 2],
  ['starts a new touch for a primary pointer', { pointerId: 8, isPrimary: true }, 2],
  ['ignores a second finger', { pointerId: 9, isPrimary: false }, 1],
])('if the end of the previous touch is missing, `followTouch` %s', (_, next, presses) => {
  const { press, touches } = follow();
  press({ pointerId: 1, isPrimary: true });
  press(next);
  expect(touches).toHaveLength(presses);
});

test('the second tap on 取消 in a dialog of the page does not hit what is below the dialog', () => {
  const { page, press, touches } = follow();
  page.dispatchEvent(new Event('pointerup'));
  press({ pointerId: 1, isPrimary: true });
  expect(touches).toEqual([]);
});
