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
  /** First and last rank. */
  minNum: number;
  maxNum: number;
  /** Drop groups of the server's ranking and of the cross-server ranking. */
  award: number;
  allAward?: number;
}

export const rules: TableRules = {
  refs: {
    RankAwardData: { 'datas.award': 'DropGroupData', 'datas.allAward': 'DropGroupData' },
    ActivityMgrData: { rankReward: 'RankAwardData' },
  },
};
