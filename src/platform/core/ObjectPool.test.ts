/*
 * Tests pooling with two small classes, of which only the base class is registered. The pools are
 * static and outlive a test, so each test has to empty the pools it counts or leave them as the
 * next one expects.
 */
import { expect, test, vi } from 'vitest';
import { classes } from './classes';
import { GameLog } from './log';
import { ObjectPool } from './ObjectPool';

class Label {
  text = '';
}
class BigLabel extends Label {}
classes.register('test.Label', Label);

test('`pop` returns the object that was put back last, unchanged', () => {
  const a = ObjectPool.pop(Label);
  const b = ObjectPool.pop(Label);
  // `toEqual` compares contents, so this text is what tells `b` from `a` below.
  b.text = 'old';
  for (const label of [a, b]) ObjectPool.push(label);
  expect(ObjectPool.getLen('test.Label')).toBe(2);
  expect([ObjectPool.pop(Label), ObjectPool.pop(Label)]).toEqual([b, a]);
});

test('each key and each unregistered class has its own pool', () => {
  ObjectPool.push(ObjectPool.pop(Label, 'msgTxt'));
  ObjectPool.push(ObjectPool.pop(Label));
  expect([ObjectPool.getLen('msgTxt'), ObjectPool.getLen('test.Label')]).toEqual([1, 1]);
  // A `Label` is idle at this point. If the subclass shared the pool of its base class, that
  // object would be returned here.
  expect(ObjectPool.pop(BigLabel)).toBeInstanceOf(BigLabel);
  ObjectPool.clear('msgTxt');
  expect(ObjectPool.getLen('msgTxt')).toBe(0);
});

test('`push` ignores objects that no pool has created, and objects that are already in the pool', () => {
  const write = vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  ObjectPool.clear('test.Label');
  ObjectPool.push(new Label());
  ObjectPool.push(undefined);
  expect(ObjectPool.getLen('test.Label')).toBe(0);
  const label = ObjectPool.pop(Label);
  ObjectPool.push(label);
  ObjectPool.push(label);
  expect(ObjectPool.getLen('test.Label')).toBe(1);
  // Only the repeated `push` logs a warning; the foreign object and undefined are ignored
  // silently.
  expect(write).toHaveBeenCalledOnce();
  write.mockRestore();
});
