import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    YinYangData: YinYangData[];
  }
}

export interface YinYangData {
  id: number;
  name?: string;
  datas?: YinYangLevel[];
}

export interface YinYangLevel {
  lv?: number;
  /** ID of the `EquipRandomAttData` row with the attributes of the level. */
  attId?: number;
  /** Cost of the next level, in two kinds of items. */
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
