import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    EquipStarData: EquipStarData[];
    GemData: GemData[];
  }

  /**
   * Columns `parts1` to `parts8`: ID of the `EquipRandomAttData` row with the bonus for 1 to 8 worn items of
   * the suit. The bonuses for all numbers up to that of the worn items add up.
   */
  interface EquipSuitData extends Partial<Record<`parts${PieceCount}`, number>> {}
}

export type PieceCount = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8;

/** Star levels of an equipment slot. `id` is the ID of the slot. */
export interface EquipStarData {
  id: number;
  /** Levels of the equipment that an upgrade can consume. */
  equipLv?: number[];
  /** Number of upgrade items that one consumed piece of equipment replaces, for each level in `equipLv`. */
  decomposeNum?: number[];
  /** Star levels. The index is the number of stars. */
  data?: EquipStarStep[];
}

export interface EquipStarStep {
  /** Number of stars. */
  star?: number;
  /** Experience required for the next star. */
  exp?: number;
  /** ID of the `EquipRandomAttData` row with the attributes of the star level. */
  addAttId?: number;
  /** ID of the item that an upgrade step costs. */
  costItem?: number;
  /** Number of items that one upgrade step costs. */
  singleUse?: number;
  /** Experience that one upgrade step adds. */
  upgradeExp?: number;
  /** ID of the `EquipRandomAttData` row with the attributes for each `base` points of experience. */
  baseAttId?: number;
  base?: number;
}

/** Cameo gem of an equipment slot. */
export interface GemData {
  id: number;
  /** Level of the gem that activates each attribute. */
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
