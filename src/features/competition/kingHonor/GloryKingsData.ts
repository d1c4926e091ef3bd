/*
 * Gives read access to a row of the king honor table and to the cycle that it refers to. Missing
 * values become empty lists, empty texts or 0, so callers needn't check for them. The times aren't
 * stored here but looked up through `cycleId`.
 */
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import type { GloryKingsRow } from './tables';

/**
 * One shared array for missing lists, so that reading them repeatedly creates no new ones. It must
 * never be changed.
 */
const NONE: readonly number[] = [];

/**
 * Period of king honor. During the period, all players can use certain companions, even if they don't own
 * them.
 */
export class GloryKingsData {
  constructor(private readonly row: GloryKingsRow) {}

  get id(): number {
    return this.row.id;
  }
  get name(): string {
    return this.row.name ?? '';
  }
  get cycleId(): number {
    return this.row.cycleId;
  }
  get freeSoliderIds(): readonly number[] {
    return this.row.freeSoliderId ?? NONE;
  }
  get freeWarSpiritIds(): readonly number[] {
    return this.row.freeWarSpiritId ?? NONE;
  }
  get freePetIds(): readonly number[] {
    return this.row.freePetId ?? NONE;
  }
  get freeSpiritIds(): readonly number[] {
    return this.row.freeSpiritId ?? NONE;
  }
  get freeArmorGuiseIds(): readonly number[] {
    return this.row.freeArmorGuiseId ?? NONE;
  }
  get freeArmorLv(): number {
    return Number(this.row.freeArmorLv) || 0;
  }

  get #cycle() {
    return Data.getItem('CycleData', this.cycleId);
  }
  get activityDesc(): string {
    return this.#cycle?.desc ?? '';
  }
  /**
   * An hour that isn't a plain number, such as `*`, becomes 0, the same as midnight.
   */
  get openHour(): number {
    return Number(this.#cycle?.crontab.hour) || 0;
  }
  /**
   * A start time of 0 means that the cycle isn't running.
   */
  get isOpen(): boolean {
    return CronUtils.instance.getDefaultStartTime(this.cycleId) > 0;
  }
}
