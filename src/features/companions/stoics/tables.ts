import type { TableRules } from '#data/tables';
import { type CompanionRow, type FeedingLevel, levelSteps } from '../tables';

// Tables of the stoics. Their names begin with "Armor".

declare module '#data/tables' {
  interface Tables {
    ArmorEnchantData: ArmorEnchantData[];
    ArmorEnhancementData: ArmorEnhancementData[];
  }

  interface ArmorGuiseData extends CompanionRow {
    quality?: number;
  }

  /** A level of a stoic. Each level has its own look. */
  interface ArmorLvData extends FeedingLevel {
    /** Name of the animation for this look. */
    effectRes?: string;
    /** Name of the action in the animation. */
    actionName?: string;
    /** Whether the stoic is drawn behind the player. */
    effectLayer?: boolean;
    /** Picture of the stoic's head. */
    head?: string;
    /**
     * Temporary experience that the player gets with this level, as a fraction of the experience that the level
     * requires.
     */
    temporaryExpRate?: number;
    /** Number of enchantment slots that this level has unlocked. */
    enchantmentCell?: number;
  }
}

export interface ArmorEnchantData extends FeedingLevel {
  /** Number of stars that the enchant level shows. */
  star?: number;
  /** Name of the image for this enchant level. */
  starName?: string;
  /** Whether strengthening is unlocked at this enchant level. 0 means no. */
  openFunc?: number;
}

export interface ArmorEnhancementData extends Omit<FeedingLevel, 'addExp' | 'addAttId'> {
  name?: string;
  /** Experience that one strengthening gives. */
  upgradeExp?: number;
  /** ID of the level's attributes in `EquipRandomAttData`. */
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
