import type { BuffExtra } from '#data/creationRecords';
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import type { BuffDataNew, EffectResData } from '#data/tables';
import { type Masked, maskedRow, plain, plainAt } from './masked';

interface BuffSlot {
  /** The attribute. */
  key: string;
  /** The name of its slot. */
  index: string;
  value: number;
}

/** One buff on one unit. */
export class BuffInfo {
  buffId: number;
  buffCfg: Loaded<'BuffDataNew'> | undefined;
  /** The row that decides. */
  special: Masked<BuffDataNew> | undefined;
  /** Stacks. */
  grade: number;
  /** Milliseconds: 0 works once, −1 lies for ever. */
  duration: number;
  actionInterval: number;
  /** What is left. */
  bufftime: number;
  ticktime: number;
  /** Gathered towards the next tick. */
  buffdt = 0;
  triggerTotalTimes = 0;
  triggerCd = 0;
  shield = 0;
  /** Its number on its unit; 0 until it lies there. */
  buffIndex = 0;
  buffSlots: BuffSlot[] = [];
  /** What the guise shows for it. */
  effectResCfg: (EffectResData & { uid: number }) | undefined = undefined;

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
