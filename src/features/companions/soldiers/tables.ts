import { Formula } from '#data/Formula';
import { type GrowthStep, plainGrowth, type TableRules } from '#data/tables';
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
    /**
     * Number of the star step with which a soldier is activated. Inactive soldiers also show the stars of this step.
     */
    initStarLv?: number;
    /** Numbers, separated by commas. The first one is the soldier's potential. */
    tValue?: string;
    /** ID of the buff that the soldier always has. */
    buffId?: number;
    /** IDs of the exteriors. */
    exteriorId?: number[];
  }

  interface SoldierExteriorData {
    name?: string;
    quality?: number;
    /** Name of the animation in windows. In fights the animation `exteriorRes` is used. */
    dragonBones?: string;
    /** ID of the item that activates the exterior and raises its level. */
    activationItem?: number;
    /** Number of items `activationItem` that the activation costs. */
    costNum?: number;
    datas?: ExteriorStep[];
    /** Highest grade that the exterior can reach. */
    gradeLimit?: number;
    /** ID of the item that raises the grade. */
    consumeItem?: number;
    /** ID of the formula for the experience that is needed to reach the next grade. */
    gradeExp?: number;
    /** ID of the formula for the buff's level at a grade. */
    buffLevel?: number;
    /** ID of the buff. */
    buffName?: number;
    /** ID of the attributes that a grade gives. They are multiplied by the entry of the grade in `modulus`. */
    curGradeProp?: number;
    /** Factors for the attributes `curGradeProp`, beginning with grade 1. */
    modulus?: number[];
    /** ID of the attributes that the experience within a grade gives. */
    addGradeProp?: number;
    /** The client lists the exterior on all days, regardless of this value. */
    isShowOpenDay?: number;
  }
}

/** A level of the soldiers. All soldiers share the same level. */
export interface GeneralLvData extends FeedingLevel {}

/** General grade of all soldiers. Only the row with ID 1 is used. */
export interface GeneralAptitudeData {
  id: number;
  name?: string;
  data?: GradeStep[];
}

export interface GradeStep extends Omit<FeedingLevel, 'id' | 'addExp' | 'addAttId'> {
  /** Experience that one upgrade gives. */
  upgradeExp?: number;
  /** ID of the grade's attributes in `EquipRandomAttData`. */
  attId?: number;
  /** Number of the skill whose level rises at this general grade, from 1. */
  skillId?: number;
  /** Level that the skill `skillId` gets at this general grade. */
  skillLv?: number;
}

export interface SoldierStarData {
  id: number;
  name?: string;
  data?: SoldierStarStep[];
}

export interface SoldierStarStep extends StarStep {
  /** The client doesn't use this value, because the general grade determines the levels of the skills. */
  skillLv?: number;
  /** Buff that the soldier gets with this step, at level 1. The soldier keeps those of earlier steps. */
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
      ...plainGrowth(rows),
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
