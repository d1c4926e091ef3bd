import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    WildBossData: WildBossData[];
    WildBossRewardData: WildBossRewardData[];
  }

  interface SystemParamData {
    /** The schedules in which bosses come. */
    WORLD_BOSS_REFLASH_CYCLE_LIST: number[];
    WORLD_BOSS_SCORE_ITEM_ID: number;
  }
}

export interface WildBossData {
  id: number;
  bossName?: string;
  headPicId?: string;
  /** His figure, and the sign of his element. */
  bossPic?: string;
  bossProps?: string;
  /** What the ranking by damage brings, and the last blow. */
  award?: number;
  killerAward?: number;
  planLvLimit?: number;
  /** Seconds for which he stays. */
  timeLimit?: number;
  /** What he forgets when a player comes back. */
  clearBossBuff?: number;
  /** Seconds until that, and the price of each earlier return. */
  reliveCountDown?: number;
  reliveMoney?: number;
  reliveMoneyNum?: number[];
}

/** What points bring to players of one plan: that of the boss with the same id. */
export interface WildBossRewardData {
  id: number;
  name: string;
  planLvLimit?: number;
  datas: WildBossReward[];
}

export interface WildBossReward {
  /** The points. */
  awardNum: number;
  boxPic: string;
  boxName: string;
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
