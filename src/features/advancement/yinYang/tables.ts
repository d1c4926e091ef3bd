import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    YinYangData: YinYangData[];
  }
}

/** One of the forces that are kept in balance. */
export interface YinYangData {
  id: number;
  name?: string;
  datas?: YinYangLevel[];
}

export interface YinYangLevel {
  lv?: number;
  /** What the level gives: a row of EquipRandomAttData. */
  attId?: number;
  /** What it takes to leave it: two kinds of items. */
  cost?: { item?: YinYangCost[] };
}

export interface YinYangCost {
  id?: number;
  num?: number;
  itemMarketId?: number;
}

export const rules: TableRules = {
  refs: {
    YinYangData: { 'datas.attId': 'EquipRandomAttData', 'datas.cost.item.id': 'ItemData' },
  },
};
