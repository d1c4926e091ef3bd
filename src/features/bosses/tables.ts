import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    RankAwardData: RankAwardData[];
  }
}

declare module '#ui/tables' {
  interface ActivityMgrData {
    /** Row in RankAwardData for the ranking. */
    rankReward?: number;
  }
}

/** Rewards by rank. */
export interface RankAwardData {
  id: number;
  datas: RankAward[];
}

export interface RankAward {
  /** Title of the ranks. */
  rank?: string;
  /** First rank that receives this reward. */
  minNum: number;
  /** Last rank that receives this reward. */
  maxNum: number;
  /** Drop group for the ranking of one server. */
  award: number;
  /** Drop group for the cross-server ranking. */
  allAward?: number;
}

export const rules: TableRules = {
  refs: {
    RankAwardData: { 'datas.award': 'DropGroupData', 'datas.allAward': 'DropGroupData' },
    ActivityMgrData: { rankReward: 'RankAwardData' },
  },
};
