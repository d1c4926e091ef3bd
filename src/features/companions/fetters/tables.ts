import { plainWays, type TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ChainData: ChainData[];
    ChainUpgradeData: ChainUpgradeData[];
    HighChainUpgradeData: ChainSteps<HighChainStep>[];
    ChainStarData: ChainSteps<ChainStarStep>[];
    ChainBreakData: ChainSteps<ChainBreakStep>[];
  }

  interface SystemParamData {
    /** Attributes of one point of special experience: ID of EquipRandomAttData. */
    CHAIN_ADDATT: number;
  }
}

export interface ChainData {
  id: number;
  name?: string;
  icon?: string;
  /** Quality of the chain. */
  color?: number;
  /** Factor of the attributes from activation, normal level and stars. */
  value?: number;
  /** Stars right after the activation. */
  initialStar?: number;
  activationId?: number;
  /** Rows of its four tracks; `breakId` 0 for a chain that can't be broken. */
  upgradeId?: number;
  highUpgradeId?: number;
  starId?: number;
  breakId?: number;
  /** Members: `activityType` 3 for a soldier, 5 for a pet, 6 for a peri; `para1` is the ID. */
  datas?: { activityType: number; para1: number }[];
}

/** `datas` begins with level 1. */
interface ChainSteps<S> {
  id: number;
  datas?: S[];
}

/** `attId` is an ID of EquipRandomAttData. */
interface ChainStep {
  attId?: number;
}

export interface ChainUpgradeData extends ChainSteps<ChainUpgradeStep> {}

export interface ChainUpgradeStep extends ChainStep {
  cost?: {
    item?: { id: number; num: number; marketId?: number }[];
    money?: { moneyType: number; num: number }[];
  };
  /** Player level required for the next level. */
  rolelv?: number;
  /** Stars of the chain required for the next level. */
  star?: number;
}

export interface HighChainStep extends ChainStep {
  consumeItem?: number;
  consumeNumber?: number;
}

export interface ChainStarStep extends ChainStep {
  /** Whether the star can be reached without a break. */
  isBasic?: boolean;
}

export interface ChainBreakStep extends HighChainStep {
  /** Number of added stars. */
  lv?: number;
}

export const rules: TableRules = {
  refs: {
    ChainData: {
      activationId: 'EquipRandomAttData',
      upgradeId: 'ChainUpgradeData',
      highUpgradeId: 'HighChainUpgradeData',
      starId: 'ChainStarData',
      breakId: 'ChainBreakData',
    },
    ChainUpgradeData: { 'datas.attId': 'EquipRandomAttData' },
    HighChainUpgradeData: { 'datas.attId': 'EquipRandomAttData', 'datas.consumeItem': 'ItemData' },
    ChainStarData: { 'datas.attId': 'EquipRandomAttData' },
    ChainBreakData: { 'datas.attId': 'EquipRandomAttData', 'datas.consumeItem': 'ItemData' },
  },
  growth: {
    ChainUpgradeData: plainWays,
    HighChainUpgradeData: rows =>
      rows.map(({ datas = [] }) =>
        datas.map(({ attId, consumeNumber }) => ({
          gives: [attId],
          within: ['CHAIN_ADDATT', consumeNumber],
        })),
      ),
    ChainStarData: plainWays,
    ChainBreakData: plainWays,
  },
};
