/*
 * Runs frames at chosen times after the start of a shake and compares the object's position with
 * its home at (100, 50). The helper starts the shake and returns a function that runs a frame at a
 * given offset. The offsets count from that first shake, even after a second start.
 */
import { expect, it } from 'vitest';
import { engineTime } from '#platform/core/clock';
import { runFrame } from '#platform/core/frame';
import { DisplayContainer } from '../DisplayContainer';
import { ShakeEffect } from './ShakeEffect';

function shaken(x = 20, y = 5, ms = 300): { view: DisplayContainer; at: (ms: number) => void } {
  const view = new DisplayContainer();
  view.position.set(100, 50);
  const begun = engineTime();
  ShakeEffect.start(view, x, y, ms);
  return { view, at: time => runFrame(begun + time) };
}

it('ShakeEffect moves the object by no more than the given distance, then restores its position', () => {
  const { view, at } = shaken();
  const places: number[] = [];
  for (let time = 10; time < 300; time += 10) {
    at(time);
    places.push(view.x - 100);
    expect(Math.abs(view.y - 50)).toBeLessThanOrEqual(5);
  }
  expect(Math.max(...places)).toBeGreaterThan(10);
  expect(Math.min(...places)).toBeLessThan(-10);
  expect(Math.max(...places.map(Math.abs))).toBeLessThanOrEqual(20);
  at(310);
  expect([view.x, view.y]).toEqual([100, 50]);
});

it('ShakeEffect restores the position after stop, after a second start, and if the duration is 0', () => {
  const { view, at } = shaken();
  // The object is now slightly displaced. The second start must restore it first, or the displaced
  // position would become its home.
  at(16);
  ShakeEffect.start(view, 8, 8, 300);
  at(32);
  ShakeEffect.stop(view);
  expect([view.x, view.y]).toEqual([100, 50]);
  ShakeEffect.stop(view);
  // NaN becomes a duration of 0, so the next frame ends the shake.
  ShakeEffect.start(view, 8, 8, Number.NaN);
  at(1000);
  expect([view.x, view.y]).toEqual([100, 50]);
});

it('ShakeEffect keeps a new position that is set while the object shakes', () => {
  const { view, at } = shaken();
  at(16);
  view.x = 300;
  at(32);
  // At 32 ms the factor is about -0.89, so x is near 282.
  expect(view.x).not.toBe(300);
  at(400);
  expect([view.x, view.y]).toEqual([300, 50]);
});
