import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TimeLimitData: TimeLimitRow[];
  }

  interface SystemParamData {
    /** The tab of the gifts for levels, beside the activities. */
    LEVEL_GIFT_TAB_DATA: LevelGiftTab;
  }
}

export interface LevelGiftTab {
  readonly type: number;
  readonly label: string;
  readonly pageIcon: string;
}

/** A group of activities with a window and an icon of their own. */
export interface TimeLimitRow {
  id: number;
  name?: string;
  funcId?: number;
  /** When its ranking begins anew. */
  cycleId?: number;
  dynamic?: number;
  note?: string;
  titleRes?: string;
  title?: string;
  items?: {
    index: number;
    /** Its kind, and its row in the table of that kind. */
    type: number;
    activityId: number;
    tabName?: string;
    startTime?: number;
    interval?: number;
    pageIcon?: string;
    orderIndex?: number;
    funcId?: number;
    num?: number;
    repeatNum?: number;
  }[];
}

export const rules: TableRules = {
  refs: { TimeLimitData: { funcId: 'OpenFunctionData', cycleId: 'CycleData' } },
};
