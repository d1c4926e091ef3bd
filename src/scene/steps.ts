/** Duration of a step in milliseconds. Scenes have 24 steps per second. */
export const STEP_TIME = Math.floor(1000 / 24);

/** Moves a coordinate from `from` towards `to`, but at most by `step`. */
export function towards(from: number, to: number, step: number): number {
  return from < to ? Math.min(from + step, to) : Math.max(from - step, to);
}
