/*
 * Runs a `Timer` through the real `TimerManager` on a simulated clock. `pass` moves the clock by
 * one second and then triggers a frame, so a delay of 1000 gives one tick per step.
 */
import { expect, test, vi } from 'vitest';
import { Timer } from './Timer';
import { TimerManager } from './TimerManager';

/**
 * `vi.mock` is moved above the imports, so its factory needs a hoisted variable.
 */
const clock = vi.hoisted(() => ({ now: 0 }));
vi.mock('./clock', () => ({ engineTime: () => clock.now }));

function pass(seconds: number): void {
  for (; seconds > 0; seconds--) {
    clock.now += 1000;
    TimerManager.onFrame();
  }
}

test('a Timer counts its ticks, can be paused, ends after the last tick, and can start again after reset', () => {
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  const heard: unknown[] = [];
  const timer = new Timer(1000, 3);
  timer.addListener('tick', () => heard.push(timer.currentCount));
  timer.addListener('complete', () => heard.push(timer.running));
  timer.start();
  pass(2);
  timer.stop();
  pass(2);
  timer.start();
  pass(3);
  timer.start();
  pass(2);
  // The false shows that the timer has already stopped when "complete" is raised.
  expect(heard).toEqual([1, 2, 3, false]);
  timer.reset();
  timer.start();
  pass(1);
  expect(heard.slice(4)).toEqual([1]);
});
