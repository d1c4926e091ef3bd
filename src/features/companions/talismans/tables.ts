import type { TableRules } from '#data/tables';
import { levelSteps } from '../tables';

declare module '#data/tables' {
  interface Tables {
    MagicWeaponLvData: MagicWeaponLvData[];
    MagicWeaponSoulData: MagicWeaponSoulData[];
  }
}

/** Cost of an upgrade step. `itemMarketId` is the ID of the market entry that sells the item `consumeItem`. */
interface StepCost {
  consumeItem?: number;
  consumeNumber?: number;
  itemMarketId?: number;
}

/** A level of a talisman slot. `id` is the number of the level. */
export interface MagicWeaponLvData extends StepCost {
  id: number;
  name?: string;
  /** Fraction by which the level raises the talisman's attributes: 0.35 is 35 percent. */
  attRate?: number;
  /** Level that the buff `useBuff` of the worn talisman has at this level. */
  buffLv?: number;
}

/** A soul level of a talisman slot. `id` is the number of the level. */
export interface MagicWeaponSoulData extends StepCost {
  id: number;
  /** Level that the slot needs for the next soul level. */
  baseLv?: number;
  attId?: number;
  /** ID of the attributes that the player gets for every `base` points of experience. */
  baseAttId?: number;
  base?: number;
  /** Experience required for the next soul level. */
  exp?: number;
}

export const rules: TableRules = {
  refs: {
    MagicWeaponLvData: { consumeItem: 'ItemData', itemMarketId: 'MarketData' },
    MagicWeaponSoulData: {
      consumeItem: 'ItemData',
      itemMarketId: 'MarketData',
      attId: 'EquipRandomAttData',
      baseAttId: 'EquipRandomAttData',
    },
  },
  growth: {
    MagicWeaponSoulData: rows => [levelSteps(rows.map(row => ({ ...row, addAttId: row.attId })))],
  },
};
