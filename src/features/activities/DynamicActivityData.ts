import { classes } from '#platform/core/classes';
import type { ActivityRecord, Config } from './activityTypes';

/** Default record of an activity, for types without a class of their own. Also a base class. */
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
