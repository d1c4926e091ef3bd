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
  /** The first and the last place. */
  minNum: number;
  maxNum: number;
  /** A drop group. */
  award: number;
}

export const rules: TableRules = {
  refs: {
    RankAwardData: { 'datas.award': 'DropGroupData' },
    ActivityMgrData: { rankReward: 'RankAwardData' },
  },
};
