import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TimeChallengeData: TimeChallengeData[];
  }
}

/** A ladder of bosses with a schedule. */
export interface TimeChallengeData {
  id: number;
  funcId?: number;
  cycleId: number;
  /** Animation of the boss. */
  res?: string;
  /** Item of the preview, 0 to show a companion instead. */
  showItemId?: number;
  heroType?: number;
  heroIllusionId?: number;
  data: TimeChallengeRound[];
}

export interface TimeChallengeRound {
  /** Position in the challenge, from 1. */
  id: number;
  name: string;
  showItemId?: number;
  dropId?: number;
  /** If set, the round has a ranking. */
  idRank?: boolean;
  /** Description with markup. */
  res?: string;
  /** If not 0, the fight shows the remaining time. */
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
