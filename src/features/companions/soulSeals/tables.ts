import type { TableRules } from '#data/tables';
import type { ComposeNames, ComposeStep } from '../compose/ComposeSlot';

declare module '#data/tables' {
  interface Tables {
    SoulSealData: SoulSealData[];
    SoulSealCpsData: SoulSealCpsData[];
  }
}

/** Numbers that change with the level are formulas of it. */
export interface SealCosts {
  money?: { moneyType: number; num?: number }[];
  item?: { id: number; num?: number }[];
}

/** A slot, and both ways in which it rises. */
export interface SoulSealData {
  id: number;
  /** `maxLv` is a plain number; `attId` a formula of the level, and of the grade of the seal. */
  s?: SealCosts & { maxLv?: number; attId?: number };
  /** All formulas but `buffId`: `maxLv` of nothing, `attId` and the level of its buff of the level. */
  r?: SealCosts & { maxLv?: number; attId?: number; buff?: number; buffId?: number };
}

/** A slot, and what its seal of each grade is made of. */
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
