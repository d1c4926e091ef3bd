import type { TableRules } from '#data/tables';
import { levelSteps } from '../tables';

declare module '#data/tables' {
  interface Tables {
    MagicWeaponLvData: MagicWeaponLvData[];
    MagicWeaponSoulData: MagicWeaponSoulData[];
  }
}

/** Cost of one step, and the market entry that sells its item. */
interface StepCost {
  consumeItem?: number;
  consumeNumber?: number;
  itemMarketId?: number;
}

/** One level of a slot. `id` is its number. */
export interface MagicWeaponLvData extends StepCost {
  id: number;
  name?: string;
  /** Fraction that the level adds to the talisman's attributes: 0.35 is 35 percent. */
  attRate?: number;
  buffLv?: number;
}

/** One soul level. `id` is its number. */
export interface MagicWeaponSoulData extends StepCost {
  id: number;
  /** Slot level that the soul needs to rise further. */
  baseLv?: number;
  attId?: number;
  /** Attributes of the experience, in full at `base` experience. */
  baseAttId?: number;
  base?: number;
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
