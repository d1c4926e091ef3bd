import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    GloryKingsData: GloryKingsRow[];
  }

  interface SystemParamData {
    /** ID of the `CycleData` row with the times when players can change line-ups and search for opponents. */
    KING_HONOR_CYCLE_ID: number;
    /** Rewards for the number of battles. The key is the number of the reward, from 1. */
    KING_HONOR_TIMES_AWARD: Readonly<Record<number, { times: number; dropId: number }>>;
  }
}

/** Period of king honor, with the companions that all players can use during the period. */
export interface GloryKingsRow {
  id: number;
  name?: string;
  cycleId: number;
  freeSoliderId?: number[];
  freeWarSpiritId?: number[];
  freePetId?: number[];
  freeSpiritId?: number[];
  freeArmorGuiseId?: number[];
  /** Highest level at which a free stoic can be used. */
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
