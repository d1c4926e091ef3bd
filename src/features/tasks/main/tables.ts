import type { TableRules } from '#data/tables';

/** Task types. */
export const Type = { MAIN: 1, BRANCH: 2, ACTIVITY: 3, GUILD: 4, DAILY: 5, ROBBER: 6, ROBBER_2: 7 } as const;

/** Condition types that the client distinguishes. The server checks these and others. */
export const Condition = {
  /** Reach a level. */
  LEVEL: 4,
  MAIN_STAGE: 19,
  /** Open one of the screens that the parameter names. */
  OPEN_SCREEN: 31,
  DREAM: 32,
  TOWER: 33,
  ABYSS: 96,
} as const;

declare module '#data/tables' {
  interface TaskDataNew {
    /** See `Type`. */
    type?: number;
    /** ID of the previous task. The first task of a chain names an ID without a row. */
    preTaskId?: number;
    acceptDlg?: unknown;
    reportDlg?: unknown;
    /** Conditions, which must all be met. */
    data?: TaskCondition[];
    rewardId?: number;
    /** Item whose picture represents the reward. */
    rewardItem?: number;
    /** Amounts shown by the main interface. The server gives the items of `rewardId`. */
    rewardGold?: number;
    rewardExp?: number;
    /** Price for restarting the task. */
    reset?: TaskPrice;
    /** Price for finishing the task immediately. */
    oneclick?: TaskPrice;
  }
}

export interface TaskPrice {
  moneyType: number;
  num: number;
}

export interface TaskCondition {
  /** See `Condition`. */
  condType: number;
  condParam?: number | string | readonly (number | string)[];
  condValue?: number;
  /** Task text with markup. {$p} is the parameter, {$v} the required value. */
  taskProcess?: string;
  /** Link of the button that leads to the task. */
  linkType?: number;
  linkProcess?: string;
}

export const rules: TableRules = {
  refs: {
    TaskDataNew: { rewardId: 'DropGroupData', rewardItem: 'ItemData' },
    SystemParamData: { CHANGE_SEX_TASK: 'TaskDataNew' },
  },
  ends: { TaskDataNew: ['preTaskId'] },
};
