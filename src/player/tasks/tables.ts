import type { TableRules } from '#data/tables';

/** Values of `type` in the task table. */
export const Type = { MAIN: 1, BRANCH: 2, ACTIVITY: 3, GUILD: 4, DAILY: 5, ROBBER: 6, ROBBER_2: 7 } as const;

/** Types of conditions that the client needs to know. The server checks all conditions. */
export const Condition = {
  /** The player must reach a level. */
  LEVEL: 4,
  MAIN_STAGE: 19,
  /** The player must open one of the windows in `condParam`. */
  OPEN_SCREEN: 31,
  DREAM: 32,
  TOWER: 33,
  ABYSS: 96,
} as const;

declare module '#data/tables' {
  interface TaskDataNew {
    /** One of the values in `Type`. */
    type?: number;
    /**
     * ID of the task that the player must hand in before this one. For the first task of a series, the task table has
     * no row with this ID.
     */
    preTaskId?: number;
    acceptDlg?: unknown;
    reportDlg?: unknown;
    /** Conditions of the task. All of them must be met. */
    data?: TaskCondition[];
    rewardId?: number;
    /** ID of the item whose picture the main interface shows for the reward. */
    rewardItem?: number;
    /** Amount of gold that the main interface shows as a reward. The player really gets the items of `rewardId`. */
    rewardGold?: number;
    /** Amount of experience that the main interface shows as a reward. The player really gets the items of `rewardId`. */
    rewardExp?: number;
    /** Price for starting the task again. */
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
  /** One of the values in `Condition`, or another type that only the server knows. */
  condType: number;
  condParam?: number | string | readonly (number | string)[];
  condValue?: number;
  /** Description of the task, as markup. `{$p}` is replaced by `condParam`, `{$v}` by `condValue`. */
  taskProcess?: string;
  /** Type of the link that a button follows to the place where the task can be done. */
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
