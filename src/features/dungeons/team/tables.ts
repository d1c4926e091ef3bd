import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ShuraMysteryData: ShuraMysteryData[];
  }
  interface SystemParamData {
    /** Number of fights per day that give rewards in team dungeons. */
    TEAM_DUNGEON_NUM: number;
    /** ID of the row in ActivityMgrData that describes the opening hours of the team dungeons. */
    TEAM_DUNGEON_ACT_ID: number;
  }
}

/** Team dungeon. */
export interface ShuraMysteryData {
  id: number;
  name: string;
  /** Player level required for the dungeon. */
  lv?: number;
  /** Rebirth grade required for the dungeon. */
  grade?: number;
  /** Animation of the boss. */
  res?: string;
  /** If not 0, the player sees the remaining time of the fight. */
  starTime?: number;
  /** Drop group for the first victory. */
  firstDropId?: number;
  /** Drop group for each rewarded victory. */
  dropId?: number;
  /** Experience for each rewarded victory. */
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
