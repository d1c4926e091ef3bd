import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { DAY_SECONDS, DateUtils, serverSeconds } from '#platform/core/DateUtils';
import { NewFunction } from '#player/functions/NewFunction';
import { type ActivityRecord, type ActivityType, type Config, typeOf } from './activityTypes';
import { DynamicActivityData } from './DynamicActivityData';

export interface Attributes {
  readonly type: number;
  readonly activityId?: number;
  readonly tabName?: string;
  readonly startTime?: number;
  readonly interval?: number;
  readonly index?: number;
  readonly pageIcon?: string;
  readonly orderIndex?: number;
  readonly funcId?: number;
  readonly num?: number;
  readonly repeatNum?: number;
}

/** State of an activity, as the server sends it. Times are in seconds. */
export interface ActivityState {
  readonly index?: number;
  readonly endTime: number;
  readonly items?: readonly any[];
}

/** An activity from a table, or from an operator's configuration. All times are in seconds on the server's clock. */
export class TimeLimitSubData<R extends ActivityRecord = any> {
  /** Code of the red point on the activity's tab, for `TabBarItem3`. */
  readonly redType = 41_000;
  /** ID of the operator's activity. For activities from the game's tables, the ID of their group. */
  mainActivityId = 0;
  type = 0;
  /** ID that identifies the activity among those of the same type. */
  activityId = 0;
  tabName = '';
  startTime = 0;
  interval = 0;
  /** Position of the activity in its group; undefined for operators' activities. */
  index: number | undefined;
  pageIcon = '';
  orderIndex = 0;
  funcId = 0;
  /** Only used by bosses: number of the current round, up to `repeatNum`. */
  num = 1;
  repeatNum = 1;
  /** End of the activity. Undefined until the server has sent it; `isOpen` is false until then. */
  endTime: number | undefined;
  readonly data: R | undefined;

  constructor(attributes?: Attributes, ownerId = 0, config?: Config) {
    this.mainActivityId = ownerId;
    if (!attributes) return;
    this.type = attributes.type;
    this.activityId = attributes.activityId ?? 0;
    this.tabName = attributes.tabName ?? '';
    this.startTime = attributes.startTime ?? 0;
    this.interval = attributes.interval ?? 0;
    this.index = attributes.index ?? 0;
    this.pageIcon = attributes.pageIcon ?? '';
    this.orderIndex = attributes.orderIndex ?? 0;
    this.funcId = attributes.funcId ?? 0;
    this.num = attributes.num ?? 1;
    this.repeatNum = attributes.repeatNum ?? 1;

    const kind: ActivityType = typeOf(this.type) ?? {};
    const row = config ?? (kind.table && Data.getItem<any>(kind.table, this.activityId));
    const record = kind.record?.(row ?? {}, this) ?? new DynamicActivityData(row);
    this.type = kind.realType?.(record) || this.type;
    if (config) record.isDynamic = true;
    this.data = record as R;
  }

  get label(): string {
    return this.tabName;
  }

  // Start, end and remaining time

  get isOpen(): boolean {
    return this.endTime !== undefined && this.startTime <= serverSeconds() && serverSeconds() <= this.endTime;
  }

  /** Whether the activity has ended, but its result is still shown. */
  get isInShowTime(): boolean {
    const showTime = this.data?.showTime;
    if (showTime === undefined || this.endTime === undefined) return false;
    return this.endTime <= serverSeconds() && serverSeconds() <= this.endTime + showTime;
  }

  get isShown(): boolean {
    return this.isOpen || this.isInShowTime;
  }

  get beginTime(): number {
    return (this.endTime ?? 0) - this.interval;
  }

  get remainTime(): number {
    return Math.max(0, (this.endTime ?? 0) - serverSeconds());
  }

  /** Number of days since `beginTime`, including today. Unused in this project, but kept for extensions. */
  get pastTime(): number {
    return Math.ceil((DateUtils.serverNow / 1000 - this.beginTime) / DAY_SECONDS);
  }

  getTimeDesc(): string {
    const [, month = '', day = '', hour = ''] = Msg.getContent('common_time_format').split(',');
    const pattern = `MM${month}dd${day}HH${hour}`;
    const from = DateUtils.formatTime(this.startTime * 1000, pattern);
    const to = DateUtils.formatTime((this.endTime ?? 0) * 1000, pattern);
    return Msg.getPHE('common_activity_cycle_time', `${from}-${to}`);
  }

  // Server data

  setStruct({ index, endTime, items }: ActivityState): void {
    this.index = index;
    this.endTime = endTime;
    if (this.data && typeOf(this.type)?.knowsEnd) this.data.endTime = endTime;
    if (items) this.setDataStruct(items);
  }

  setDataStruct(items: readonly any[]): void {
    if (this.data) typeOf(this.type)?.applyState?.(this.data, items, this);
  }

  // Red points

  checkRed(): boolean {
    return this.isShown && !!this.data?.hasReward();
  }

  /** Returns true if the activity has a reward to claim, and the player has unlocked the activity's group. */
  checkRedTip(): boolean {
    return this.#isGroupOpen && this.checkRed();
  }

  checkSubRedTip(sub: number): boolean {
    return this.#isGroupOpen && this.isShown && !!this.data?.hasSubReward(sub);
  }

  get #isGroupOpen(): boolean {
    const group = use('TimeLimitCon')?.getTimeLimitActivity(this.mainActivityId);
    return !!group && NewFunction.isOpen(group.funcId);
  }
}

classes.register('com.TimeLimitSubData', TimeLimitSubData);
