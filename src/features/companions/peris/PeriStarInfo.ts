/*
 * Reads a peri's star steps and buff from `SpiritStarData` and turns a number of stars into a buff
 * level. The `buffInfo` objects receive this track as their stars, so a buff counts as unlocked
 * only while `isOpen` holds here.
 */
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import { StepTrack } from '../StepTrack';
import { PeriBuffInfo } from './PeriBuffInfo';
import type { PeriInfo } from './PeriInfo';
import type { PeriStarStep } from './tables';

/** Stars of a peri. They raise the peri's buff. The last boundary (rank) unlocks them. */
export class PeriStarInfo extends StepTrack<PeriInfo, PeriStarStep> {
  protected override readonly code = Events.periStarred;

  constructor(
    peri: PeriInfo | undefined,
    readonly starId: number,
    level = 0,
  ) {
    super(peri, level);
  }

  protected override get steps(): readonly PeriStarStep[] {
    return Data.getItem('SpiritStarData', this.starId)?.data ?? [];
  }
  /**
   * Concerns the game feature of the peris as a whole, whereas `isOpen` below concerns this one
   * peri.
   */
  protected override get isOpened(): boolean {
    return NewFunction.isOpen(Feature.PERIS);
  }

  get isOpen(): boolean {
    // False without an owner, so a detached track is never open.
    return !!this.owner?.starInfo.isFullLevel;
  }
  get buffId(): number {
    return Data.getItem('SpiritStarData', this.starId)?.buffId ?? 0;
  }
  get curBuffLv(): number {
    return this.curStarCfg?.buffLv ?? 0;
  }
  get nextBuffLv(): number {
    return this.nextStarCfg?.buffLv ?? 0;
  }
  /** Returns the first star at which the buff has this level. */
  getNeedStar(buffLevel: number): number {
    return this.firstWith('buffLv', buffLevel, 'star') ?? 0;
  }

  /** Buff at the current number of stars. */
  get buffInfo(): PeriBuffInfo {
    return this.#buffAt(this.curBuffLv);
  }
  get nextBuffInfo(): PeriBuffInfo {
    return this.#buffAt(this.nextBuffLv);
  }
  #buffAt(level: number): PeriBuffInfo {
    // In the test's table, star 2 has buff level 2, which gives buff 5 at level 2 with 2 as the
    // star that unlocks it.
    return new PeriBuffInfo(this, this.buffId, 0, this.getNeedStar(level), level);
  }
}

classes.register('com.PeriStarInfo', PeriStarInfo);
