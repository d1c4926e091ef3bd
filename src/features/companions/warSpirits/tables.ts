import { plainGrowth, type TableRules } from '#data/tables';

declare module '#data/tables' {
  interface WarSpirit {
    name?: string;
    quality?: number;
    descTitle?: string;
    descContent?: string;
    /** Name of the war spirit's animation. */
    dragonBones?: string;
    buffId?: number[];
    /** IDs of the exteriors. */
    fashionId?: number[];
    /** ID of the item that activates the war spirit. */
    activeItem?: number;
    /** Number of items `activeItem` that the activation costs. */
    costNum?: number;
    /** ID of the formula for the highest level. Its argument is the level of the soul seals' suit. */
    maxLv?: number;
    /** Level of the soul seals' suit that unlocks the war spirit; 0 if it needs none. */
    needSuitLv?: number;
    /** Levels. Only those of the war spirit with ID 1 are used. */
    datas?: WarSpiritLevel[];
  }
}

export interface WarSpiritLevel {
  level: number;
  /** ID of the item that the next level costs. */
  costItem?: number;
  costNum?: number;
  attId?: number;
  /** Level of each skill, in the order of the skills. */
  skillLv?: number[];
  buffLv?: number[];
}

export const rules: TableRules = {
  refs: {
    WarSpirit: {
      buffId: 'BuffDataNew',
      fashionId: 'ExteriorData',
      activeItem: 'ItemData',
      'datas.costItem': 'ItemData',
      'datas.attId': 'EquipRandomAttData',
    },
  },
  growth: { WarSpirit: plainGrowth },
};
