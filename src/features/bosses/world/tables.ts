import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    WildBossData: WildBossData[];
    WildBossRewardData: WildBossRewardData[];
  }

  interface SystemParamData {
    /** Schedules in which the bosses appear. */
    WORLD_BOSS_REFLASH_CYCLE_LIST: number[];
    WORLD_BOSS_SCORE_ITEM_ID: number;
  }
}

export interface WildBossData {
  id: number;
  bossName?: string;
  headPicId?: string;
  /** Animation of the boss. */
  bossPic?: string;
  /** Picture of the boss's element. */
  bossProps?: string;
  /** Rewards for the damage ranking, as a row of `RankAwardData`. */
  award?: number;
  /** Drop group for the last blow. */
  killerAward?: number;
  planLvLimit?: number;
  /** Seconds until the boss escapes. */
  timeLimit?: number;
  /** Buff that the boss loses when a player revives. */
  clearBossBuff?: number;
  /** Seconds until the heroes revive for free. */
  reliveCountDown?: number;
  /** Currency of an immediate revival. */
  reliveMoney?: number;
  /** Price of each successive revival. */
  reliveMoneyNum?: number[];
}

/** Rewards for points, for players whose plan has reached `planLvLimit`. */
export interface WildBossRewardData {
  id: number;
  name: string;
  planLvLimit?: number;
  datas: WildBossReward[];
}

export interface WildBossReward {
  /** Required points. */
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
