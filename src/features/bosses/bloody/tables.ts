import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    BloodyBattleData: BloodyBattleData[];
  }
  interface SystemParamData {
    /** Number of times per day that a player gets rewards for helping other players. */
    BLOODY_BATTLE_HELP_NUM: number;
    /** Price of a treasure box. Only entry 1 of `money` is used. */
    BLOODY_BATTLE_BOX_OPEN_COST: { money?: Record<number, { moneyType: number; num: number }> };
  }
}

/** Chapter of the bloody battle. */
export interface BloodyBattleData {
  id: number;
  chapterName: string;
  /** The client doesn't use this column. */
  preId?: number;
  /** Portrait of the boss. */
  bossPic?: string;
  title?: string;
  /** Plan level required for the chapter. */
  planLv?: number;
  /** Drop group whose items are shown as possible rewards. */
  showRewardItem?: number;
  items: BloodyBattleStage[];
}

export interface BloodyBattleStage {
  /** Number of the stage, from 1 to 6. Other features rely on six stages in each chapter. */
  id: number;
  stageName: string;
  /** Additional reward for the player's first victory. */
  firstDropId?: number;
  /** Reward for a victory or a sweep, once a day. */
  passDropId?: number;
  /** Contents of the treasure box. */
  boxDropId?: number;
  /** The client doesn't use this column. */
  allDropId?: number;
  /** Reward for helping other players. */
  helpDropId?: number;
  /** Animation of the boss. */
  bossPic?: string;
  showRewardItem?: number[];
  /** Power recommended for this stage. */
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
