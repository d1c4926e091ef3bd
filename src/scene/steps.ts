/** Milliseconds per step of a scene: 24 steps per second. */
export const STEP_TIME = Math.floor(1000 / 24);

/** Moves `from` towards `to` by `step` at most. */
export function towards(from: number, to: number, step: number): number {
  return from < to ? Math.min(from + step, to) : Math.max(from - step, to);
}
