import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PartyDungeonData: PartyDungeonData[];
  }

  interface SystemParamData {
    /** Number of rewarded victories per day. */
    PARTY_DUNGEON_NUM: number;
    /** Number of further victories per day that are rewarded as help. */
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
