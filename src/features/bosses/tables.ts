import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    RankAwardData: RankAwardData[];
  }
}

declare module '#ui/tables' {
  interface ActivityMgrData {
    /** What the places in its ranking bring. */
    rankReward?: number;
  }
}

/** What places bring, by ranges of them. */
export interface RankAwardData {
  id: number;
  datas: RankAward[];
}

export interface RankAward {
  /** What the places are called. */
  rank?: string;
  /** The first and the last place. */
  minNum: number;
  maxNum: number;
  /** A drop group, and the one that all servers together give for the same places. */
  award: number;
  allAward?: number;
}

export const rules: TableRules = {
  refs: {
    RankAwardData: { 'datas.award': 'DropGroupData', 'datas.allAward': 'DropGroupData' },
    ActivityMgrData: { rankReward: 'RankAwardData' },
  },
};
