import { Formula } from '#data/Formula';
import { type GrowthStep, plainWays, type TableRules } from '#data/tables';
import type { ExteriorStep } from '#player/tables';
import { type CompanionRow, type FeedingLevel, levelSteps, type StarStep, starSteps } from '../tables';

declare module '#data/tables' {
  interface Tables {
    GeneralLvData: GeneralLvData[];
    GeneralAptitudeData: GeneralAptitudeData[];
    SoldierStarData: SoldierStarData[];
  }

  interface SoldierData extends CompanionRow {
    quality?: number;
    /** Its step while it sleeps, and when it wakes. */
    initStarLv?: number;
    /** Numbers with commas; the first one is its potential. */
    tValue?: string;
    /** Its own buff; its stars bring more. */
    buffId?: number;
    /** Its exteriors. */
    exteriorId?: number[];
  }

  interface SoldierExteriorData {
    name?: string;
    quality?: number;
    /** Its large moving figure; `exteriorRes` is that of fights. */
    dragonBones?: string;
    /** So many win it; its levels take more of them. */
    activationItem?: number;
    costNum?: number;
    datas?: ExteriorStep[];
    /** The highest grade, and what each try takes. */
    gradeLimit?: number;
    consumeItem?: number;
    /** Formulas of the grade: what fills it, and the level of the buff. */
    gradeExp?: number;
    buffLevel?: number;
    /** The buff itself, by its id. */
    buffName?: number;
    /** What a grade gives, so many times as `modulus` says for it, and what the experience inside it adds. */
    curGradeProp?: number;
    modulus?: number[];
    addGradeProp?: number;
    isShowOpenDay?: number;
  }
}

/** One way up for all soldiers together. */
export interface GeneralLvData extends FeedingLevel {}

/** The general grade of all soldiers: row 1 has its steps. */
export interface GeneralAptitudeData {
  id: number;
  name?: string;
  data?: GradeStep[];
}

export interface GradeStep extends Omit<FeedingLevel, 'id' | 'addExp' | 'addAttId'> {
  upgradeExp?: number;
  attId?: number;
  /** The place of a skill among those of every soldier, and the level that it has from here on. */
  skillId?: number;
  skillLv?: number;
}

export interface SoldierStarData {
  id: number;
  name?: string;
  data?: SoldierStarStep[];
}

export interface SoldierStarStep extends StarStep {
  skillLv?: number;
  buffId?: number;
}

export const rules: TableRules = {
  refs: {
    SoldierData: {
      activationItem: 'ItemData',
      activationItem2: 'ItemData',
      starId: 'SoldierStarData',
      buffId: 'BuffDataNew',
      exteriorId: 'SoldierExteriorData',
    },
    SoldierExteriorData: {
      activationItem: 'ItemData',
      consumeItem: 'ItemData',
      buffName: 'BuffDataNew',
      'datas.attId': 'EquipRandomAttData',
      curGradeProp: 'EquipRandomAttData',
      addGradeProp: 'EquipRandomAttData',
    },
    GeneralLvData: {
      consumeItem: 'ItemData',
      moneyType: 'MoneyListData',
      addAttId: 'EquipRandomAttData',
      baseAttId: 'EquipRandomAttData',
    },
    GeneralAptitudeData: { 'data.consumeItem': 'ItemData', 'data.attId': 'EquipRandomAttData' },
    SoldierStarData: {
      'data.consumeItem': 'ItemData',
      'data.singleAttId': 'EquipRandomAttData',
      'data.attId': 'EquipRandomAttData',
      'data.buffId': 'BuffDataNew',
    },
  },
  growth: {
    GeneralLvData: rows => [levelSteps(rows)],
    GeneralAptitudeData: rows =>
      rows.map(({ data = [] }) => levelSteps(data.map(step => ({ ...step, addAttId: step.attId })))),
    SoldierStarData: rows => rows.map(({ data }) => starSteps(data)),
    SoldierExteriorData: rows => [
      ...plainWays(rows),
      ...rows.map(({ modulus = [], curGradeProp, addGradeProp, gradeExp }) =>
        modulus.map(
          (times, index): GrowthStep => ({
            gives: [curGradeProp, times],
            within: [addGradeProp, Formula.FormulaData.find(({ id }) => id === gradeExp)?.exprts(index + 1)],
          }),
        ),
      ),
    ],
  },
};
