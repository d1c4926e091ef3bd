import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    WildBossData: WildBossData[];
    WildBossRewardData: WildBossRewardData[];
  }

  interface SystemParamData {
    /** IDs of the schedules that tell when bosses appear. */
    WORLD_BOSS_REFLASH_CYCLE_LIST: number[];
    /** Item that stands for the score. The window shows its icon. */
    WORLD_BOSS_SCORE_ITEM_ID: number;
  }
}

export interface WildBossData {
  id: number;
  bossName?: string;
  headPicId?: string;
  /** Animation of the boss. */
  bossPic?: string;
  /** Picture that shows the element of the boss. */
  bossProps?: string;
  /** ID of the `RankAwardData` row with the rewards for the damage ranking. */
  award?: number;
  /** Drop group for the player who kills the boss. */
  killerAward?: number;
  /** Value of `planId` that the boss requires. */
  planLvLimit?: number;
  /** Number of seconds after which the boss escapes. */
  timeLimit?: number;
  /** ID of the buff that the boss loses when a player revives. */
  clearBossBuff?: number;
  /** Number of seconds after which the heroes revive for free. */
  reliveCountDown?: number;
  /** Currency type of the price for reviving immediately. */
  reliveMoney?: number;
  /** Prices for reviving immediately. The index is the number of times that the player has already paid. */
  reliveMoneyNum?: number[];
}

/** Rewards for the player's score. */
export interface WildBossRewardData {
  id: number;
  name: string;
  /** Value of `planId` that these rewards require. */
  planLvLimit?: number;
  datas: WildBossReward[];
}

export interface WildBossReward {
  /** Score that the reward requires. */
  awardNum: number;
  boxPic: string;
  /** Name of the reward. */
  boxName: string;
  /** Drop group that the player can claim on the next day. */
  normAward: number;
}

export const rules: TableRules = {
  refs: {
    WildBossData: {
      award: 'RankAwardData',
      killerAward: 'DropGroupData',
      clearBossBuff: 'BuffDataNew',
      reliveMoney: 'MoneyListData',
    },
    WildBossRewardData: { 'datas.normAward': 'DropGroupData' },
    SystemParamData: { WORLD_BOSS_REFLASH_CYCLE_LIST: 'CycleData', WORLD_BOSS_SCORE_ITEM_ID: 'ItemData' },
  },
};
