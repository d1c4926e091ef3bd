import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PartyDungeonData: PartyDungeonData[];
  }

  interface SystemParamData {
    /** Number of victories per day for which the player gets the normal rewards. */
    PARTY_DUNGEON_NUM: number;
    /** Number of further victories per day for which the player gets a reward for helping others. */
    PARTY_DUNGEON_HELP_NUM: number;
  }
}

export interface PartyDungeonData {
  id: number;
  name: string;
  /** Level that the guild must have to play the stage. */
  levelLimit?: number;
  /** Additional reward for the first victory. */
  firstDropId: number;
  /** Reward for each rewarded victory. */
  dropId: number;
  bossPic?: string;
  /** Experience for each rewarded victory. */
  exp?: number;
}

export const rules: TableRules = {
  refs: { PartyDungeonData: { firstDropId: 'DropGroupData', dropId: 'DropGroupData' } },
};
