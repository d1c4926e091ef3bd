import type { BuffExtra } from '#data/creationRecords';
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import type { BuffDataNew } from '#data/tables';
import type { Effect } from '#scene/map/BaseMapView';
import { type Masked, maskedRow, plain, plainAt } from './masked';

interface BuffSlot {
  /** Name of the attribute that the buff changes. */
  key: string;
  /** Key under which the attribute stores the value of this buff. */
  index: string;
  value: number;
}

/** Buff that a unit has. */
export class BuffInfo {
  buffId: number;
  buffCfg: Loaded<'BuffDataNew'> | undefined;
  /** Row of the buff in BuffDataNew, with masked numbers. Fights must read the values from this row. */
  special: Masked<BuffDataNew> | undefined;
  /** Number of stacks. */
  grade: number;
  /** Duration in milliseconds: 0 for an instant buff, −1 for a permanent one. */
  duration: number;
  actionInterval: number;
  /** Remaining time of the buff in milliseconds. */
  bufftime: number;
  /** Milliseconds between two updates of the buff. */
  ticktime: number;
  /** Milliseconds since `bufftime` last changed. */
  buffdt = 0;
  triggerTotalTimes = 0;
  triggerCd = 0;
  shield = 0;
  /** Number that identifies the buff on the unit. 0 until the buff is added. */
  buffIndex = 0;
  buffSlots: BuffSlot[] = [];
  /** Effect that the guise shows for the buff. */
  effectResCfg: Effect | undefined;

  constructor(
    buffId: number,
    readonly targeteid: number,
    public extraData: BuffExtra,
  ) {
    const row = maskedRow('BuffDataNew', buffId);
    this.buffId = buffId;
    this.buffCfg = Data.getItem('BuffDataNew', buffId);
    this.special = row;
    this.duration = this.bufftime = plainAt(row?.duration, this.level);
    this.grade = extraData.grade || plain(row?.initSuper, 1);
    this.actionInterval = plain(row?.actionInterval);
    this.ticktime = this.actionInterval || 100;
  }

  get level(): number {
    return this.extraData.buffLevel || 1;
  }
}
