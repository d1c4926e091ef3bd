import { plainGrowth, type TableRules } from '#data/tables';
import type { ComposeNames, ComposeStep } from '../compose/ComposeSlot';

// Tables of the spirits. Their names begin with "Soul", while the tables of the peris begin with "Spirit".

declare module '#data/tables' {
  interface Tables {
    SoulStrengthenData: SoulStrengthenData[];
    SoulInjectionData: SoulInjectionData[];
    SoulSynthesizingData: SoulSynthesizingData[];
  }

  interface SoulTreasureData {
    name?: string;
    quality?: number;
    /** Number of slots with equipment that the spirit needs to hatch. */
    wearNum?: number;
    /** Name of the spirit's animation. */
    dragonBones?: string;
    /** Name of the effect that is shown before the spirit has hatched. */
    deformatRes?: string;
    /** IDs of the exteriors. */
    fashionId?: number[];
    /** Skill levels. `actConditions` is the strengthening level that all slots need. */
    datas?: { skillLv: number; actConditions?: number }[];
  }
}

/** A strengthening level or a soul level of a slot. */
export interface SlotStep {
  /**
   * Level, from 0, which `actConditions` of SoulTreasureData requires. `forgeLv` and `soulLv` of the server are one
   * higher: the position in `datas`, from 1.
   */
  level?: number;
  /** Number of items that the next level costs. */
  costNum?: number;
  attId?: number;
}

export interface SoulStrengthenData {
  id: number;
  name?: string;
  /** ID of the item that is described in the tip of the empty slot. */
  emptyEquipId?: number;
  /** Item that `upSpiritEquipSlot` costs. */
  strengthenItem?: number;
  datas?: SlotStep[];
}

export interface SoulInjectionData {
  id: number;
  name?: string;
  /** Item that `reqLvUpSoul` costs. */
  injectionItem?: number;
  /** Name of the effect in the preview of the skill. */
  skillRes?: string;
  /** Soul levels. `skill` is the number of the skill that the soul raises, from 1. */
  datas?: (SlotStep & { skill?: number; skilllv?: number })[];
}

/** A slot with all grades of its equipment, and the material that each grade needs. */
export interface SoulSynthesizingData extends ComposeNames {
  id: number;
  datas?: SpiritGrade[];
}

export interface SpiritGrade extends ComposeStep {
  /** Attributes of the grade, instead of those of earlier grades. */
  attId?: number;
  /** Special attributes. Those of all grades up to the current one add up. */
  specialAttId?: number;
  /** ID of the drop group that the player gets once, with the first equipment of this grade. */
  reward?: number;
  /** Buff that the avatar gets from a slot with this grade. */
  buffId?: number;
  /** Level of the buff `buffId`. 1 by default. */
  buffLevel?: number;
  /** Factor by which the equipment raises the idle experience: 0.1 is 10 percent. */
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
  growth: { SoulStrengthenData: plainGrowth, SoulInjectionData: plainGrowth },
};
