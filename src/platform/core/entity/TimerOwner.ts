import { Functor } from '../Functor';
import { type Hashed, nextHashCode } from '../hash';

let lastTimer = 0;

/** Base class of objects with their own timers, which are cancelled when the object ends. */
export class TimerOwner implements Hashed {
  readonly hashCode = nextHashCode();
  /** IDs of the browser's timeouts, by timer ID. */
  readonly #timers = new Map<number, number>();
  #ended = false;

  /**
   * Calls `fn` once after `seconds`, with this object as `this`. Never calls it synchronously. Returns the timer's ID,
   * which is never 0.
   */
  addOnceTimer<V extends unknown[]>(seconds: number, fn: (...values: V) => unknown, ...values: V): number {
    const id = ++lastTimer;
    this.#arm(id, seconds, () => {
      this.#timers.delete(id);
      fn.apply(this, values);
    });
    return id;
  }

  /** Calls `fn` every `seconds` until it returns false. Returns the timer's ID. */
  addLoopTimer(seconds: number, fn: () => unknown): number {
    const id = ++lastTimer;
    const run = () => {
      // Starts the next timeout before the call, because the call may end the timer or its owner.
      this.#arm(id, seconds, run);
      if (fn.call(this) === false) this.delTimer(id);
    };
    this.#arm(id, seconds, run);
    return id;
  }

  delTimer(id: number): void {
    clearTimeout(this.#timers.get(id));
    this.#timers.delete(id);
  }

  protected endTimers(): void {
    for (const id of [...this.#timers.keys()]) this.delTimer(id);
    this.#ended = true;
  }

  /** Allows timers again. Used for objects that come from the object pool. */
  protected renewTimers(): void {
    this.#ended = false;
  }

  #arm(id: number, seconds: number, run: () => void): void {
    if (!this.#ended) this.#timers.set(id, Functor.delay(run, seconds * 1000));
  }
}
