type Start = (run: (...values: unknown[]) => unknown, ms?: number, ...values: unknown[]) => NodeJS.Timeout;

/** All that run on the clock of the wall. The set outlives the module, as the process does. */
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

/** Ends what a test file has left running: a game server, for example, would go on in the files behind it. */
export function endTimers(): void {
  kept.runningTimers ??= watch();
  for (const timer of kept.runningTimers) clearTimeout(timer);
  kept.runningTimers.clear();
}
