import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DungeonsData: DungeonsData[];
  }
  interface SystemParamData {
    /** ID of the row in CycleData that contains the opening times of the undertown. */
    UNDERTOWN_CYCLE_WEEK_ID: number;
    /** Number of times per day that a player gets rewards for helping other players. */
    UNDERTOWN_GIVE_HAND_TIMES: number;
  }
}

/** Chapter of the undertown. The chapters have the IDs 1, 2, 3 and so on. */
export interface DungeonsData {
  id: number;
  chapterName: string;
  /** Name of the chapter's picture. */
  res?: string;
  /** Drop group whose items are shown as possible rewards. */
  showRewardItem?: number;
  /** VIP level that the player needs to create a team. */
  vipLv?: number;
  /** The client doesn't use this column. */
  preId?: number;
  /** The client doesn't use this column. */
  note?: string;
  datas: UndertownStage[];
}

export interface UndertownStage {
  /** Number of the dungeon in its chapter, from 1. */
  id: number;
  stageName: string;
  /** Duration of the fight in seconds. A countdown shows the remaining time. */
  time?: number;
  /** Animation of the boss. */
  bossPic?: string;
  /** Reward for the first victory of each day in an unlocked dungeon. */
  firstDropId?: number;
  /** Reward for other victories, which help other players. */
  passDropId?: number;
  /** IDs of the items that are shown as possible rewards. */
  showRewardItem?: number[];
  /** Recommended power. */
  power?: number;
  /** The client doesn't use this column. */
  battleId?: number;
  /** The client doesn't use this column. */
  allDropId?: number;
  /** The client doesn't use this column. */
  helpDropId?: number;
}

export const rules: TableRules = {
  refs: {
    DungeonsData: {
      showRewardItem: 'DropGroupData',
      'datas.firstDropId': 'DropGroupData',
      'datas.passDropId': 'DropGroupData',
      'datas.helpDropId': 'DropGroupData',
      'datas.showRewardItem': 'ItemData',
    },
    SystemParamData: { UNDERTOWN_CYCLE_WEEK_ID: 'CycleData' },
  },
  rows: {
    *DungeonsData({ datas }) {
      if (datas.some(({ id }, index) => id !== index + 1)) yield 'its dungeons are not counted from 1';
    },
  },
  previews: {
    DungeonsData: {
      showRewardItem: ['datas.firstDropId', 'datas.passDropId'],
      'datas.showRewardItem': ['datas.firstDropId', 'datas.passDropId'],
    },
  },
};
