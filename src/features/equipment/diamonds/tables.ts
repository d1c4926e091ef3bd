import type { PropCfg } from '#data/PropUtils';
import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DiamondEquipOutfit: DiamondEquipOutfit[];
    EquipSynthData: EquipSynthData[];
    EquipDecomposeLevelData: EquipDecomposeLevelData[];
  }

  /** Columns for upgrading jewellery: the resulting item, and the cost. */
  interface SynthesisLvData {
    nextItemId?: number;
    costItemId?: number;
    /** Number of items `costItemId` that the next level costs. */
    costNumber?: number;
  }
}

/** Diamond suit. The columns `color` to `num` describe the minimum equipment for the suit. */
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
  /** Tiers. Each one requires `num` slots with fitting equipment and gives the attributes `propId`. */
  items?: { num: number; propId: number }[];
  /** ID of the red jewellery slot. 0 if the suit has none. */
  redSlotId?: number;
  /** ID of the colour jewellery slot. 0 if the suit has none. */
  colorSlotId?: number;
  /** IDs of the minimum equipment for the suit, by slot. */
  showRewardItem?: number[];
}

/** Recipes of one equipment part, by diamond level. */
export interface EquipSynthData {
  id: number;
  /** Quality of the equipment. */
  color: number;
  /** Grade of the equipment. */
  grade: number;
  /** Colour of the diamonds. */
  color1: number;
  /** Equipment part. */
  part: number;
  /** Recipes. `composeEquip` names a recipe by its `level`. It makes one `itemId` from `num` items `material`. */
  items?: { level: number; itemId: number; material: number; num: number }[];
}

/** Level that the player gains by dismantling equipment with diamonds. */
export interface EquipDecomposeLevelData {
  id: number;
  /** Total experience required for this level. */
  exp?: number;
  /** Additional experience required for the next level. */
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
