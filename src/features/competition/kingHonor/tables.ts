import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    GloryKingsData: GloryKingsRow[];
  }

  interface SystemParamData {
    /** Cycle in which line-ups can be changed and opponents are found. */
    KING_HONOR_CYCLE_ID: number;
    /** Rewards for battles, by step from 1. */
    KING_HONOR_TIMES_AWARD: Readonly<Record<number, { times: number; dropId: number }>>;
  }
}

/** Period, with the companions that all players may use in it. */
export interface GloryKingsRow {
  id: number;
  name?: string;
  cycleId: number;
  freeSoliderId?: number[];
  freeWarSpiritId?: number[];
  freePetId?: number[];
  freeSpiritId?: number[];
  freeArmorGuiseId?: number[];
  /** Highest level of the free stoics. */
  freeArmorLv?: number;
}

export const rules: TableRules = {
  refs: {
    GloryKingsData: {
      cycleId: 'CycleData',
      freeSoliderId: 'SoldierData',
      freeWarSpiritId: 'WarSpirit',
      freePetId: 'PetData',
      freeSpiritId: 'SpiritData',
      freeArmorGuiseId: 'ArmorGuiseData',
    },
  },
};
