import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    GuildPersonalBossData: GuildPersonalBossData[];
  }

  interface SystemParamData {
    /** The floors are open in the windows of either. */
    PARTY_PER_BOSS_CYCLE_ID: number;
    PARTY_PER_BOSS_CYCLE_ID_2: number;
  }
}

/** A floor, and who guards it. */
export interface GuildPersonalBossData {
  id: number;
  bossName: string;
  /** The floor that has to be cleared before. */
  preBattleId?: number;
  bossPic?: string;
  firstReward: number;
  passReward: number;
  /** A milestone: its reward is announced from afar. */
  isShow?: boolean;
  /** By how many members have passed it: how much weaker he is. */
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
