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
  vipLv?: number;
  preId?: number;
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
  /** Drop group that is shown before the player's first victory. */
  firstDropId?: number;
  /** Drop group that is shown after the player's first victory. */
  passDropId?: number;
  /** IDs of the items that are shown as possible rewards. */
  showRewardItem?: number[];
  /** Recommended power. */
  power?: number;
  battleId?: number;
  allDropId?: number;
  /** Drop group for players who help others. */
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
