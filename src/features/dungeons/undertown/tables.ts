import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DungeonsData: DungeonsData[];
  }
  interface SystemParamData {
    /** ID of the schedule for challenges, in CycleData. */
    UNDERTOWN_CYCLE_WEEK_ID: number;
    /** Daily number of rewarded helps. */
    UNDERTOWN_GIVE_HAND_TIMES: number;
  }
}

/** A chapter. IDs start at 1. */
export interface DungeonsData {
  id: number;
  chapterName: string;
  /** Picture name. */
  res?: string;
  /** Drop group of the reward preview. */
  showRewardItem?: number;
  vipLv?: number;
  preId?: number;
  note?: string;
  datas: UndertownStage[];
}

export interface UndertownStage {
  /** Position in the chapter, from 1. */
  id: number;
  stageName: string;
  /** Length of the fight in seconds, shown as a countdown. */
  time?: number;
  /** Animation of the boss. */
  bossPic?: string;
  /** Drop group that is shown before the first victory. */
  firstDropId?: number;
  /** Drop group that is shown after the first victory. */
  passDropId?: number;
  /** Item IDs. */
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
