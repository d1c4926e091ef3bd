import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    RankAwardData: RankAwardData[];
  }
}

declare module '#ui/tables' {
  interface ActivityMgrData {
    /** ID of the `RankAwardData` row with the rewards for the activity's ranking. */
    rankReward?: number;
  }
}

/** Rewards for the ranks of a ranking. */
export interface RankAwardData {
  id: number;
  datas: RankAward[];
}

export interface RankAward {
  /** Text that names the rank or the range of ranks. */
  rank?: string;
  /** First rank that gets this reward. */
  minNum: number;
  /** Last rank that gets this reward. */
  maxNum: number;
  /** Drop group for the ranking within one server. */
  award: number;
  /** Drop group for the ranking of all servers. */
  allAward?: number;
}

export const rules: TableRules = {
  refs: {
    RankAwardData: { 'datas.award': 'DropGroupData', 'datas.allAward': 'DropGroupData' },
    ActivityMgrData: { rankReward: 'RankAwardData' },
  },
};
