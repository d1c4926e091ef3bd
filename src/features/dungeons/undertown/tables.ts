import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DungeonsData: DungeonsData[];
  }
  interface SystemParamData {
    /** When its dungeons bring rewards, in CycleData. */
    UNDERTOWN_CYCLE_WEEK_ID: number;
    /** How often a day helping others is rewarded. */
    UNDERTOWN_GIVE_HAND_TIMES: number;
  }
}

/** A chapter; they are counted from 1. */
export interface DungeonsData {
  id: number;
  chapterName: string;
  /** Names its picture. */
  res?: string;
  /** The drop group that it shows. */
  showRewardItem?: number;
  vipLv?: number;
  preId?: number;
  note?: string;
  datas: UndertownStage[];
}

export interface UndertownStage {
  /** 1, 2, 3 and so on. */
  id: number;
  stageName: string;
  /** Seconds; the fight shows how many are left. */
  time?: number;
  /** The figure of its boss. */
  bossPic?: string;
  /** What it shows while it is still to be passed, and then. */
  firstDropId?: number;
  passDropId?: number;
  /** Items. */
  showRewardItem?: number[];
  /** What members should have. */
  power?: number;
  battleId?: number;
  allDropId?: number;
  /** What those get who help others. */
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
