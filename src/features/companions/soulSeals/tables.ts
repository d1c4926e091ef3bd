import type { TableRules } from '#data/tables';
import type { ComposeNames, ComposeStep } from '../compose/ComposeSlot';

declare module '#data/tables' {
  interface Tables {
    SoulSealData: SoulSealData[];
    SoulSealCpsData: SoulSealCpsData[];
  }
}

/** Price of a level. `num` is the ID of the formula that returns the amount. */
export interface SealCosts {
  money?: { moneyType: number; num?: number }[];
  item?: { id: number; num?: number }[];
}

/**
 * A slot for a soul seal. `s` describes its levels, and `r` its ascension levels. `num` in their prices is the ID of a
 * formula, which returns the amount for the current level.
 */
export interface SoulSealData {
  id: number;
  /**
   * `maxLv` is the highest level. `attId` is the ID of a formula. The formula returns the attributes for the level and
   * the seal's grade.
   */
  s?: SealCosts & { maxLv?: number; attId?: number };
  /**
   * `maxLv`, `attId` and `buff` are IDs of formulas: for the highest level, the attributes, and the buff's level.
   * `buffId` is the ID of the buff.
   */
  r?: SealCosts & { maxLv?: number; attId?: number; buff?: number; buffId?: number };
}

/** A slot with all grades of its seal, and the material that each grade needs. */
export interface SoulSealCpsData extends ComposeNames {
  id: number;
  datas?: ComposeStep[];
}

export const rules: TableRules = {
  refs: {
    SoulSealData: {
      's.money.moneyType': 'MoneyListData',
      's.item.id': 'ItemData',
      'r.money.moneyType': 'MoneyListData',
      'r.item.id': 'ItemData',
      'r.buffId': 'BuffDataNew',
    },
    SoulSealCpsData: { 'datas.finalItem': 'ItemData', 'datas.synthesizingItem': 'ItemData' },
  },
};
