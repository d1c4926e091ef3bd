import { classes } from '#platform/core/classes';
import type { ActivityRecord, Config } from './activityTypes';

/** Record of an activity whose type has no record class of its own. Also the base class of some records. */
export class DynamicActivityData implements ActivityRecord {
  isDynamic = false;

  constructor(private readonly config: Config = {}) {}

  getCfg(): Config {
    return this.config;
  }

  hasReward(): boolean {
    return false;
  }

  hasSubReward(_index: number): boolean {
    return false;
  }
}

classes.register('com.DynamicActivityData', DynamicActivityData);
