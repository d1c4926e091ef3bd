import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import { activityWindow } from './activityWindow';
import { RCity } from './RCity';

/** Activity of the battleground if no parameter names one. */
const ACTIVITY = 1004;

/** Floor of the troubled battleground. Open while its activity runs. */
export interface TroubledBattleGroundCity extends Props<'TroubledBattleGroundCity'> {}
export class TroubledBattleGroundCity extends RCity {
  private get present() {
    return activityWindow(Data.getSystemParam('TROUBLE_BATTLE_GROUND_ACTIVITY') || ACTIVITY);
  }

  override get isShowEndTime(): boolean {
    return !!this.present.start;
  }

  override getStartTime(): number {
    return this.present.start;
  }

  override getTimeout(): number {
    return this.present.duration;
  }
}

classes.register('TroubledBattleGroundCity', TroubledBattleGroundCity);
