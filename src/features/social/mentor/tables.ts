import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MentorTaskData: MentorTaskRow[];
  }
  interface SystemParamData {
    /** Seconds between two calls for a master. */
    MENTOR_SEND_BAISHI_CD: number;
    /** Seconds until an apprentice may graduate, and until his master may send him away. */
    MENTOR_TUDU_LEAVE_TIME: number;
    MENTOR_SHIFU_LEAVE_TIME: number;
    /** What taking an apprentice costs, and the offer of the market that sells it. */
    MENTOR_SHITU_ITEM_ID: number;
    MENTOR_SHITU_MARKET_ID: number;
    MENTOR_PERFECT_COST: { money: Readonly<Record<number, { moneyType: number; num: number }>> };
    /** What a graduation brings: to the apprentice, and to his master. */
    MENTOR_PERFECT_DROP_ID1: number;
    MENTOR_NORMAL_DROP_ID1: number;
    MENTOR_PERFECT_DROP_ID2: number;
    MENTOR_NORMAL_DROP_ID2: number;
  }
}

declare module '#player/tables' {
  interface LeaderLevelData {
    /** Experience for a task of an apprentice. */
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
  /** Where the task is done. */
  linkType: number;
  linkProcess?: string;
  /** For the apprentice, and for his master. */
  dropId?: number;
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
