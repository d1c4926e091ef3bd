import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    EquipStarData: EquipStarData[];
    GemData: GemData[];
  }

  /** What so many pieces of the suit give together: rows of EquipRandomAttData. */
  interface EquipSuitData extends Partial<Record<`parts${PieceCount}`, number>> {}
}

export type PieceCount = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8;

/** How a slot gains stars; its id is the slot's. */
export interface EquipStarData {
  id: number;
  /** What equipment of these levels counts for when it is used up. */
  equipLv?: number[];
  decomposeNum?: number[];
  /** By star level, from 0. */
  data?: EquipStarStep[];
}

export interface EquipStarStep {
  star?: number;
  /** What it takes to reach the next star. */
  exp?: number;
  /** What the star gives: a row of EquipRandomAttData. */
  addAttId?: number;
  /** What each push costs, and how far it leads. */
  costItem?: number;
  singleUse?: number;
  upgradeExp?: number;
  /** What the experience gives, once for each `base` of it. */
  baseAttId?: number;
  base?: number;
}

/** A slot's jewels: the level at which each of their attributes wakes, in their order. */
export interface GemData {
  id: number;
  propActiveLv?: number[];
}

export const rules: TableRules = {
  refs: {
    EquipSuitData: {
      parts1: 'EquipRandomAttData',
      parts2: 'EquipRandomAttData',
      parts3: 'EquipRandomAttData',
      parts4: 'EquipRandomAttData',
      parts5: 'EquipRandomAttData',
      parts6: 'EquipRandomAttData',
      parts7: 'EquipRandomAttData',
      parts8: 'EquipRandomAttData',
    },
    EquipStarData: {
      'data.addAttId': 'EquipRandomAttData',
      'data.baseAttId': 'EquipRandomAttData',
      'data.costItem': 'ItemData',
    },
  },
  words: { equip_slot_chinese_name: 16 },
  growth: {
    EquipStarData: rows =>
      rows.map(({ data = [] }) =>
        data.map(({ addAttId, baseAttId, base = 1, exp = 0 }) => ({
          gives: [addAttId],
          within: [baseAttId, exp / base],
        })),
      ),
  },
};
