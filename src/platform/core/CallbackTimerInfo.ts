import { classes } from './classes';

/** One repeating task. */
export class CallbackTimerInfo {
  /** Empty once the task is removed. */
  callback: (() => unknown) | undefined = undefined;
  thisObject: unknown = undefined;
  priority = 0;
  /** A frame task that makes up for missed frames. */
  keepFps = false;
  /** Milliseconds; 0 for a frame task. */
  interval = 0;
  /** Of a cycle task: the grid point of its last call, or the time of adding. */
  lastTime = 0;
  /** The update before or during which the task was added. */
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
