import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { StepTrack } from '../StepTrack';
import type { PetInfo } from './PetInfo';
import type { PetStarStep } from './tables';

/** Stars of a pet. They raise its skill. */
export class PetStarInfo extends StepTrack<PetInfo, PetStarStep> {
  protected override readonly code = Events.petStarred;

  constructor(
    pet: PetInfo | undefined,
    readonly starId: number,
    step = 0,
  ) {
    super(pet, step);
  }

  get starCfg() {
    return Data.getItem('PetStarData', this.starId);
  }
  protected override get steps(): readonly PetStarStep[] {
    return this.starCfg?.data ?? [];
  }

  get skillLv(): number {
    return this.curStarCfg?.skillLv ?? 0;
  }

  /** Returns the first star at which the skill has this level; 0 if the skill never reaches it. */
  getNeedStar(skillLevel: number): number {
    return this.firstWith('skillLv', skillLevel, 'star') ?? 0;
  }
}

classes.register('com.PetStarInfo', PetStarInfo);
