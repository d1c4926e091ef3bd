import { classes } from './classes';

/** A repeating task of `TimerManager`. */
export class CallbackTimerInfo {
  /** Function that the task calls. Undefined after the task has been removed. */
  callback: (() => unknown) | undefined;
  thisObject: unknown = undefined;
  priority = 0;
  /** True for a frame task that also runs for missed frames. */
  keepFps = false;
  /** Milliseconds between two calls of a cycle task; 0 for a frame task. */
  interval = 0;
  /**
   * Engine time at which the last call of a cycle task was due. Before the first call, the time at which the task was
   * added.
   */
  lastTime = 0;
  /**
   * Value of `TimerManager.updates` when the task was added. A task that is added during an update first runs in the
   * next update.
   */
  born = 0;

  call(): void {
    this.callback?.call(this.thisObject);
  }

  reset(): void {
    this.callback = undefined;
    this.thisObject = undefined;
    this.priority = 0;
    this.keepFps = false;
    this.interval = 0;
    this.lastTime = 0;
    this.born = 0;
  }
}

classes.register('core.CallbackTimerInfo', CallbackTimerInfo);
