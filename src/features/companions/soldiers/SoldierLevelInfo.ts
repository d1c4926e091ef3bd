import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import { FeedingTrack } from '../FeedingTrack';
import type { FeedingLevel } from '../tables';
import type { SoldierSysInfo } from './SoldierSysInfo';
import type { GradeStep } from './tables';

/** A level that all soldiers share. It gives attributes as soon as one soldier is active. */
abstract class CommonTrack extends FeedingTrack<SoldierSysInfo> {
  abstract getLevelCfg(level: number): object | undefined;

  /** Unused in this project, but kept for extensions. */
  get base(): number {
    return this.curBase;
  }
  /** Unused in this project, but kept for extensions. */
  get baseAttId(): number {
    return this.curBaseAttId;
  }

  protected override get isOpened(): boolean {
    return !!this.owner?.isActivateAny;
  }
}

export class SoldierLevelInfo extends CommonTrack {
  protected override readonly code = Events.soldiersRaised;

  getLevelCfg(level: number): FeedingLevel | undefined {
    return Data.getItem('GeneralLvData', level);
  }
  protected override rowAt(level: number) {
    return this.getLevelCfg(level);
  }
  /** Unused in this project, but kept for extensions. */
  get addAttId(): number {
    return this.curAddAttId;
  }
}

const table = () => Data.getItem('GeneralAptitudeData', 1);
export const gradeSteps = (): readonly GradeStep[] => table()?.data ?? [];

/** General grade of all soldiers. It raises their skills. Class names call it "bone". */
export class SoldierGgLevelInfo extends CommonTrack {
  protected override readonly code = Events.soldiersGraded;

  /** Unused in this project, but kept for extensions. */
  get id(): number {
    return table()?.id ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get name(): string {
    return table()?.name ?? '';
  }

  getLevelCfg(level: number): GradeStep | undefined {
    return gradeSteps()[level - 1];
  }
  protected override rowAt(level: number): FeedingLevel | undefined {
    const step = this.getLevelCfg(level);
    return step && { id: level, ...step, addExp: step.upgradeExp, addAttId: step.attId };
  }

  /** Unused in this project, but kept for extensions. */
  get upgradeExp(): number {
    return this.addExp;
  }
  /** Unused in this project, but kept for extensions. */
  get attId(): number {
    return this.curAddAttId;
  }

  protected override get isOpened(): boolean {
    return super.isOpened && NewFunction.isOpen(Feature.SOLDIER_GRADES);
  }
}

classes.register('com.SoldierLevelInfo', SoldierLevelInfo);
classes.register('com.SoldierGgLevelInfo', SoldierGgLevelInfo);
