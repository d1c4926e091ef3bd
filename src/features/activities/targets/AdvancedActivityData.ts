/*
 * Turns the configuration of one activity into a list of described targets and registers it as the
 * record for `Activity.ADVANCEMENT`. `TargetList` keeps the order, the status and the shared
 * value; the same page serves both kinds of activity.
 */
import { classes } from '#platform/core/classes';
import { Activity, activityType, type Config } from '../activityTypes';
import { applyStates, Target, TargetList } from './TargetList';

export class AdvancedActivitySubData extends Target {
  get desc(): string {
    return String(this.config.desc ?? '');
  }
}

/** Targets for the level of one feature. */
export class AdvancedActivityData extends TargetList<AdvancedActivitySubData> {
  readonly resname: string;
  /** Markup with the player's level in the feature. "{$0}" stands for the level. */
  readonly curDesc: string;

  constructor(config: Config, ownerId = 0, index = 0) {
    // `TargetList` builds the targets during this call, before `resname` and `curDesc` are set, so
    // a target's constructor must not read them from `parent`.
    super(
      config,
      String(config.linknote ?? ''),
      (row, parent) => new AdvancedActivitySubData(row, parent, ownerId, index),
    );
    this.resname = String(config.resname ?? '');
    this.curDesc = String(config.curDesc ?? '');
  }
}

activityType(Activity.ADVANCEMENT, {
  record: (config, { mainActivityId, index }) => new AdvancedActivityData(config, mainActivityId, index),
  table: 'AdvancedActivityData',
  applyState: applyStates,
  operationPage: 'AdvancedActivityStackView',
  timeLimitPage: 'AdvancedActivityStackView',
});

classes.register('com.AdvancedActivityData', AdvancedActivityData);
