import { plainWays, type TableRules } from '#data/tables';
import type { ComposeNames, ComposeStep } from '../compose/ComposeSlot';

// The "Soul…" tables belong to spirits. Those of peris begin with "Spirit…".

declare module '#data/tables' {
  interface Tables {
    SoulStrengthenData: SoulStrengthenData[];
    SoulInjectionData: SoulInjectionData[];
    SoulSynthesizingData: SoulSynthesizingData[];
  }

  interface SoulTreasureData {
    name?: string;
    quality?: number;
    /** Number of worn pieces that hatch the spirit. */
    wearNum?: number;
    /** Animation of the spirit. */
    dragonBones?: string;
    /** Effect that is shown until the spirit hatches. */
    deformatRes?: string;
    /** IDs of the exteriors. */
    fashionId?: number[];
    /** Strengthening level that all slots need for each skill level. */
    datas?: { skillLv: number; actConditions?: number }[];
  }
}

/** One level of a slot. */
export interface SlotStep {
  level?: number;
  costNum?: number;
  attId?: number;
}

export interface SoulStrengthenData {
  id: number;
  name?: string;
  /** Item that the tip of the empty slot describes. */
  emptyEquipId?: number;
  strengthenItem?: number;
  datas?: SlotStep[];
}

export interface SoulInjectionData {
  id: number;
  name?: string;
  injectionItem?: number;
  /** Effect of the skill's preview. */
  skillRes?: string;
  /** `skill` is the position of the skill that the soul raises, from 1. */
  datas?: (SlotStep & { skill?: number; skilllv?: number })[];
}

/** Slot with its grades: material and attributes of each piece. */
export interface SoulSynthesizingData extends ComposeNames {
  id: number;
  datas?: SpiritGrade[];
}

export interface SpiritGrade extends ComposeStep {
  attId?: number;
  specialAttId?: number;
  /** Drop group that is given once. */
  reward?: number;
  buffId?: number;
  buffLevel?: number;
  /** Fraction by which the piece raises the idle experience. */
  expRate?: number;
}

export const rules: TableRules = {
  refs: {
    SoulTreasureData: { fashionId: 'ExteriorData' },
    SoulStrengthenData: {
      emptyEquipId: 'ItemData',
      strengthenItem: 'ItemData',
      'datas.attId': 'EquipRandomAttData',
    },
    SoulInjectionData: { injectionItem: 'ItemData', 'datas.attId': 'EquipRandomAttData' },
    SoulSynthesizingData: {
      'datas.finalItem': 'ItemData',
      'datas.synthesizingItem': 'ItemData',
      'datas.attId': 'EquipRandomAttData',
      'datas.specialAttId': 'EquipRandomAttData',
      'datas.reward': 'DropGroupData',
      'datas.buffId': 'BuffDataNew',
    },
  },
  growth: { SoulStrengthenData: plainWays, SoulInjectionData: plainWays },
};
