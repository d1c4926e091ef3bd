import { Functor } from '../Functor';
import { type Hashed, nextHashCode } from '../hash';

let lastTimer = 0;

/** Something with timers of its own. None fires after its end. */
export class TimerOwner implements Hashed {
  readonly hashCode = nextHashCode();
  /** The browser's timeouts by the ids that we gave. */
  private readonly timers = new Map<number, number>();
  private ended = false;

  /** Runs once, on this object, in a later task even without a delay. Gives the timer's id, never 0. */
  addOnceTimer<V extends unknown[]>(seconds: number, fn: (...values: V) => unknown, ...values: V): number {
    const id = ++lastTimer;
    this.arm(id, seconds, () => {
      this.timers.delete(id);
      fn.apply(this, values);
    });
    return id;
  }

  /** Runs every so many seconds until the function gives false. */
  addLoopTimer(seconds: number, fn: () => unknown): number {
    const id = ++lastTimer;
    const run = () => {
      // Armed again before the call, which may end the timer or its owner.
      this.arm(id, seconds, run);
      if (fn.call(this) === false) this.delTimer(id);
    };
    this.arm(id, seconds, run);
    return id;
  }

  delTimer(id: number): void {
    clearTimeout(this.timers.get(id));
    this.timers.delete(id);
  }

  protected endTimers(): void {
    for (const id of [...this.timers.keys()]) this.delTimer(id);
    this.ended = true;
  }

  /** For objects that come back from a pool. */
  protected renewTimers(): void {
    this.ended = false;
  }

  private arm(id: number, seconds: number, run: () => void): void {
    if (!this.ended) this.timers.set(id, Functor.delay(run, seconds * 1000));
  }
}
