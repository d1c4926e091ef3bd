import type { TableRules } from '#data/tables';
import { type CompanionRow, type FeedingLevel, levelSteps } from '../tables';

// The "Armor…" tables belong to stoics.

declare module '#data/tables' {
  interface Tables {
    ArmorEnchantData: ArmorEnchantData[];
    ArmorEnhancementData: ArmorEnhancementData[];
  }

  interface ArmorGuiseData extends CompanionRow {
    quality?: number;
  }

  /** Each level has its own look. */
  interface ArmorLvData extends FeedingLevel {
    /** Animation of the look. */
    effectRes?: string;
    /** Action of the animation. */
    actionName?: string;
    /** True if the animation is behind the player. */
    effectLayer?: boolean;
    head?: string;
    /** Fraction of the level's experience that reaching it gives until midnight. */
    temporaryExpRate?: number;
    /** Number of unlocked enchantment slots. */
    enchantmentCell?: number;
  }
}

export interface ArmorEnchantData extends FeedingLevel {
  star?: number;
  /** Name of the level's picture. */
  starName?: string;
  /** Not 0 if strengthening is open. */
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
