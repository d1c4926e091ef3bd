import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PartyDungeonData: PartyDungeonData[];
  }

  interface SystemParamData {
    /** Victories of a day that are rewarded for themselves, and further ones for the help. */
    PARTY_DUNGEON_NUM: number;
    PARTY_DUNGEON_HELP_NUM: number;
  }
}

export interface PartyDungeonData {
  id: number;
  name: string;
  /** Of the guild. */
  levelLimit?: number;
  firstDropId: number;
  dropId: number;
  bossPic?: string;
  exp?: number;
}

export const rules: TableRules = {
  refs: { PartyDungeonData: { firstDropId: 'DropGroupData', dropId: 'DropGroupData' } },
};
