import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    Reincarnate: Reincarnate[];
    ReincarnateEquipAttData: ReincarnateEquipAttData[];
  }

  interface SystemParamData {
    /** Price of a further exchange of experience for cultivation points. */
    REINC_BUY_CULTIVATE_COST: { moneyType: number; moneyNum: number };
    /** Price of a reroll. */
    REINC_CLEAR_COST: { itemId: number; itemNum: number; marketId?: number };
    /** Additional price of a reroll, by the number of locked attributes. */
    REINC_LOCK_COST: Record<number, { moneyType: number; num: number }>;
    /** IDs of `ResSourceData` rows, which tell where to get rebirth equipment. */
    REBIRTH_EQUIP_GET_WAY_LIST: number[];
  }
}

/** Rebirth grade. The first row has the ID 0. */
export interface Reincarnate {
  id: number;
  /** Player level required for the next grade. */
  needLevel?: number;
  /** Cultivation required for the next grade. Players get cultivation in exchange for experience. */
  exp?: number;
  /** Highest player level at this grade. */
  maxLevel?: number;
  attId?: number;
  /** Experience that one exchange costs. */
  useExp?: number;
  /** Cultivation that one exchange gives. */
  getVal?: number;
  /** Drop group that the player receives on reaching this grade. */
  dropId?: number;
}

/** Attribute that a slot can receive in a reroll, with its value at each level. */
export interface ReincarnateEquipAttData {
  id: number;
  attName: string;
  /** Values of the attribute. The first one has the index 1 in `RebirthAtt`. */
  data?: { value: number }[];
}

export const rules: TableRules = {
  refs: {
    Reincarnate: { attId: 'EquipRandomAttData', dropId: 'DropGroupData' },
    ReincarnateEquipAttData: { attName: 'AttData.name' },
    SystemParamData: { REBIRTH_EQUIP_GET_WAY_LIST: 'ResSourceData' },
  },
};
