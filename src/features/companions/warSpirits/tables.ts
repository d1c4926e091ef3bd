import { plainWays, type TableRules } from '#data/tables';

declare module '#data/tables' {
  interface WarSpirit {
    name?: string;
    quality?: number;
    descTitle?: string;
    descContent?: string;
    /** Animation. */
    dragonBones?: string;
    buffId?: number[];
    /** IDs of the exteriors. */
    fashionId?: number[];
    /** Item that activates the war spirit. */
    activeItem?: number;
    /** Number of items required for the activation. */
    costNum?: number;
    /** Formula of the soul seals' suit level: highest level. */
    maxLv?: number;
    /** Suit level of the soul seals that unlocks the war spirit; 0 for none. */
    needSuitLv?: number;
    /** Levels. Only those of war spirit 1 are used. */
    datas?: WarSpiritLevel[];
  }
}

export interface WarSpiritLevel {
  level: number;
  /** Cost of the next level. */
  costItem?: number;
  costNum?: number;
  attId?: number;
  /** Level of each skill, in order. */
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
  growth: { WarSpirit: plainWays },
};
