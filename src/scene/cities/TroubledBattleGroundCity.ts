import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import { activityWindow } from './activityWindow';
import { RCity } from './RCity';

/** ID of the activity that is used if no system parameter contains one. */
const ACTIVITY = 1004;

/** Floor of the troubled battleground. Players can only enter while the activity is running. */
export interface TroubledBattleGroundCity extends Props<'TroubledBattleGroundCity'> {}
export class TroubledBattleGroundCity extends RCity {
  get #present() {
    return activityWindow(Data.getSystemParam('TROUBLE_BATTLE_GROUND_ACTIVITY') || ACTIVITY);
  }

  override get isShowEndTime(): boolean {
    return !!this.#present.start;
  }

  override getStartTime(): number {
    return this.#present.start;
  }

  override getTimeout(): number {
    return this.#present.duration;
  }
}

classes.register('TroubledBattleGroundCity', TroubledBattleGroundCity);
