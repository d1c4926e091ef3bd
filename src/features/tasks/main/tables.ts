import type { TableRules } from '#data/tables';

/** Kinds of tasks. */
export const Type = { MAIN: 1, BRANCH: 2, ACTIVITY: 3, GUILD: 4, DAILY: 5, ROBBER: 6, ROBBER_2: 7 } as const;

/** What conditions ask for, as far as the client tells them apart. The server judges all of them, and knows more. */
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
    /** The task before this one. A chain ends at an id without a row. */
    preTaskId?: number;
    acceptDlg?: unknown;
    reportDlg?: unknown;
    /** All of them must be met. */
    data?: TaskCondition[];
    rewardId?: number;
    /** The item whose picture stands for the reward. */
    rewardItem?: number;
    /** As the main interface announces them; the server gives what `rewardId` holds. */
    rewardGold?: number;
    rewardExp?: number;
    /** What it costs to begin anew, or to finish at once. */
    reset?: TaskPrice;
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
  /** In markup; {$p} is the parameter, {$v} the value to be reached. */
  taskProcess?: string;
  /** Where it is met. */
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
