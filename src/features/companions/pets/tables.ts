import type { TableRules } from '#data/tables';
import { type CompanionRow, type FeedingLevel, levelSteps, type StarStep, starSteps } from '../tables';

declare module '#data/tables' {
  interface Tables {
    PetLvData: PetLvData[];
    PetStarData: PetStarData[];
  }

  interface SystemParamData {
    /** The pet that a story brings. */
    SYSTEM_PETACTIVTY_ID: number;
  }

  interface PetData extends CompanionRow {
    quality?: number;
    /** Its stars while it sleeps. */
    initStarLv?: number;
  }
}

/** One way up for all pets. */
export interface PetLvData extends FeedingLevel {}

/** The stars of pets that share them, from the first step on. */
export interface PetStarData {
  id: number;
  data?: PetStarStep[];
}

export interface PetStarStep extends StarStep {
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
