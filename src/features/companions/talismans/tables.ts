import type { TableRules } from '#data/tables';
import { levelSteps } from '../tables';

declare module '#data/tables' {
  interface Tables {
    MagicWeaponLvData: MagicWeaponLvData[];
    MagicWeaponSoulData: MagicWeaponSoulData[];
  }
}

/** What one step costs, and the offer of the market that sells it. */
interface StepCost {
  consumeItem?: number;
  consumeNumber?: number;
  itemMarketId?: number;
}

/** A level of a slot, by its id. */
export interface MagicWeaponLvData extends StepCost {
  id: number;
  name?: string;
  /** The worn talisman gives so much more: 0.35 is 35 percent. */
  attRate?: number;
  buffLv?: number;
}

/** A level of a slot's soul, by its id. */
export interface MagicWeaponSoulData extends StepCost {
  id: number;
  /** The slot's own level comes first. */
  baseLv?: number;
  attId?: number;
  /** What grows with the experience; in full when that reaches `base`. */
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
