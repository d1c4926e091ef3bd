import { Claim } from '#data/Claims';
import { classes } from '#platform/core/classes';
import { Activity, activityType, type Config } from '../activityTypes';
import { applyStates, Target, TargetList } from './TargetList';

export class AccumulateDataSubData extends Target {
  get name(): string {
    return String(this.config.name ?? '');
  }
}

/**
 * Values of `type`: `INGOTS` counts bought ingots, `CONTINUOUS` counts days in a row on which the player buys ingots.
 */
export const Counts = { INGOTS: 1, CONTINUOUS: 3 } as const;

/** Cumulative targets, for example for the sum of all recharges. */
export class AccumulateData extends TargetList<AccumulateDataSubData> {
  readonly type: number;
  readonly bannerRes: string;
  /** Text with the player's progress. "{0}" stands for the number. */
  readonly rechargeDesc: string;
  /** Number of ingots that the player must buy per day, if the activity counts days. */
  readonly contiIngot: number;

  constructor(config: Config, ownerId = 0, index = 0) {
    super(
      config,
      String(config.linkName ?? ''),
      (row, parent) => new AccumulateDataSubData(row, parent, ownerId, index),
    );
    this.type = Number(config.type) || 0;
    this.bannerRes = String(config.bannerRes ?? '');
    this.rechargeDesc = String(config.rechargeDesc ?? '');
    this.contiIngot = Number(config.contiIngot) || 0;
  }

  /** Unused in this project, but kept for extensions. */
  get hasGetAll(): boolean {
    return this.subDatas.every(({ status }) => status === Claim.TAKEN);
  }
}

activityType(Activity.TOTAL_TARGETS, {
  record: (config, { mainActivityId, index }) => new AccumulateData(config, mainActivityId, index),
  table: 'AccumulateData',
  applyState: applyStates,
  operationPage: 'DynamicCumulativeStackView',
  timeLimitPage: 'CumulativeActivityStackView',
});

classes.register('com.AccumulateData', AccumulateData);
