import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TopEquipUpgradeData: TopEquipUpgradeData[];
    TopEquipAttData: TopEquipAttData[];
  }

  interface SystemParamData {
    /**
     * Value of an attribute, as a fraction of its maximum. `initMult`: fraction for a new attribute,
     * `addMult`: fraction that each refinement adds.
     */
    GOD_EQUIP_CLEAR: { initMult?: number; addMult?: number };
    /** IDs of `ResSourceData` rows, which tell where to get god equipment. */
    GOD_EQUIP_GET_WAY_LIST: number[];
  }
}

/** Grade of a god equipment slot. */
export interface TopEquipUpgradeData {
  id: number;
  attId?: number;
  /** Probability that an upgrade to the next grade succeeds. */
  successRate?: number;
  /** Increase of `successRate` after each failed upgrade. */
  addRate?: number;
  /** IDs of the equipment that an upgrade can consume. */
  itemList?: number[];
  /** Number of pieces that an upgrade to the next grade consumes. */
  number?: number;
  /** ID of the drop group that the player gets after a failed upgrade. */
  dropId?: number;
  /** ID of the item that refining an attribute costs. */
  consumeItem?: number;
  /** Number of items `consumeItem` that refining costs. */
  consumeNumber?: number;
  itemMarketId?: number;
  /** ID of the item that rerolling the attributes costs. */
  typeRefreshItemId?: number;
  /** Number of items `typeRefreshItemId` that a reroll costs. */
  typeRefreshItemNum?: number;
  /** Number of attributes that a slot gains with this grade. */
  randomAttNumber?: number;
}

/** Attributes that a slot can have. `id` is `equipLv` of the worn equipment. */
export interface TopEquipAttData {
  id: number;
  /**
   * Possible attributes, with their highest value. Other records name an attribute by its position in this list, from
   * 1.
   */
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
