import type { PropCfg } from '#data/PropUtils';
import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DiamondEquipOutfit: DiamondEquipOutfit[];
    EquipSynthData: EquipSynthData[];
    EquipDecomposeLevelData: EquipDecomposeLevelData[];
  }

  /** Result of an upgrade of jewellery, and its cost. */
  interface SynthesisLvData {
    nextItemId?: number;
    costItemId?: number;
    costNumber?: number;
  }
}

/** Diamond suit with its minimum equipment. */
export interface DiamondEquipOutfit {
  id: number;
  name?: string;
  /** Minimum quality of the equipment. */
  color: number;
  /** Minimum grade of the equipment. */
  grade: number;
  /** Minimum colour of the diamonds. */
  color1?: number;
  /** Minimum level of the diamonds. */
  num?: number;
  /** Tiers: required number of matching slots, and attributes as a row of `EquipRandomAttData`. */
  items?: { num: number; propId: number }[];
  /** IDs of its jewellery slots. 0 for none. */
  redSlotId?: number;
  colorSlotId?: number;
  /** Minimum equipment by slot. */
  showRewardItem?: number[];
}

/** Recipes of one equipment part, by diamond level. */
export interface EquipSynthData {
  id: number;
  color: number;
  grade: number;
  color1: number;
  part: number;
  items?: { level: number; itemId: number; material: number; num: number }[];
}

/** Resolve level with its attributes. */
export interface EquipDecomposeLevelData {
  id: number;
  /** Total experience required for this level. */
  exp?: number;
  /** Experience from this level to the next one. */
  upexp?: number;
  items?: PropCfg[];
}

export const rules: TableRules = {
  refs: {
    DiamondEquipOutfit: { 'items.propId': 'EquipRandomAttData', showRewardItem: 'ItemData' },
    EquipSynthData: { 'items.itemId': 'ItemData', 'items.material': 'ItemData' },
    EquipDecomposeLevelData: { 'items.property': 'AttData.name' },
    SynthesisLvData: { nextItemId: 'ItemData', costItemId: 'ItemData' },
  },
  ends: { SynthesisLvData: ['nextItemId'] },
};
