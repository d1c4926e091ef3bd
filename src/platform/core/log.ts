/**
 * Writes messages to the log. If `enabled` is false, nothing is written. Warnings and debug messages can also be
 * disabled separately.
 */
export class GameLog {
  static enabled = true;
  static outputDebug = false;
  static outputWarning = true;

  /** Writes a message to the console. Tests replace this function. */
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

  /** Logs an error if the condition is false, and continues. */
  static assert(condition: unknown, message: string): void {
    if (!condition) GameLog.error(message);
  }
}

/** Milliseconds until the same error is logged again, because a callback may fail in every frame. */
const REPEAT_AFTER = 10_000;
/** Time of the last report of each error. */
const reported = new Map<string, number>();
/** Maximum size of `reported`, so that it doesn't fill the memory. */
const MAX_REPORTED = 200;

function report(failure: unknown): void {
  const key = failure instanceof Error ? (failure.stack ?? failure.message) : String(failure);
  const now = performance.now();
  if (now - (reported.get(key) ?? Number.NEGATIVE_INFINITY) < REPEAT_AFTER) return;
  if (reported.size > MAX_REPORTED) reported.clear();
  reported.set(key, now);
  GameLog.error(failure);
}

/**
 * Calls a function and logs any exception. The frame loop, timers, events and the socket use it, so that the
 * remaining callbacks still run after one has failed.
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
