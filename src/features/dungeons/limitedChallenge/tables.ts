import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TimeChallengeData: TimeChallengeData[];
  }
}

/** Limited challenge, which is open at certain times and has one boss for each round. */
export interface TimeChallengeData {
  id: number;
  funcId?: number;
  cycleId: number;
  /** Animation of the boss. */
  res?: string;
  /** ID of the item that the preview button shows. 0 to show the soldier `heroIllusionId` instead. */
  showItemId?: number;
  /** 1 or 3 if the preview button shows the soldier `heroIllusionId`. */
  heroType?: number;
  /** ID of the soldier that the challenge advertises. */
  heroIllusionId?: number;
  data: TimeChallengeRound[];
}

export interface TimeChallengeRound {
  /** Number of the round in its challenge, from 1. */
  id: number;
  name: string;
  showItemId?: number;
  dropId?: number;
  /** If set, the round has a ranking. */
  idRank?: boolean;
  /** Description of the round, with markup. */
  res?: string;
  /** Maximum duration of the fight in seconds. If it is 0, the player doesn't see the remaining time. */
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
