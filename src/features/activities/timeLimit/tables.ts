import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TimeLimitData: TimeLimitRow[];
  }

  interface SystemParamData {
    /** Tab with the gifts for reaching certain levels. */
    LEVEL_GIFT_TAB_DATA: LevelGiftTab;
  }
}

export interface LevelGiftTab {
  readonly type: number;
  readonly label: string;
  readonly pageIcon: string;
}

/** A group of activities. It has its own window and icon. */
export interface TimeLimitRow {
  id: number;
  name?: string;
  funcId?: number;
  /** ID of the schedule that resets the group's ranking. */
  cycleId?: number;
  /** The client doesn't use this column. */
  dynamic?: number;
  note?: string;
  titleRes?: string;
  title?: string;
  items?: {
    index: number;
    /**
     * Type of the activity. It determines the table in which `activityId` is a row: 1 AccumulateData, 2
     * RankActivityData, 3 GroupBuyData, 4 WishData, 5 DailySignData, 6 ShowResData, 7 DiscountShopData, 8
     * AdvancedActivityData, 9 AdvancedAllData, 10 ExchangeShopData.
     */
    type: number;
    activityId: number;
    tabName?: string;
    /** Time from which the activity is shown, in seconds since 1970; 0 to show it as soon as the server has sent it. */
    startTime?: number;
    /** The client doesn't use this column. */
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
