import type { TableRules } from '#data/tables';
import { type CompanionRow, type FeedingLevel, levelSteps, type StarStep, starSteps } from '../tables';

declare module '#data/tables' {
  interface Tables {
    PetLvData: PetLvData[];
    PetStarData: PetStarData[];
  }

  interface SystemParamData {
    /**
     * ID of a pet that the client doesn't present when the player activates it, because a story presents it. Players
     * get it like all other pets, with `petActive`. The sample has no such pet.
     */
    SYSTEM_PETACTIVTY_ID: number;
  }

  interface PetData extends CompanionRow {
    quality?: number;
    /** Number of stars that an inactive pet shows. */
    initStarLv?: number;
  }
}

/** A level of a pet. All pets have the same levels. */
export interface PetLvData extends FeedingLevel {}

/** Star steps of a pet. Several pets can use the same row. */
export interface PetStarData {
  id: number;
  data?: PetStarStep[];
}

export interface PetStarStep extends StarStep {
  /** Level of the pet's skills at this step, for `basicLv` of the Pet. */
  skillLv?: number;
}

export const rules: TableRules = {
  refs: {
    PetData: { activationItem: 'ItemData', activationItem2: 'ItemData', starId: 'PetStarData' },
    PetLvData: { consumeItem: 'ItemData', moneyType: 'MoneyListData', addAttId: 'EquipRandomAttData' },
    PetStarData: {
      'data.consumeItem': 'ItemData',
      'data.singleAttId': 'EquipRandomAttData',
      'data.attId': 'EquipRandomAttData',
    },
  },
  growth: {
    PetLvData: rows => [levelSteps(rows)],
    PetStarData: rows => rows.map(({ data }) => starSteps(data)),
  },
};
