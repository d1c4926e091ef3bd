import type { CallbackTimerInfo } from './CallbackTimerInfo';
import { classes } from './classes';

/** All cycle tasks with the same interval. */
export class CycleInfo {
  /** Milliseconds between two calls. */
  interval = 0;
  /** Earliest engine time at which one of the tasks can be due. Until then the tasks are not checked. */
  nextTime = 0;
  /** Tasks in ascending order of priority. */
  readonly taskList: CallbackTimerInfo[] = [];
}

classes.register('core.CycleInfo', CycleInfo);
