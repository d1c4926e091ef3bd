type Start = (run: (...values: unknown[]) => unknown, ms?: number, ...values: unknown[]) => NodeJS.Timeout;

/**
 * All running timers except fake ones. Stored in a global variable, because this module is loaded again for each test
 * file.
 */
const kept = globalThis as unknown as { runningTimers?: Set<NodeJS.Timeout> };

function watch(): Set<NodeJS.Timeout> {
  const running = new Set<NodeJS.Timeout>();
  const watched =
    (start: Start, once: boolean): Start =>
    (run, ms, ...values) => {
      const timer = start(() => {
        if (once) running.delete(timer);
        run(...values);
      }, ms);
      running.add(timer);
      return timer;
    };
  const { setTimeout, setInterval } = globalThis as unknown as Record<string, Start>;
  Object.assign(globalThis, {
    setTimeout: watched(setTimeout, true),
    setInterval: watched(setInterval, false),
  });
  return running;
}

/** Ends all running timers of the previous test file, such as those of a game server. */
export function endTimers(): void {
  kept.runningTimers ??= watch();
  for (const timer of kept.runningTimers) clearTimeout(timer);
  kept.runningTimers.clear();
}
