import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import { RCity } from './RCity';

/** The battleground's activity where no parameter names one. */
const ACTIVITY = 1004;

/** One floor of the troubled battleground. It is open for as long as its activity runs. */
export interface TroubledBattleGroundCity extends Props<'TroubledBattleGroundCity'> {}
export class TroubledBattleGroundCity extends RCity {
  /** The part of the schedule that runs now; in seconds. */
  private get present(): { start: number; duration: number } | undefined {
    const id = Data.getSystemParam('TROUBLE_BATTLE_GROUND_ACTIVITY') || ACTIVITY;
    for (const cycleId of Data.getItem('ActivityMgrData', id)?.cycleList ?? []) {
      const cycle = Data.getItem('CycleData', cycleId);
      const start = cycle ? CronUtils.instance.getDefaultStartTime(cycleId) : 0;
      if (cycle && start) return { start: start / 1000, duration: cycle.duration || 0 };
    }
    return undefined;
  }

  override get isShowEndTime(): boolean {
    return !!this.present;
  }

  override getStartTime(): number {
    return this.present?.start ?? 0;
  }

  override getTimeout(): number {
    return this.present?.duration ?? 0;
  }
}

classes.register('TroubledBattleGroundCity', TroubledBattleGroundCity);
declare module '#platform/core/classes' {
  interface Classes {
    TroubledBattleGroundCity: typeof TroubledBattleGroundCity;
  }
}
