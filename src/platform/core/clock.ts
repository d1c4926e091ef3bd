/** Milliseconds since the page was opened, with fractions: the one clock of tasks, cool-downs and throttles. */
export function engineTime(): number {
  return performance.now();
}
