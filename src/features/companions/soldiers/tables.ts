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
    /** Star step before and right after the activation. */
    initStarLv?: number;
    /** Comma-separated numbers. The first one is the potential. */
    tValue?: string;
    /** Buff of the soldier itself. */
    buffId?: number;
    /** IDs of the exteriors. */
    exteriorId?: number[];
  }

  interface SoldierExteriorData {
    name?: string;
    quality?: number;
    /** Animation in windows. `exteriorRes` is the one in fights. */
    dragonBones?: string;
    /** Item that activates and raises the exterior; `costNum` activate it. */
    activationItem?: number;
    costNum?: number;
    datas?: ExteriorStep[];
    /** Highest grade, and the item that each step takes. */
    gradeLimit?: number;
    consumeItem?: number;
    /** Formulas of the grade: experience that completes it, and level of the buff. */
    gradeExp?: number;
    buffLevel?: number;
    /** ID of the buff. */
    buffName?: number;
    /** Attributes of a grade, multiplied by its entry in `modulus`, and those of its experience. */
    curGradeProp?: number;
    modulus?: number[];
    addGradeProp?: number;
    isShowOpenDay?: number;
  }
}

/** Shared level of all soldiers. */
export interface GeneralLvData extends FeedingLevel {}

/** General grade of all soldiers. Only row 1 is used. */
export interface GeneralAptitudeData {
  id: number;
  name?: string;
  data?: GradeStep[];
}

export interface GradeStep extends Omit<FeedingLevel, 'id' | 'addExp' | 'addAttId'> {
  upgradeExp?: number;
  attId?: number;
  /** Index of a skill, and the level that this step gives it. */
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
