import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    BloodyBattleData: BloodyBattleData[];
  }
  interface SystemParamData {
    /** Daily number of rewarded helps. */
    BLOODY_BATTLE_HELP_NUM: number;
    /** Entry 1 of `money` is the price of a treasure box. */
    BLOODY_BATTLE_BOX_OPEN_COST: { money?: Record<number, { moneyType: number; num: number }> };
  }
}

/** A chapter. */
export interface BloodyBattleData {
  id: number;
  chapterName: string;
  preId?: number;
  /** Head picture of the boss. */
  bossPic?: string;
  title?: string;
  /** Required plan level. */
  planLv?: number;
  /** Drop group of the reward preview. */
  showRewardItem?: number;
  items: BloodyBattleStage[];
}

export interface BloodyBattleStage {
  /** 1 to 6. Other features rely on six stages per chapter. */
  id: number;
  stageName: string;
  firstDropId?: number;
  passDropId?: number;
  boxDropId?: number;
  allDropId?: number;
  helpDropId?: number;
  /** Animation of the boss. */
  bossPic?: string;
  showRewardItem?: number[];
  /** Recommended power. */
  power?: number;
}

export const rules: TableRules = {
  refs: {
    BloodyBattleData: {
      showRewardItem: 'DropGroupData',
      'items.firstDropId': 'DropGroupData',
      'items.passDropId': 'DropGroupData',
      'items.boxDropId': 'DropGroupData',
      'items.helpDropId': 'DropGroupData',
      'items.showRewardItem': 'ItemData',
    },
  },
  rows: {
    *BloodyBattleData({ items }) {
      if (items.length !== 6 || items.some(({ id }, index) => id !== index + 1))
        yield 'its stages are not counted from 1 to 6';
    },
  },
  previews: {
    BloodyBattleData: {
      showRewardItem: ['items.firstDropId', 'items.passDropId', 'items.boxDropId'],
      'items.showRewardItem': ['items.firstDropId', 'items.passDropId', 'items.boxDropId'],
    },
  },
};
