import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    CrossBossData: CrossBossData[];
  }

  interface SystemParamData {
    /** Row ID in CrossBossData. */
    CROSS_BOSS_ID: number;
    /** Row ID in ActivityMgrData. */
    CROSS_BOSS_ACTIVITY_ID: number;
    /** NPC ID of the guard. */
    CROSS_BOSS_NPC_ID: number;
    /** NPC ID of the boss. */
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
  /** Drop group for the last blow. */
  killerDropId?: number;
  /** Drop group of the guard. */
  showGuardReward?: number;
  /** Drop group of the boss. */
  showBossReward?: number;
  /** Price of an immediate revival. */
  moneyType?: number;
  money?: number;
  /** Required guild level. */
  partyLevel?: number | string;
  /** Rewards for guild ranks. */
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
