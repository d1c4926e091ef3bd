import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    GuildPersonalBossData: GuildPersonalBossData[];
  }

  interface SystemParamData {
    /** ID of the first of two schedules during which the guild's tower is open. */
    PARTY_PER_BOSS_CYCLE_ID: number;
    /** ID of the second of two schedules during which the guild's tower is open. */
    PARTY_PER_BOSS_CYCLE_ID_2: number;
  }
}

/** A floor of the guild's tower, with its boss. */
export interface GuildPersonalBossData {
  id: number;
  bossName: string;
  /** ID of the floor that the player must have cleared before. */
  preBattleId?: number;
  bossPic?: string;
  /** Drop group for the first member who clears the floor. */
  firstReward: number;
  /** Drop group for each member who clears the floor. */
  passReward: number;
  /** Whether the window announces the reward of this floor in advance. */
  isShow?: boolean;
  /** Percentages by which the boss is weaker. The index is the number of members who have cleared the floor. */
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
