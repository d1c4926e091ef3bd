import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TimeChallengeData: TimeChallengeData[];
  }
}

/** A ladder of bosses that is open in the windows of a schedule. */
export interface TimeChallengeData {
  id: number;
  funcId?: number;
  cycleId: number;
  /** The figure of its boss. */
  res?: string;
  /** What its preview shows: an item, else a companion of a kind. */
  showItemId?: number;
  heroType?: number;
  heroIllusionId?: number;
  data: TimeChallengeRound[];
}

export interface TimeChallengeRound {
  /** 1, 2, 3 and so on. */
  id: number;
  name: string;
  showItemId?: number;
  dropId?: number;
  /** It has a ranking. */
  idRank?: boolean;
  /** In markup, what the boss is like. */
  res?: string;
  /** Whether the fight shows its end. */
  time?: number;
}

export const rules: TableRules = {
  refs: {
    TimeChallengeData: {
      funcId: 'OpenFunctionData',
      cycleId: 'CycleData',
      showItemId: 'ItemData',
      'data.showItemId': 'ItemData',
      'data.dropId': 'DropGroupData',
    },
  },
  rows: {
    *TimeChallengeData({ data }) {
      if (data.some(({ id }, index) => id !== index + 1)) yield 'its rounds are not counted from 1';
    },
  },
  previews: { TimeChallengeData: { showItemId: ['data.dropId'], 'data.showItemId': ['data.dropId'] } },
};
