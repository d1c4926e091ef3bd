const start = performance.now();

/** Milliseconds since the engine started, with fractions: the one clock of tasks, cool-downs and throttles. */
export function engineTime(): number {
  return performance.now() - start;
}
