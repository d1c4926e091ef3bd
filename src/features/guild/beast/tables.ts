import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    GuildBoss: GuildBoss[];
  }

  interface SystemParamData {
    /** Number of free fights per day, and maximum of `partyBossCount`. */
    PARTY_BOSS_USER_CHALLEGE_NUM: number;
    /** Price of an additional challenge. The key is the number of the purchase on this day, from 1. */
    PARTY_BOSS_BUY_COUNT: Record<number, { type: number; number: number }>;
  }
}

export interface GuildBoss {
  id: number;
  bossName: string;
  /** Hero whose figure represents the beast. */
  heroRes: number;
  /** Tiers of the guild's total damage. */
  datas: DamageTier[];
  /** Row with the rewards for the ranking of the fighters. */
  rankAward: number;
  /** Schedule during which the beast can be fought. */
  cycleId: number;
  /** The fight shows the remaining time if this value isn't 0. */
  timeLimit?: number;
}

export interface DamageTier {
  /** Damage of the whole guild that the tier requires. */
  normDamage: number;
  /** ID of the drop group that each fighter gets. */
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
