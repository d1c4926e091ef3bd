import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TopEquipUpgradeData: TopEquipUpgradeData[];
    TopEquipAttData: TopEquipAttData[];
  }

  interface SystemParamData {
    /** The share of its maximum that an attribute has at first, and what each refinement adds. */
    GOD_EQUIP_CLEAR: { initMult?: number; addMult?: number };
    /** Rows of ResSourceData. */
    GOD_EQUIP_GET_WAY_LIST: number[];
  }
}

/** A grade of a slot for god equipment, by its number. */
export interface TopEquipUpgradeData {
  id: number;
  attId?: number;
  /** The chance to leave it, and what each failure adds. */
  successRate?: number;
  addRate?: number;
  /** So many pieces of these are offered for a try. */
  itemList?: number[];
  number?: number;
  /** What remains of them after a failure. */
  dropId?: number;
  /** The price of one refinement. */
  consumeItem?: number;
  consumeNumber?: number;
  itemMarketId?: number;
  /** The price of drawing other attributes. */
  typeRefreshItemId?: number;
  typeRefreshItemNum?: number;
  /** So many attributes are drawn for a slot that reaches it. */
  randomAttNumber?: number;
}

/** The attributes that may be drawn for pieces of a level, by that level. */
export interface TopEquipAttData {
  id: number;
  data?: { attName: string; maxValue: number }[];
}

export const rules: TableRules = {
  refs: {
    TopEquipUpgradeData: {
      attId: 'EquipRandomAttData',
      itemList: 'ItemData',
      dropId: 'DropGroupData',
      consumeItem: 'ItemData',
      typeRefreshItemId: 'ItemData',
    },
    TopEquipAttData: { 'data.attName': 'AttData.name' },
    SystemParamData: { GOD_EQUIP_GET_WAY_LIST: 'ResSourceData' },
  },
};
