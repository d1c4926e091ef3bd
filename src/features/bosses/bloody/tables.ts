import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    BloodyBattleData: BloodyBattleData[];
  }
  interface SystemParamData {
    /** How often a day helping others is rewarded. */
    BLOODY_BATTLE_HELP_NUM: number;
    /** The first entry is the price of a treasure box. */
    BLOODY_BATTLE_BOX_OPEN_COST: { money?: Record<number, { moneyType: number; num: number }> };
  }
}

/** A chapter. */
export interface BloodyBattleData {
  id: number;
  chapterName: string;
  preId?: number;
  /** The head of its boss. */
  bossPic?: string;
  title?: string;
  /** How far the player's plan must be. */
  planLv?: number;
  /** The drop group that it shows. */
  showRewardItem?: number;
  items: BloodyBattleStage[];
}

export interface BloodyBattleStage {
  /** 1 to 6: other features count six stages a chapter. */
  id: number;
  stageName: string;
  firstDropId?: number;
  passDropId?: number;
  boxDropId?: number;
  allDropId?: number;
  helpDropId?: number;
  /** The figure of its boss. */
  bossPic?: string;
  showRewardItem?: number[];
  /** What members should have. */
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
