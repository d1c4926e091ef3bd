import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { StepTrack } from '../StepTrack';
import type { SoldierInfo } from './SoldierInfo';
import type { SoldierStarStep } from './tables';

/** Stars of a soldier. They unlock buffs. */
export class SoldierStarInfo extends StepTrack<SoldierInfo, SoldierStarStep> {
  protected override readonly code = Events.soldierStarred;

  constructor(
    soldier: SoldierInfo | undefined,
    readonly id: number,
    level = 0,
  ) {
    super(soldier, level);
  }

  /** Unused in this project, but kept for extensions. */
  get name(): string {
    return Data.getItem('SoldierStarData', this.id)?.name ?? '';
  }
  override get steps(): readonly SoldierStarStep[] {
    return Data.getItem('SoldierStarData', this.id)?.data ?? [];
  }
  /** Unused in this project, but kept for extensions. */
  getLevelCfg(level: number): SoldierStarStep | undefined {
    return this.steps[level - 1];
  }

  /** Unused in this project, but kept for extensions. */
  get attId(): number {
    return this.curAttId;
  }
  /** Unused in this project, but kept for extensions. */
  get skillLv(): number {
    return this.curStarCfg?.skillLv ?? 1;
  }

  /** Returns no attributes for an inactive soldier. Previews have no owner, and always return their attributes. */
  protected override makeAtts(): Prop[] {
    return this.owner?.isActive === false ? [] : super.makeAtts();
  }
}

classes.register('com.SoldierStarInfo', SoldierStarInfo);
