import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    GuildBoss: GuildBoss[];
  }

  interface SystemParamData {
    PARTY_BOSS_USER_CHALLEGE_NUM: number;
    /** Prices of further challenges, by how many were bought before, from 1. */
    PARTY_BOSS_BUY_COUNT: Record<number, { type: number; number: number }>;
  }
}

export interface GuildBoss {
  id: number;
  bossName: string;
  heroRes: number;
  /** What all of a guild's damage comes to, and what that brings. */
  datas: DamageTier[];
  rankAward: number;
  cycleId: number;
  /** Its room shows how much time is left. */
  timeLimit?: number;
}

export interface DamageTier {
  normDamage: number;
  normAward: number;
  level: number | string;
  name: string;
}

export const rules: TableRules = {
  refs: {
    GuildBoss: {
      heroRes: 'HeroData',
      rankAward: 'RankAwardData',
      cycleId: 'CycleData',
      'datas.normAward': 'DropGroupData',
    },
  },
};
