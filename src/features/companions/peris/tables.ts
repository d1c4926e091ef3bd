import type { TableRules } from '#data/tables';
import { type CompanionRow, type FeedingLevel, levelSteps, type StarStep, starSteps } from '../tables';

// Tables of the peris. Their names begin with "Spirit", while the tables of the spirits begin with "Soul".

declare module '#data/tables' {
  interface Tables {
    SpiritLvData: SpiritLvData[];
    SpiritGradationData: SpiritGradationData[];
    SpiritStarData: SpiritStarData[];
  }

  interface SpiritData extends CompanionRow {
    /** ID of the row in `SpiritGradationData` with the peri's boundaries. */
    spiritGradationId?: number;
  }
}

export interface SpiritLvData extends FeedingLevel {}

export interface SpiritGradationData {
  id: number;
  data?: BoundaryStep[];
}

/** A boundary (rank) of a peri. It determines the peri's quality and skill level. */
export interface BoundaryStep extends StarStep {
  /** Level of the peri's skills at this boundary, for `basicLv` of the Peri. */
  skillLv?: number;
  /** Name of the boundary. */
  nameStr?: string;
  /** Quality of a peri with this boundary. */
  color?: number;
  /** Part of the names of two images: the boundary's icon, and a picture with the boundary's name. */
  titleRes?: string;
}

export interface SpiritStarData {
  id: number;
  /** Buff that the avatar gets from the peri. `buffLv` of the current step is its level. */
  buffId?: number;
  data?: PeriStarStep[];
}

export interface PeriStarStep extends StarStep {
  /**
   * Level that the buff `buffId` of the row has at this step. The avatar gets the buff while the peri is in the
   * line-up.
   */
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
