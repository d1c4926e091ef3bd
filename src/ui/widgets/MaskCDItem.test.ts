/*
 * Drives a cooldown with a simulated clock: `now` replaces the real time, and each `runFrame` lets
 * the timers react to it. A fake shape records the last polygon, from which the test calculates
 * the covered area.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { engineTime } from '#platform/core/clock';
import { addTick, runFrame } from '#platform/core/frame';
import { TimerManager } from '#platform/core/TimerManager';
import { Stage } from '#platform/engine/Stage';
import { FontMerge } from '../FontMerge';
import { MaskCDItem } from './MaskCDItem';

let now = 0;
beforeAll(() => {
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  TimerManager.initialize(new Stage());
  addTick(TimerManager.onFrame, TimerManager);
});

const digit = (value: number) => FontMerge.getKey('vip_5', value);

/** Calculates the area of a polygon. */
const areaOf = (points: readonly number[]) =>
  Math.abs(
    points.reduce((sum, value, at) => {
      // Coordinates alternate between x and y. An x is paired with the y of the next corner, three
      // places on, a y with the next x, one place on. The remainder leads from the last corner
      // back to the first.
      const next = points[(at + (at % 2 ? 1 : 3)) % points.length];
      return sum + (at % 2 ? -value : value) * next;
    }, 0),
  ) / 2;

test('the cover of a button becomes smaller during the cooldown, and the label rounds the seconds up', () => {
  const seen: unknown[] = [];
  let points: number[] = [];
  const shape = {
    clear: () => {
      points = [];
    },
    beginFill: () => ({ drawPolygon: (polygon: number[]) => (points = polygon) }),
  };
  const label = { text: '' };
  const mask = new MaskCDItem(shape as never, 10, label, 0);
  mask.start(4000, engineTime() + 4000);
  for (let i = 0; i < 4; i++) {
    seen.push([areaOf(points), label.text]);
    now += 1000;
    runFrame();
  }
  // After 1000 of 4000 ms, a quarter of the 10 by 10 square is uncovered, which leaves 75.
  expect(seen).toEqual([
    [100, digit(4)],
    [75, digit(3)],
    [50, digit(2)],
    [25, digit(1)],
  ]);
  expect([points, label.text]).toEqual([[], '']);
});
