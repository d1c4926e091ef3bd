import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    GloryKingsData: GloryKingsRow[];
  }

  interface SystemParamData {
    /** When line-ups may be changed, and matches found. */
    KING_HONOR_CYCLE_ID: number;
    /** What battles bring, by steps that count from 1. */
    KING_HONOR_TIMES_AWARD: Readonly<Record<number, { times: number; dropId: number }>>;
  }
}

/** A period, and the companions that everybody may use in it. */
export interface GloryKingsRow {
  id: number;
  name?: string;
  cycleId: number;
  freeSoliderId?: number[];
  freeWarSpiritId?: number[];
  freePetId?: number[];
  freeSpiritId?: number[];
  freeArmorGuiseId?: number[];
  /** The highest look of the free stoics. */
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
