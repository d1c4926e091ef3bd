/*
 * Checks the distances that `MoveInfo` returns for successive frames and the flags that these
 * calls set, which is why each flag is read after the distances.
 */
import { expect, test } from 'vitest';
import { MoveInfo } from './MoveInfo';

const frames = (count: number, distance: (frame: number) => number) =>
  Array.from({ length: count }, (_, frame) => distance(frame));

test('a unit that slides over the ground slows down and stops', () => {
  const info = new MoveInfo({ speedX: 600 });
  const ways = frames(10, frame => info.getVariableFormulaDistanceX(frame));
  expect(ways.slice(0, 3).map(way => way.toFixed(1))).toEqual(['24.9', '24.4', '23.3']);
  expect([Math.min(...ways) > 0, info.stopPlayDefenceAction]).toEqual([true, false]);
  // Friction would now push the unit back by about 5 pixels (25 - 29.9), so the result is 0 and
  // the flag is set.
  expect([info.getVariableFormulaDistanceX(10), info.stopPlayDefenceAction]).toEqual([0, true]);
  expect(new MoveInfo({ speedX: -600 }).getVariableFormulaDistanceX(0)).toBeCloseTo(-ways[0]);
});

test('a unit in the air rises and falls, at a constant horizontal speed', () => {
  const info = new MoveInfo({ speedX: 600, speedY: 490 });
  expect(info.getUniformFormulaDistanceX(7)).toBeCloseTo(10);
  // The height 490t - 490t² peaks at 0.5 s, the end of frame 11, so frames 0 to 11 all rise.
  const ways = frames(12, frame => info.getVariableFormulaDistanceY(frame));
  expect([Math.min(...ways) > 0, info.isFisterDown]).toEqual([true, false]);
  expect([info.getVariableFormulaDistanceY(12) < 0, info.isFisterDown]).toEqual([true, true]);
});
