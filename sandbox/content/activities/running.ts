import type { TimeLimitRow } from '#features/activities/timeLimit/tables';
import { functions, group, messages, redPoints, table } from '../table';

// Activities that run for some days. Each feature adds its own activities with `operation` or `timeLimit`. All
// activities start on the server's first day. Developers can start and end them on the developer's page.

export const icons = { operations: 71_083, timeLimits: 70_059 } as const;

/** ID of the group for activities that don't have their own group. */
const COMMON_GROUP = 1000;

export interface SampleOperation {
  readonly id: number;
  readonly type: number;
  readonly name: string;
  /** Duration of the activity in days. */
  readonly days: number;
  /** ID that is unique among the activities of the same type. Other activities use this ID to refer to the activity. */
  readonly actId: number;
  readonly funcId: number;
  readonly orderIndex: number;
  readonly num: number;
  readonly repeatNum: number;
  readonly config: object;
}

type Item = NonNullable<TimeLimitRow['items']>[number];

export interface SampleTimeLimit extends Item {
  readonly openId: number;
  readonly days: number;
  /** Whether the activity starts again each Monday. */
  readonly isWeekly?: boolean;
}

export const operations: SampleOperation[] = [];
export const timeLimits: SampleTimeLimit[] = [];

type Needed = 'id' | 'type' | 'name' | 'days' | 'config';

/**
 * Adds an activity that an operator has configured. `config` contains the settings. Players open the activity with the
 * icon of the game feature `funcId`.
 */
export function operation(sample: Pick<SampleOperation, Needed> & Partial<SampleOperation>): void {
  const { id } = sample;
  operations.push({
    actId: id,
    funcId: icons.operations,
    orderIndex: id,
    num: 1,
    repeatNum: 1,
    ...sample,
  });
}

/** Groups of activities. Features add their own groups with `timeLimitGroup`. */
const groups: TimeLimitRow[] = [
  { id: COMMON_GROUP, name: '限时活动', funcId: icons.timeLimits, title: '限时活动', items: [] },
];
export const timeLimitGroups = table('TimeLimitData', groups);

const iconAt = (name: string) => `assets/res/ui/timeLimit/${name}.png`;
const pageIcons = { timeLimit_pageIcon_gift: iconAt('timeLimit_pageIcon_gift') } as Record<string, string>;
export const timeLimitIcons = group('ui_pages', pageIcons);

/** Adds a tab with the level gifts to `TimeLimitView`. */
export const levelGifts = table('SystemParamData', {
  LEVEL_GIFT_TAB_DATA: { type: 99_999, label: '等级礼包', pageIcon: 'timeLimit_pageIcon_gift' },
});

/** Adds a group of activities, which has its own icon. */
export function timeLimitGroup(row: TimeLimitRow): void {
  groups.push({ items: [], ...row });
}

type Run = Omit<SampleTimeLimit, keyof Item | 'openId'> & { readonly openId?: number };

/** Adds an activity whose settings are in a data table. `activityId` is the ID of the row with the settings. */
export function timeLimit(sample: Item & Run): void {
  const { days, isWeekly, openId = COMMON_GROUP, ...item } = sample;
  timeLimits.push({ ...item, days, isWeekly, openId });
  const icon = `timeLimit_pageIcon_${item.pageIcon}`;
  pageIcons[icon] = iconAt(icon);
  const { items = [] } = groups.find(({ id }) => id === openId)!;
  items.push(item);
  items.sort((a, b) => a.index - b.index);
}

/** Returns all activities in the form of table rows, so that `contentFaults` can check them. */
export const runningRows = (): { table: string; rows: object }[] => [
  { table: 'operation', rows: operations },
  { table: 'timeLimit', rows: timeLimits.map(each => ({ ...each, id: `${each.openId}:${each.index}` })) },
];

const quiet = { isShowType: [] };

export const runningFunctions = functions([
  { id: icons.operations, name: '精彩活动', level: 18, picture: 'party-popper', at: 'cityTop', ...quiet },
  { id: icons.timeLimits, name: '限时活动', level: 13, picture: 'stopwatch', at: 'cityTop', ...quiet },
]);

export const runningPoints = redPoints([
  { code: 10_004, under: 2, numType: 3, numTypeParam: 'TimeLimitData.funcId' },
]);

export const runningTexts = messages('限时活动', {
  common_no_get: '未达成',
  common_progress_3: '（{$0}/{$1}）',
  common_time_format: '年,月,日,时',
  time_limit_default_title: '限时活动',
});
