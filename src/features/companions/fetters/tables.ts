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
    /** What one point of special experience gives: a row of EquipRandomAttData. */
    CHAIN_ADDATT: number;
  }
}

export interface ChainData {
  id: number;
  name?: string;
  icon?: string;
  /** Quality. */
  color?: number;
  /** Raises most of what it gives. */
  value?: number;
  /** Its stars when it becomes active. */
  initialStar?: number;
  activationId?: number;
  /** Its four ways up. */
  upgradeId?: number;
  highUpgradeId?: number;
  starId?: number;
  breakId?: number;
  /** Who belongs to it: 3 a soldier, 5 a pet, 6 a peri, and his id. */
  datas?: { activityType: number; para1: number }[];
}

/** The first entry is that of the first level. */
interface ChainSteps<S> {
  id: number;
  datas?: S[];
}

/** What each step gives is a row of EquipRandomAttData. */
interface ChainStep {
  attId?: number;
}

export interface ChainUpgradeData extends ChainSteps<ChainUpgradeStep> {}

export interface ChainUpgradeStep extends ChainStep {
  cost?: {
    item?: { id: number; num: number; marketId?: number }[];
    money?: { moneyType: number; num: number }[];
  };
  /** The player's level and the chain's stars that the next one takes. */
  rolelv?: number;
  star?: number;
}

export interface HighChainStep extends ChainStep {
  consumeItem?: number;
  consumeNumber?: number;
}

export interface ChainStarStep extends ChainStep {
  /** Others are reached only by what a break adds. */
  isBasic?: boolean;
}

export interface ChainBreakStep extends HighChainStep {
  /** The stars that it adds. */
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
