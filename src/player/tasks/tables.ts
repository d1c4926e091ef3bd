import type { TableRules } from '#data/tables';

/** Values of `type` in the task table. */
export const Type = { MAIN: 1, BRANCH: 2, ACTIVITY: 3, GUILD: 4, DAILY: 5, ROBBER: 6, ROBBER_2: 7 } as const;

/** Types of conditions that the client needs to know. The server checks all conditions. */
export const Condition = {
  /** Reach the level `condValue`. */
  LEVEL: 4,
  /** Clear the round `condParam` of the main stage. `condValue` is the `serialNumber` of this round in CopyData. */
  MAIN_STAGE: 19,
  /** Open one of the windows in `condParam`. The client reports this with `taskOpenPanel`. */
  OPEN_SCREEN: 31,
  /** Clear the stage `condParam` of the dream dungeon. */
  DREAM: 32,
  /** Clear the floor `condParam` of the daily tower. */
  TOWER: 33,
  /** Clear the stage `condParam` of the abyss today. */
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
    /**
     * Amount of experience that the main interface shows as a reward. The player really gets the items of `rewardId`.
     */
    rewardExp?: number;
    /** Price for starting the task again. */
    reset?: TaskPrice;
    /** Price for finishing the task immediately. */
    oneclick?: TaskPrice;
  }
}

export interface TaskPrice {
  moneyType: number;
  /** Amount of money. */
  num: number;
}

export interface TaskCondition {
  /**
   * Action that counts: one of the values in `Condition`, 114 for the combat power, 165 for a stage of the bloody
   * battles, or a number that the server has chosen. `actions` in the list contains the numbers of the sample.
   */
  condType: number;
  /** Details of the action, for example the ID of the stage. */
  condParam?: number | string | readonly (number | string)[];
  /** Number that the progress must reach. */
  condValue?: number;
  /** Description of the task, as markup. `{$p}` is replaced by `condParam`, `{$v}` by `condValue`. */
  taskProcess?: string;
  /** Type of the link that a button follows to the place where the task can be done. */
  linkType?: number;
  /** Parameter of the link. */
  linkProcess?: string;
}

export const rules: TableRules = {
  refs: {
    TaskDataNew: { rewardId: 'DropGroupData', rewardItem: 'ItemData' },
    SystemParamData: { CHANGE_SEX_TASK: 'TaskDataNew' },
  },
  ends: { TaskDataNew: ['preTaskId'] },
};
