import { classes } from './classes';
import { callNextFrame } from './frame';

/**
 * Calls functions in the next frame, so that several events in one frame only cause one update. Views should use their
 * own `later`, which is cancelled when the view closes.
 */
export class CallLater {
  /**
   * Runs the function in the next frame. If the same function and owner are added several times, the function runs only
   * once. Pass the method itself, because each new closure counts as another function.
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
