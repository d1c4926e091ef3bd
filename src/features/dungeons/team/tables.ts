import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ShuraMysteryData: ShuraMysteryData[];
  }
  interface SystemParamData {
    /** Daily entries. */
    TEAM_DUNGEON_NUM: number;
    /** ID of the row in ActivityMgrData that describes the opening hours. */
    TEAM_DUNGEON_ACT_ID: number;
  }
}

/** A team dungeon. */
export interface ShuraMysteryData {
  id: number;
  name: string;
  /** Required player level. */
  lv?: number;
  /** Required rebirth grade. */
  grade?: number;
  /** Animation of the boss. */
  res?: string;
  /** If not 0, the fight shows the remaining time. */
  starTime?: number;
  /** Drop group of the first victory. */
  firstDropId?: number;
  /** Drop group of later victories. */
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
