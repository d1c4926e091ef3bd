import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import { FeedingTrack } from '../FeedingTrack';
import type { FeedingLevel } from '../tables';
import type { SoldierSysInfo } from './SoldierSysInfo';
import type { GradeStep } from './tables';

const GRADES = 20_070;

/** A level that all soldiers share. It gives attributes as soon as one soldier is active. */
abstract class CommonTrack extends FeedingTrack<SoldierSysInfo> {
  abstract getLevelCfg(level: number): object | undefined;

  get consumeItem(): number {
    return this.consumeType;
  }

  protected override makeAtts(): Prop[] {
    return this.owner?.isActivateAny ? super.makeAtts() : [];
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
}

const table = () => Data.getItem('GeneralAptitudeData', 1);
export const gradeSteps = (): readonly GradeStep[] => table()?.data ?? [];

/** General grade of all soldiers. It raises their skills. Class names call it "bone". */
export class SoldierGgLevelInfo extends CommonTrack {
  protected override readonly code = Events.soldiersGraded;

  get id(): number {
    return table()?.id ?? 0;
  }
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

  protected override get isOpened(): boolean {
    return !!use('NewFunction')?.isOpen(GRADES);
  }
}

classes.register('com.SoldierLevelInfo', SoldierLevelInfo);
classes.register('com.SoldierGgLevelInfo', SoldierGgLevelInfo);
