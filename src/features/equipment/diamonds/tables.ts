import type { PropCfg } from '#data/PropUtils';
import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DiamondEquipOutfit: DiamondEquipOutfit[];
    EquipSynthData: EquipSynthData[];
    EquipDecomposeLevelData: EquipDecomposeLevelData[];
  }

  /** What a jewel becomes, and what that takes. */
  interface SynthesisLvData {
    nextItemId?: number;
    costItemId?: number;
    costNumber?: number;
  }
}

/** A suit of diamonds: what each slot must at least wear for it. */
export interface DiamondEquipOutfit {
  id: number;
  name?: string;
  /** Quality and grade of its equipment, and colour and level of its diamonds. */
  color: number;
  grade: number;
  color1?: number;
  num?: number;
  /** What so many fitting slots give: a row of EquipRandomAttData. */
  items?: { num: number; propId: number }[];
  /** Its slots for jewellery. */
  redSlotId?: number;
  colorSlotId?: number;
  /** By slot. */
  showRewardItem?: number[];
}

/** How equipment with diamonds is made for one part, by the level of the diamond. */
export interface EquipSynthData {
  id: number;
  color: number;
  grade: number;
  color1: number;
  part: number;
  items?: { level: number; itemId: number; material: number; num: number }[];
}

/** A level that one reaches by breaking up equipment. */
export interface EquipDecomposeLevelData {
  id: number;
  /** All experience that it takes, and how much of it from here to the next. */
  exp?: number;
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
