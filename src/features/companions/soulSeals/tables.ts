import type { TableRules } from '#data/tables';
import type { ComposeNames, ComposeStep } from '../compose/ComposeSlot';

declare module '#data/tables' {
  interface Tables {
    SoulSealData: SoulSealData[];
    SoulSealCpsData: SoulSealCpsData[];
  }
}

/** Costs of a level. Each `num` is the ID of a formula that returns the amount for this level. */
export interface SealCosts {
  money?: { moneyType: number; num?: number }[];
  item?: { id: number; num?: number }[];
}

/** Slot with its two levels: `s` intensify, `r` raise. */
export interface SoulSealData {
  id: number;
  /** `maxLv` is a plain number. `attId` is a formula of the level and the seal's grade. */
  s?: SealCosts & { maxLv?: number; attId?: number };
  /** Formulas except `buffId`. `maxLv` has no argument; `attId` and `buff`, the buff's level, depend on the level. */
  r?: SealCosts & { maxLv?: number; attId?: number; buff?: number; buffId?: number };
}

/** Slot with its grades, and the material of each seal. */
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
