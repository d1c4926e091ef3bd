/*
 * Checks how `shakeMap` reads its text and that the map returns to its origin, by running frames
 * at chosen times.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { engineTime } from '#platform/core/clock';
import { runFrame } from '#platform/core/frame';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { Room } from '#scene/Room';
import { shakeMap } from './shake';

// Missing parts become 10 pixels or 100 ms, but only on an axis that the kind enables: "2:5:7:300"
// ignores the 5.
test.each([
  ['3:20:5:300', 20, 5, 300],
  ['2:5:7:300', 0, 7, 300],
  ['2', 0, 10, 100],
  ['1::', 10, 0, 100],
  ['', 10, 0, 100],
])('"%s" shakes the map by %i and %i pixels for %i ms', (text, x, y, ms) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const mapView = new DisplayContainer();
  shakeMap({ mapView } as Room, text);
  const begun = engineTime();
  runFrame(begun);
  expect([mapView.x, mapView.y]).toEqual([x, y]);
  runFrame(begun + ms - 1);
  expect(mapView.x || mapView.y).not.toBe(0);
  runFrame(begun + ms + 1);
  expect([mapView.x, mapView.y]).toEqual([0, 0]);
});
