import type { TableRules } from '#data/tables';
import { type CompanionRow, type FeedingLevel, levelSteps } from '../tables';

// All "Armor…" tables are those of stoics, whom players know as spirits of their armour.

declare module '#data/tables' {
  interface Tables {
    ArmorEnchantData: ArmorEnchantData[];
    ArmorEnhancementData: ArmorEnhancementData[];
  }

  interface ArmorGuiseData extends CompanionRow {
    quality?: number;
  }

  /** Each level has a look of its own. */
  interface ArmorLvData extends FeedingLevel {
    /** The folder of its figure, its action there, and whether it stands behind its bearer. */
    effectRes?: string;
    actionName?: string;
    effectLayer?: boolean;
    head?: string;
    /** The share of its experience that reaching the level gives for a day. */
    temporaryExpRate?: number;
    /** So many slots for enchantments are open. */
    enchantmentCell?: number;
  }
}

export interface ArmorEnchantData extends FeedingLevel {
  star?: number;
  /** Names the picture of the level. */
  starName?: string;
  /** Not 0: the armour can be strengthened. */
  openFunc?: number;
}

export interface ArmorEnhancementData extends Omit<FeedingLevel, 'addExp' | 'addAttId'> {
  name?: string;
  upgradeExp?: number;
  upgradeAttId?: number;
}

export const rules: TableRules = {
  refs: {
    ArmorGuiseData: { activationItem: 'ItemData' },
    ArmorLvData: {
      consumeItem: 'ItemData',
      moneyType: 'MoneyListData',
      addAttId: 'EquipRandomAttData',
      baseAttId: 'EquipRandomAttData',
    },
    ArmorEnchantData: { consumeItem: 'ItemData' },
    ArmorEnhancementData: {
      consumeItem: 'ItemData',
      upgradeAttId: 'EquipRandomAttData',
      baseAttId: 'EquipRandomAttData',
    },
  },
  growth: {
    ArmorLvData: rows => [levelSteps(rows)],
    ArmorEnhancementData: rows => [levelSteps(rows.map(row => ({ ...row, addAttId: row.upgradeAttId })))],
  },
};
