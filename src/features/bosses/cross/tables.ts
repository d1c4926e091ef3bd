import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    CrossBossData: CrossBossData[];
  }

  interface SystemParamData {
    /** ID of the `CrossBossData` row with the settings of the activity. */
    CROSS_BOSS_ID: number;
    /** ID of the activity in `ActivityMgrData`. */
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
  /** Number of seconds from the start of the activity until the first fight is allowed. */
  startCountdowns?: number;
  /** The client doesn't use this column. */
  pkTime?: number | string;
  /**
   * Seconds from the boss's death until the server removes the players from the city. If the time is over
   * first, the sample removes them after 3 seconds.
   */
  exitCountdown?: number;
  /** Seconds until a dead player can revive for free. */
  reliveCd?: number;
  /** The client doesn't use this column. */
  secondCd?: number;
  /** Drop group for the player who kills the boss. The server sends it by mail. */
  killerDropId?: number;
  /** Reward for all players who have damaged the guard. The server sends it by mail when the guard dies. */
  showGuardReward?: number;
  /** Reward for all players who have damaged the boss. The server sends it by mail when the boss dies. */
  showBossReward?: number;
  /** Currency type of the price for reviving immediately. `money` is the amount. */
  moneyType?: number;
  /** Price for reviving immediately. */
  money?: number;
  /** Guild level required for entering the city. */
  partyLevel?: number | string;
  /** Rewards for the ranks of guilds. */
  items?: CrossBossReward[];
}

export interface CrossBossReward {
  /** First rank that gets this reward. */
  startRank: number;
  /** Last rank that gets this reward. */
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
