import { plainGrowth, type TableRules } from '#data/tables';

declare module '#data/tables' {
  interface WarSpirit {
    name?: string;
    quality?: number;
    descTitle?: string;
    descContent?: string;
    /** Name of the war spirit's animation. */
    dragonBones?: string;
    /** Buffs that the avatar has while the war spirit is selected. */
    buffId?: number[];
    /** IDs of the exteriors. Only the war spirit with ID 1 can have any. */
    fashionId?: number[];
    /** ID of the item that activates the war spirit. */
    activeItem?: number;
    /** Number of items `activeItem` that the activation costs. */
    costNum?: number;
    /** ID of the formula for the highest level. Its argument is the level of the soul seals' suit (`type` 18). */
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
  /**
   * Levels of the skills in `skillList` of the war spirit's hero, beginning with its second skill. The first one is the
   * normal attack.
   */
  skillLv?: number[];
  /** Level of each buff in `buffId`. */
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
