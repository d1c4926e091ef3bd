import { Feature } from '#data/features';
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import { type ActivityState, TimeLimitSubData } from '../TimeLimitSubData';
import type { TimeLimitRow } from './tables';

/** A group of activities from the game's tables. The server sends which of them are running, and when they end. */
export class TimeLimitData {
  id = 0;
  /** Unused in this project, but kept for extensions. */
  name = '';
  funcId = 0;
  cycleId = 0;
  /** Unused in this project, but kept for extensions. */
  dynamic = 0;
  /** Unused in this project, but kept for extensions. */
  note = '';
  titleRes = '';
  panelTitle = '';
  /** Server time in seconds when the group of activities ends; 0 until the server has sent it. */
  endTime = 0;
  readonly subDatas: readonly TimeLimitSubData[] = [];
  readonly subDatasDic = new Map<number, TimeLimitSubData>();

  constructor(row?: Readonly<TimeLimitRow>) {
    if (!row) return;
    this.id = row.id;
    this.name = row.name ?? '';
    this.funcId = row.funcId ?? 0;
    this.cycleId = row.cycleId ?? 0;
    this.dynamic = row.dynamic ?? 0;
    this.note = row.note ?? '';
    this.titleRes = row.titleRes ?? '';
    this.panelTitle = row.title ?? '';
    this.subDatas = (row.items ?? []).map(item => new TimeLimitSubData(item, row.id));
    for (const sub of this.subDatas) this.subDatasDic.set(sub.index!, sub);
  }

  /** Unused in this project, but kept for extensions. */
  get title(): string {
    return `timeLimit_title_${this.titleRes}`;
  }

  setStruct({ endTime, activityList }: { endTime: number; activityList: readonly ActivityState[] }): void {
    this.endTime = endTime;
    for (const state of activityList) this.getSubDataByActivityId(state.index ?? 0)?.setStruct(state);
  }

  /** Returns an activity by its position in the group. Despite the method's name, `index` isn't an activity ID. */
  getSubDataByActivityId(index: number): TimeLimitSubData | undefined {
    return this.subDatasDic.get(index);
  }

  /** Returns the activities that are open, or have ended but still show their result. */
  getSubDatas(): TimeLimitSubData[] {
    return this.subDatas.filter(sub => sub.isShown);
  }

  /** Unused in this project, but kept for extensions. */
  checkRedTip(): boolean {
    return NewFunction.isOpen(Feature.TIME_LIMITS) && this.subDatas.some(sub => sub.checkRedTip());
  }

  checkRed(): boolean {
    return this.subDatas.some(sub => sub.checkRed());
  }

  /** Unused in this project, but kept for extensions. */
  checkSubRedTip(index: number, sub: number): boolean {
    return NewFunction.isOpen(this.funcId) && !!this.getSubDataByActivityId(index)?.checkSubRedTip(sub);
  }
}

classes.register('com.TimeLimitData', TimeLimitData);
