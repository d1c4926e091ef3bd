/**
 * The game's log. `warning` and `debug` have switches of their own beside the common one.
 */
export class GameLog {
  static enabled = true;
  static outputDebug = false;
  static outputWarning = true;

  /** Where lines go; tests put their own list here. */
  static write: (level: 'error' | 'warn' | 'debug', parts: unknown[]) => void = (level, parts) =>
    console[level](...parts);

  static error(...parts: unknown[]): void {
    if (GameLog.enabled) GameLog.write('error', parts);
  }

  static warning(...parts: unknown[]): void {
    if (GameLog.enabled && GameLog.outputWarning) GameLog.write('warn', parts);
  }

  static debug(...parts: unknown[]): void {
    if (GameLog.enabled && GameLog.outputDebug) GameLog.write('debug', parts);
  }

  /** Reports a broken expectation and goes on. */
  static assert(condition: unknown, message: string): void {
    if (!condition) GameLog.error(message);
  }
}

/** A callback that fails at every frame is reported now and then, not sixty times a second. */
const REPEAT_AFTER = 10_000;
const reported = new Map<string, number>();

function report(failure: unknown): void {
  const key = failure instanceof Error ? (failure.stack ?? failure.message) : String(failure);
  const now = performance.now();
  if (now - (reported.get(key) ?? Number.NEGATIVE_INFINITY) < REPEAT_AFTER) return;
  if (reported.size > 200) reported.clear();
  reported.set(key, now);
  GameLog.error(failure);
}

/**
 * Runs a callback that somebody else wrote. Frame loop, timers, events and socket go through here:
 * a callback that throws costs one log line, never the callbacks behind it.
 */
export function guarded<A extends unknown[], R>(
  fn: (...args: A) => R,
  owner: unknown,
  ...args: A
): R | undefined {
  try {
    const result = fn.apply(owner, args);
    if (result instanceof Promise) result.catch(report);
    return result;
  } catch (failure) {
    report(failure);
    return undefined;
  }
}
