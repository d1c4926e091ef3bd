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
    /** Item that activates and raises the exterior. */
    activationItem?: number;
    /** Number of items required for the activation. */
    costNum?: number;
    datas?: ExteriorStep[];
    /** Highest grade. */
    gradeLimit?: number;
    /** Item that each step costs. */
    consumeItem?: number;
    /** Formula for the experience that completes a grade. */
    gradeExp?: number;
    /** Formula for the level of the buff at a grade. */
    buffLevel?: number;
    /** ID of the buff. */
    buffName?: number;
    /** Attributes of a grade. They are multiplied by the grade's entry in `modulus`. */
    curGradeProp?: number;
    modulus?: number[];
    /** Attributes for the experience of a grade. */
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
  /** Index of the skill that this step changes. */
  skillId?: number;
  /** New level of the skill. */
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
