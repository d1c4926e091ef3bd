import type { CallbackTimerInfo } from './CallbackTimerInfo';
import { classes } from './classes';

/** The cycle tasks of one interval. */
export class CycleInfo {
  interval = 0;
  /** The earliest time at which any of the tasks can be due: until then none of them is looked at. */
  nextTime = 0;
  /** Ascending by priority. */
  readonly taskList: CallbackTimerInfo[] = [];
}

classes.register('core.CycleInfo', CycleInfo);
