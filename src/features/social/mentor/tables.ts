import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MentorTaskData: MentorTaskRow[];
  }
  interface SystemParamData {
    /** Minimum time between two searches for a master, in seconds. */
    MENTOR_SEND_BAISHI_CD: number;
    /** Seconds until an apprentice can graduate. */
    MENTOR_TUDU_LEAVE_TIME: number;
    /** Seconds until the master can dismiss an apprentice. */
    MENTOR_SHIFU_LEAVE_TIME: number;
    /** Item that an invitation costs. */
    MENTOR_SHITU_ITEM_ID: number;
    /** Market goods that sell the item. */
    MENTOR_SHITU_MARKET_ID: number;
    MENTOR_PERFECT_COST: { money: Readonly<Record<number, { moneyType: number; num: number }>> };
    /** Drop groups of a graduation: 1 for the apprentice, 2 for the master. */
    MENTOR_PERFECT_DROP_ID1: number;
    MENTOR_NORMAL_DROP_ID1: number;
    MENTOR_PERFECT_DROP_ID2: number;
    MENTOR_NORMAL_DROP_ID2: number;
  }
}

declare module '#player/tables' {
  interface LeaderLevelData {
    /** Experience for an apprentice's task at this level. */
    mte?: number;
  }
}

export interface MentorTaskRow {
  id: number;
  name: string;
  condType: number;
  condParam?: number | string;
  condValue?: number;
  taskProcess?: string;
  /** Link of the button that leads to the task. */
  linkType: number;
  linkProcess?: string;
  /** Drop group for the apprentice. */
  dropId?: number;
  /** Drop group for the master. */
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
