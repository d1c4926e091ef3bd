import { readFileSync } from 'node:fs';
import { vi } from 'vitest';
import { runFrame } from './frame';

/** Lets time go by: timers run and frames are drawn, one each `frame` milliseconds. Needs vitest's fake timers. */
export async function pass(ms: number, frame = 20): Promise<void> {
  for (let time = 0; time < ms; time += frame) {
    await vi.advanceTimersByTimeAsync(frame);
    runFrame();
  }
}

/** Waits for what files, sockets and other threads bring. Only the test's own limit ends it: machines may be busy. */
export function until<T>(check: () => T | Promise<T>): Promise<T> {
  return vi.waitFor(check, { timeout: 2 ** 31 - 1, interval: 5 });
}

/** Milliseconds for which this thread has really worked; the wall's clock counts what others do meanwhile, too. */
export function workTime(): number {
  try {
    return Number(readFileSync('/proc/thread-self/schedstat', 'latin1').split(' ')[0]) / 1e6;
  } catch {
    return performance.now();
  }
}
