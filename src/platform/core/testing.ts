import { readFileSync } from 'node:fs';
import { vi } from 'vitest';
import { runFrame } from './frame';

/** Advances vitest's fake timers by `ms`, and runs a frame every `frame` milliseconds. */
export async function pass(ms: number, frame = 20): Promise<void> {
  for (let time = 0; time < ms; time += frame) {
    await vi.advanceTimersByTimeAsync(frame);
    runFrame();
  }
}

/**
 * Repeats `check` until it no longer throws an error. Only the time limit of the test applies, because machines may be
 * busy.
 */
export function until<T>(check: () => T | Promise<T>): Promise<T> {
  return vi.waitFor(check, { timeout: 2 ** 31 - 1, interval: 5 });
}

/**
 * CPU time of this thread in milliseconds. Unlike the clock, it doesn't include the work of other processes.
 */
export function workTime(): number {
  try {
    return Number(readFileSync('/proc/thread-self/schedstat', 'latin1').split(' ')[0]) / 1e6;
  } catch {
    return performance.now();
  }
}
