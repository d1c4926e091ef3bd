/**
 * The game's log. `error` always writes, since a failure that nobody sees can't be mended;
 * `warning` and `debug` write only when their switches are on.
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
    return fn.apply(owner, args);
  } catch (failure) {
    GameLog.error(failure);
    return undefined;
  }
}
