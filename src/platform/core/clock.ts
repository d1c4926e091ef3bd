/**
 * Milliseconds since the page was opened, with a fraction. Tasks, cool-downs and throttles use this clock.
 */
export function engineTime(): number {
  return performance.now();
}
