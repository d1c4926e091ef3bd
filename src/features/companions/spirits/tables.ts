import { plainWays, type TableRules } from '#data/tables';
import type { ComposeNames, ComposeStep } from '../compose/ComposeSlot';

// Spirits are in SoulTreasureData and the tables beside it. What is called SpiritData holds peris.

declare module '#data/tables' {
  interface Tables {
    SoulStrengthenData: SoulStrengthenData[];
    SoulInjectionData: SoulInjectionData[];
    SoulSynthesizingData: SoulSynthesizingData[];
  }

  interface SoulTreasureData {
    name?: string;
    quality?: number;
    /** So many pieces hatch it. */
    wearNum?: number;
    /** Its large figure, and the effect that stands for it before it hatches. */
    dragonBones?: string;
    deformatRes?: string;
    /** Its exteriors. */
    fashionId?: number[];
    /** For each level of its skill, how far all slots must be strengthened. */
    datas?: { skillLv: number; actConditions?: number }[];
  }
}

/** A level of a slot, in order. */
export interface SlotStep {
  level?: number;
  costNum?: number;
  attId?: number;
}

export interface SoulStrengthenData {
  id: number;
  name?: string;
  /** Stands in the empty slot. */
  emptyEquipId?: number;
  strengthenItem?: number;
  datas?: SlotStep[];
}

export interface SoulInjectionData {
  id: number;
  name?: string;
  injectionItem?: number;
  /** An effect that shows the skill. */
  skillRes?: string;
  /** `skill` is the place among the spirit's skills of the one that the soul drives. */
  datas?: (SlotStep & { skill?: number; skilllv?: number })[];
}

/** A slot, and what its piece of each grade is made of and gives. */
export interface SoulSynthesizingData extends ComposeNames {
  id: number;
  datas?: SpiritGrade[];
}

export interface SpiritGrade extends ComposeStep {
  attId?: number;
  specialAttId?: number;
  /** Given once. */
  reward?: number;
  buffId?: number;
  buffLevel?: number;
  /** A share added to the experience that comes by itself. */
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
