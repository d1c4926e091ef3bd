/** How near to one another units of one side stand before they share a row. */
export const ROW = 30;

/** From one number towards another, never past it. */
export function towards(from: number, to: number, step: number): number {
  return from < to ? Math.min(from + step, to) : Math.max(from - step, to);
}
