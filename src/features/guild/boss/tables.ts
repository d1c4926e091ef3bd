import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    GuildPersonalBossData: GuildPersonalBossData[];
  }

  interface SystemParamData {
    /** IDs of two schedules. The floors are open while one of them is running. */
    PARTY_PER_BOSS_CYCLE_ID: number;
    PARTY_PER_BOSS_CYCLE_ID_2: number;
  }
}

/** Floor, with its boss. */
export interface GuildPersonalBossData {
  id: number;
  bossName: string;
  /** Floor that must be cleared before this one. */
  preBattleId?: number;
  bossPic?: string;
  firstReward: number;
  passReward: number;
  /** Whether the reward of this floor is announced as a milestone. */
  isShow?: boolean;
  /** Reductions of the boss's strength, by the number of members who have passed the floor. */
  battle?: { percent?: string }[];
}

export const rules: TableRules = {
  refs: {
    GuildPersonalBossData: {
      preBattleId: 'GuildPersonalBossData',
      firstReward: 'DropGroupData',
      passReward: 'DropGroupData',
    },
    SystemParamData: { PARTY_PER_BOSS_CYCLE_ID: 'CycleData', PARTY_PER_BOSS_CYCLE_ID_2: 'CycleData' },
  },
};
