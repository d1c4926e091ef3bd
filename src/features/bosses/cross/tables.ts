import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    CrossBossData: CrossBossData[];
  }

  interface SystemParamData {
    /** The row of "CrossBossData". */
    CROSS_BOSS_ID: number;
    /** That of "ActivityMgrData". */
    CROSS_BOSS_ACTIVITY_ID: number;
    /** The guard, and the boss behind him. */
    CROSS_BOSS_NPC_ID: number;
    CROSS_BOSS_NPC_ID2: number;
  }
}

export interface CrossBossData {
  id: number;
  name?: string;
  cityId: number;
  /** Seconds from the activity's start to the first fight. */
  startCountdowns?: number;
  pkTime?: number | string;
  exitCountdown?: number;
  reliveCd?: number;
  secondCd?: number;
  /** What the last blow brings, and fights with the guard and with the boss. */
  killerDropId?: number;
  showGuardReward?: number;
  showBossReward?: number;
  /** The price of a return at once. */
  moneyType?: number;
  money?: number;
  /** The guild's level without which nobody comes in. */
  partyLevel?: number | string;
  /** What the places of guilds bring. */
  items?: CrossBossReward[];
}

export interface CrossBossReward {
  startRank: number;
  endRank: number;
  dropId: number;
}

export const rules: TableRules = {
  refs: {
    CrossBossData: {
      cityId: 'CitySceneData',
      killerDropId: 'DropGroupData',
      showGuardReward: 'DropGroupData',
      showBossReward: 'DropGroupData',
      moneyType: 'MoneyListData',
      'items.dropId': 'DropGroupData',
    },
    SystemParamData: {
      CROSS_BOSS_ID: 'CrossBossData',
      CROSS_BOSS_ACTIVITY_ID: 'ActivityMgrData',
      CROSS_BOSS_NPC_ID: 'NpcData',
      CROSS_BOSS_NPC_ID2: 'NpcData',
    },
  },
};
