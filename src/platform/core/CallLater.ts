import { classes } from './classes';
import { callNextFrame } from './frame';

/** Puts off a refresh, so that a burst of events causes one. Screens have `later`, which ends with them. */
export class CallLater {
  /**
   * Runs the function in the next frame, once for the same function and owner: pass the method itself, since
   * a fresh closure is a new function each time.
   */
  static add<A extends unknown[]>(
    fn: (...values: A) => unknown,
    owner?: unknown,
    values?: NoInfer<A> | null,
  ): void {
    callNextFrame(fn as (...values: any[]) => unknown, owner, values ?? []);
  }
}

classes.register('core.CallLater', CallLater);
