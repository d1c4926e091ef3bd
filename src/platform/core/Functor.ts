import type { LoadType } from './CConst';
import { classes, use } from './classes';
import { engineTime } from './clock';
import { addTick, removeTick } from './frame';
import { GameLog, guarded } from './log';

/** A source of random numbers from 0 up to, but not including, 1. */
export interface RandomSource {
  random(): number;
}

/** Longest timeout in milliseconds that browsers support. Browsers run functions with a longer timeout immediately. */
const LONGEST_DELAY = 2 ** 31 - 1;

/** Running `countUp` animations, by label. */
const counting = new WeakMap<object, (now: number) => void>();

export class Functor {
  /**
   * Binds a function to its owner and arguments. Further arguments are ignored. Unused in this project, but
   * kept for extensions.
   */
  static functor<A extends unknown[], R>(fn: (...values: A) => R, owner?: unknown, ...values: A): () => R {
    return () => fn.apply(owner, values);
  }

  /**
   * Binds a function to its owner and first arguments. Further arguments are appended. Unused in this project, but kept
   * for extensions.
   */
  static functorLeft<R>(
    fn: (...values: any[]) => R,
    owner?: unknown,
    ...values: unknown[]
  ): (...more: unknown[]) => R {
    return (...more) => fn.apply(owner, [...values, ...more]);
  }

  /**
   * Runs the function once after `ms` milliseconds. Returns an ID for `clearTimeout`, which is never 0. Views should
   * use their own method `after` instead, and entity components `addOnceTimer`: the call is then cancelled when the
   * view or component is removed.
   */
  static delay<A extends unknown[]>(fn: (...values: A) => unknown, ms: number, ...values: A): number {
    const run = () => guarded(fn, undefined, ...values);
    return Number(setTimeout(run, Math.min(ms || 0, LONGEST_DELAY)));
  }

  static random(generator?: RandomSource): number {
    return generator ? generator.random() : Math.random();
  }

  /** Parses JSON. Returns undefined if the text is empty or invalid. */
  static parse<T = any>(text: string | null | undefined): T | undefined {
    try {
      return text ? JSON.parse(text) : undefined;
    } catch {
      return undefined;
    }
  }

  /**
   * Animates a number in a label from `from` to `to`. The numbers in between are whole numbers. If `perValue` is given,
   * this callback has to update the label, for example to add a unit. A new animation on the same label cancels the
   * previous one.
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
    const previous = counting.get(label);
    if (previous) removeTick(previous);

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

  /**
   * Loads a file by its address, then calls the callback once, possibly before this method returns. The content is
   * undefined if loading fails. Unused in this project, but kept for extensions.
   */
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

  /** Logs an error text sent by the server. */
  static htmlError(text: string): void {
    GameLog.error(text);
  }
}

classes.register('core.Functor', Functor);
