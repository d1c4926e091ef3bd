import { vi } from 'vitest';
import { runFrame } from './frame';

/** Lets time go by: timers run and frames are drawn, one each `frame` milliseconds. Needs vitest's fake timers. */
export async function pass(ms: number, frame = 20): Promise<void> {
  for (let time = 0; time < ms; time += frame) {
    await vi.advanceTimersByTimeAsync(frame);
    runFrame();
  }
}
