import type { TableRules } from '#data/tables';
import { type CompanionRow, type FeedingLevel, levelSteps, type StarStep, starSteps } from '../tables';

// The "Spirit…" tables belong to peris. Those of spirits begin with "Soul…".

declare module '#data/tables' {
  interface Tables {
    SpiritLvData: SpiritLvData[];
    SpiritGradationData: SpiritGradationData[];
    SpiritStarData: SpiritStarData[];
  }

  interface SpiritData extends CompanionRow {
    /** Row of `SpiritGradationData` with its boundaries. */
    spiritGradationId?: number;
  }
}

export interface SpiritLvData extends FeedingLevel {}

export interface SpiritGradationData {
  id: number;
  data?: BoundaryStep[];
}

/** One boundary, which decides quality and skill level. */
export interface BoundaryStep extends StarStep {
  skillLv?: number;
  nameStr?: string;
  /** Quality of the peri. */
  color?: number;
  /** Name of its two pictures: an icon and a word. */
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
