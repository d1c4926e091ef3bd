import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PartyDungeonData: PartyDungeonData[];
  }

  interface SystemParamData {
    /** Number of rewarded victories in a day, and of further ones that are rewarded for helping. */
    PARTY_DUNGEON_NUM: number;
    PARTY_DUNGEON_HELP_NUM: number;
  }
}

export interface PartyDungeonData {
  id: number;
  name: string;
  /** Guild level required. */
  levelLimit?: number;
  firstDropId: number;
  dropId: number;
  bossPic?: string;
  exp?: number;
}

export const rules: TableRules = {
  refs: { PartyDungeonData: { firstDropId: 'DropGroupData', dropId: 'DropGroupData' } },
};
