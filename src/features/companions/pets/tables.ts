import type { TableRules } from '#data/tables';
import { type CompanionRow, type FeedingLevel, levelSteps, type StarStep, starSteps } from '../tables';

declare module '#data/tables' {
  interface Tables {
    PetLvData: PetLvData[];
    PetStarData: PetStarData[];
  }

  interface SystemParamData {
    /** ID of the pet that comes with a story. */
    SYSTEM_PETACTIVTY_ID: number;
  }

  interface PetData extends CompanionRow {
    quality?: number;
    /** Stars before the activation. */
    initStarLv?: number;
  }
}

/** Levels of all pets. */
export interface PetLvData extends FeedingLevel {}

/** Steps of a star track, which several pets may share. */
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
