import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    Reincarnate: Reincarnate[];
    ReincarnateEquipAttData: ReincarnateEquipAttData[];
  }

  interface SystemParamData {
    REINC_BUY_CULTIVATE_COST: { moneyType: number; moneyNum: number };
    REINC_CLEAR_COST: { itemId: number; itemNum: number; marketId?: number };
    /** By the number of locked attributes. */
    REINC_LOCK_COST: Record<number, { moneyType: number; num: number }>;
    /** Rows of ResSourceData. */
    REBIRTH_EQUIP_GET_WAY_LIST: number[];
  }
}

/** A grade of rebirth, by its number. */
export interface Reincarnate {
  id: number;
  /** What it takes to leave it. */
  needLevel?: number;
  exp?: number;
  /** As far as players of the grade rise. */
  maxLevel?: number;
  attId?: number;
  /** What one exchange takes and gives. */
  useExp?: number;
  getVal?: number;
  /** The reward for reaching it. */
  dropId?: number;
}

/** An attribute that is drawn for the slots, in steps from 1. */
export interface ReincarnateEquipAttData {
  id: number;
  attName: string;
  data?: { value: number }[];
}

export const rules: TableRules = {
  refs: {
    Reincarnate: { attId: 'EquipRandomAttData', dropId: 'DropGroupData' },
    ReincarnateEquipAttData: { attName: 'AttData.name' },
    SystemParamData: { REBIRTH_EQUIP_GET_WAY_LIST: 'ResSourceData' },
  },
};
