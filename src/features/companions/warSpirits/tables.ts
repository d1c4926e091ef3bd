import { plainWays, type TableRules } from '#data/tables';

declare module '#data/tables' {
  interface WarSpirit {
    name?: string;
    quality?: number;
    descTitle?: string;
    descContent?: string;
    /** Its large moving figure. */
    dragonBones?: string;
    buffId?: number[];
    /** Its exteriors. */
    fashionId?: number[];
    /** So many wake it. */
    activeItem?: number;
    costNum?: number;
    /** A formula of the level of the soul seals' suit. */
    maxLv?: number;
    /** That suit must have this level before it fights. */
    needSuitLv?: number;
    /** All of them rise by those of the first. */
    datas?: WarSpiritLevel[];
  }
}

export interface WarSpiritLevel {
  level: number;
  /** What the next level takes. */
  costItem?: number;
  costNum?: number;
  attId?: number;
  /** By their places. */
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
