import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MentorTaskData: MentorTaskRow[];
  }
  interface SystemParamData {
    /** Seconds that a player must wait between two searches for a mentor. */
    MENTOR_SEND_BAISHI_CD: number;
    /** Seconds from the start of the apprenticeship until the apprentice can graduate. */
    MENTOR_TUDU_LEAVE_TIME: number;
    /** Seconds from the start of the apprenticeship until the mentor can dismiss the apprentice. */
    MENTOR_SHIFU_LEAVE_TIME: number;
    /** ID of the item that an invitation costs. */
    MENTOR_SHITU_ITEM_ID: number;
    /** ID of the market entry that sells the item `MENTOR_SHITU_ITEM_ID`. */
    MENTOR_SHITU_MARKET_ID: number;
    /** Price of a perfect graduation. Only entry 1 of `money` is used. */
    MENTOR_PERFECT_COST: { money: Readonly<Record<number, { moneyType: number; num: number }>> };
    /** ID of the drop group that the apprentice gets for a perfect graduation. */
    MENTOR_PERFECT_DROP_ID1: number;
    /** ID of the drop group that the apprentice gets for a normal graduation. */
    MENTOR_NORMAL_DROP_ID1: number;
    /** ID of the drop group that the mentor gets for a perfect graduation. */
    MENTOR_PERFECT_DROP_ID2: number;
    /** ID of the drop group that the mentor gets for a normal graduation. */
    MENTOR_NORMAL_DROP_ID2: number;
  }
}

declare module '#player/tables' {
  interface LeaderLevelData {
    /** Experience that an apprentice of this level gets for a task. */
    mte?: number;
  }
}

export interface MentorTaskRow {
  id: number;
  name: string;
  /** One of the values in `Condition`, or another type that only the server knows. */
  condType: number;
  /** Details of the action, for example the ID of a stage. */
  condParam?: number | string;
  /** Number that the progress must reach. */
  condValue?: number;
  taskProcess?: string;
  /** Number of the link that opens the feature for this task. `linkProcess` is the parameter of the link. */
  linkType: number;
  linkProcess?: string;
  /** Unused in this project, but kept for extensions. Apprentices get the experience `mte` instead. */
  dropId?: number;
  /** ID of the drop group that the mentor gets when an apprentice finishes the task. */
  masterDropId: number;
}

export const rules: TableRules = {
  refs: {
    MentorTaskData: { dropId: 'DropGroupData', masterDropId: 'DropGroupData' },
    SystemParamData: {
      MENTOR_SHITU_ITEM_ID: 'ItemData',
      MENTOR_PERFECT_DROP_ID1: 'DropGroupData',
      MENTOR_NORMAL_DROP_ID1: 'DropGroupData',
      MENTOR_PERFECT_DROP_ID2: 'DropGroupData',
      MENTOR_NORMAL_DROP_ID2: 'DropGroupData',
    },
  },
};
