/** Milliseconds from one step of a scene to the next: 24 come a second. */
export const STEP_TIME = Math.floor(1000 / 24);

/** From one number towards another, never past it. */
export function towards(from: number, to: number, step: number): number {
  return from < to ? Math.min(from + step, to) : Math.max(from - step, to);
}
