import type { LoadType } from './CConst';
import { classes, use } from './classes';
import { engineTime } from './clock';
import { addTick, removeTick } from './frame';
import { GameLog, guarded } from './log';

/** Whatever gives the next number in [0, 1). */
export interface RandomSource {
  random(): number;
}

/** Browsers run a longer timeout at once. */
const LONGEST_DELAY = 2 ** 31 - 1;

const counting = new WeakMap<object, (now: number) => void>();

export class Functor {
  /** The function bound to its owner and these values; what the caller passes is dropped. Nothing in this game asks for it. */
  static functor<A extends unknown[], R>(fn: (...values: A) => R, owner?: unknown, ...values: A): () => R {
    return () => fn.apply(owner, values);
  }

  /** The same, but what the caller passes follows the bound values. */
  static functorLeft<R>(
    fn: (...values: any[]) => R,
    owner?: unknown,
    ...values: unknown[]
  ): (...more: unknown[]) => R {
    return (...more) => fn.apply(owner, [...values, ...more]);
  }

  /**
   * Runs once after so many milliseconds. `clearTimeout` takes the id, which is never 0. For what outlives its
   * caller: screens have `after`, components `addOnceTimer`, and both end with their owners.
   */
  static delay<A extends unknown[]>(fn: (...values: A) => unknown, ms: number, ...values: A): number {
    const run = () => guarded(fn, undefined, ...values);
    return Number(setTimeout(run, Math.min(ms || 0, LONGEST_DELAY)));
  }

  static random(generator?: RandomSource): number {
    return generator ? generator.random() : Math.random();
  }

  /** The value of a JSON text; nothing when it can't be read. */
  static parse<T = any>(text: string | null | undefined): T | undefined {
    try {
      return text ? JSON.parse(text) : undefined;
    } catch {
      return undefined;
    }
  }

  /**
   * Shows whole values from `from` to `to` in the label. `perValue` writes the label in its place, for
   * example with a unit. A new count on the same label ends the old one.
   */
  static countUp(
    label: { text: string },
    from: number,
    to: number,
    ms: number,
    perValue?: ((value: number) => unknown) | null,
    owner?: unknown,
    end?: (() => unknown) | null,
  ): void {
    const former = counting.get(label);
    if (former) removeTick(former);

    const start = engineTime();
    let shown: number | undefined;
    const step = (now: number): void => {
      const share = ms > 0 ? Math.min(Math.max((now - start) / ms, 0), 1) : 1;
      const value = share === 1 ? to : Math.trunc(from + (to - from) * share);
      if (share === 1) {
        removeTick(step);
        counting.delete(label);
      }
      if (value !== shown) {
        shown = value;
        if (perValue) guarded(perValue, owner, value);
        else label.text = String(value);
      }
      if (share === 1) end?.call(owner);
    };
    counting.set(label, step);
    addTick(step);
  }

  /** Loads a file by its address. Calls back once, with nothing when it can't be had, perhaps at once. */
  static getResByUrl(
    url: string,
    callback: (content: any, url: string) => unknown,
    owner?: unknown,
    type?: LoadType,
  ): void {
    const resources = use('ResManager');
    if (resources) resources.loadUrl(url, callback, owner, type);
    else callback.call(owner, undefined, url);
  }

  /** An error that the server sent as text. */
  static htmlError(text: string): void {
    GameLog.error(text);
  }
}

classes.register('core.Functor', Functor);
