import type { TableRules } from '#data/tables';
import { type CompanionRow, type FeedingLevel, levelSteps, type StarStep, starSteps } from '../tables';

// All "Spirit…" tables are those of peris; spirits have tables called "Soul…".

declare module '#data/tables' {
  interface Tables {
    SpiritLvData: SpiritLvData[];
    SpiritGradationData: SpiritGradationData[];
    SpiritStarData: SpiritStarData[];
  }

  interface SpiritData extends CompanionRow {
    /** The way of its boundaries. */
    spiritGradationId?: number;
  }
}

export interface SpiritLvData extends FeedingLevel {}

export interface SpiritGradationData {
  id: number;
  data?: BoundaryStep[];
}

/** A boundary: it decides a peri's quality, and how good its skill is. */
export interface BoundaryStep extends StarStep {
  skillLv?: number;
  nameStr?: string;
  /** Quality. */
  color?: number;
  /** Names its pictures: an icon and a word. */
  titleRes?: string;
}

export interface SpiritStarData {
  id: number;
  buffId?: number;
  data?: PeriStarStep[];
}

export interface PeriStarStep extends StarStep {
  buffLv?: number;
}

export const rules: TableRules = {
  refs: {
    SpiritData: {
      activationItem: 'ItemData',
      activationItem2: 'ItemData',
      spiritGradationId: 'SpiritGradationData',
      starId: 'SpiritStarData',
    },
    SpiritLvData: {
      consumeItem: 'ItemData',
      moneyType: 'MoneyListData',
      addAttId: 'EquipRandomAttData',
      baseAttId: 'EquipRandomAttData',
    },
    SpiritGradationData: {
      'data.consumeItem': 'ItemData',
      'data.singleAttId': 'EquipRandomAttData',
      'data.attId': 'EquipRandomAttData',
    },
    SpiritStarData: {
      buffId: 'BuffDataNew',
      'data.consumeItem': 'ItemData',
      'data.singleAttId': 'EquipRandomAttData',
      'data.attId': 'EquipRandomAttData',
    },
  },
  growth: {
    SpiritLvData: rows => [levelSteps(rows)],
    SpiritGradationData: rows => rows.map(({ data }) => starSteps(data)),
    SpiritStarData: rows => rows.map(({ data }) => starSteps(data)),
  },
};
