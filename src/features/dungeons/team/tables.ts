import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ShuraMysteryData: ShuraMysteryData[];
  }
  interface SystemParamData {
    /** Entries of a day. */
    TEAM_DUNGEON_NUM: number;
    /** What tells of its times, in ActivityMgrData. */
    TEAM_DUNGEON_ACT_ID: number;
  }
}

/** A dungeon for teams. */
export interface ShuraMysteryData {
  id: number;
  name: string;
  /** What its players need. */
  lv?: number;
  grade?: number;
  /** The figure of its boss. */
  res?: string;
  /** Its fight shows how much time is left. */
  starTime?: number;
  /** What the first pass brings, and each further one. */
  firstDropId?: number;
  dropId?: number;
  exp?: number;
  showRewardItem?: number[];
}

export const rules: TableRules = {
  refs: {
    ShuraMysteryData: { firstDropId: 'DropGroupData', dropId: 'DropGroupData', showRewardItem: 'ItemData' },
    SystemParamData: { TEAM_DUNGEON_ACT_ID: 'ActivityMgrData' },
  },
  previews: { ShuraMysteryData: { showRewardItem: ['firstDropId', 'dropId'] } },
};
