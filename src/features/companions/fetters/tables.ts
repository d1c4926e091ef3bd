import { plainGrowth, type TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ChainData: ChainData[];
    ChainUpgradeData: ChainUpgradeData[];
    HighChainUpgradeData: ChainSteps<HighChainStep>[];
    ChainStarData: ChainSteps<ChainStarStep>[];
    ChainBreakData: ChainSteps<ChainBreakStep>[];
  }

  interface SystemParamData {
    /**
     * ID in `EquipRandomAttData` of the attributes that a bond gets for each point of experience of its special level.
     */
    CHAIN_ADDATT: number;
  }
}

export interface ChainData {
  id: number;
  name?: string;
  icon?: string;
  /** Quality of the bond. */
  color?: number;
  /** Factor for the attributes that the activation, the normal level and the stars give. */
  value?: number;
  /** Number of stars that the bond has when it is activated. */
  initialStar?: number;
  activationId?: number;
  /** ID of the row with the bond's normal levels. */
  upgradeId?: number;
  /** ID of the row with the bond's special levels. */
  highUpgradeId?: number;
  /** ID of the row with the bond's stars. */
  starId?: number;
  /** ID of the row with the bond's breakthroughs; 0 if the bond has none. */
  breakId?: number;
  /**
   * Companions of the bond. `activityType` is 3 for a soldier, 5 for a pet, 6 for a peri. `para1` is the companion's
   * ID.
   */
  datas?: { activityType: number; para1: number }[];
}

/** Levels of a bond. The first entry of `datas` is level 1. */
interface ChainSteps<S> {
  id: number;
  datas?: S[];
}

/** A level of a bond. `attId` is the ID of its attributes in `EquipRandomAttData`. */
interface ChainStep {
  attId?: number;
}

export interface ChainUpgradeData extends ChainSteps<ChainUpgradeStep> {}

export interface ChainUpgradeStep extends ChainStep {
  /** Price of the next level. */
  cost?: {
    item?: { id: number; num: number; marketId?: number }[];
    money?: { moneyType: number; num: number }[];
  };
  /** Player level required for the next level. */
  rolelv?: number;
  /** Number of stars that the bond needs for the next level. */
  star?: number;
}

export interface HighChainStep extends ChainStep {
  /** Item for the special level. Each item gives 1 point of experience. */
  consumeItem?: number;
  /** Experience required for the next special level. */
  consumeNumber?: number;
}

export interface ChainStarStep extends ChainStep {
  /** Whether the bond can have this star without a breakthrough. */
  isBasic?: boolean;
}

export interface ChainBreakStep extends HighChainStep {
  /** Number of stars that the breakthrough level adds. */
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
    ChainUpgradeData: plainGrowth,
    HighChainUpgradeData: rows =>
      rows.map(({ datas = [] }) =>
        datas.map(({ attId, consumeNumber }) => ({
          gives: [attId],
          within: ['CHAIN_ADDATT', consumeNumber],
        })),
      ),
    ChainStarData: plainGrowth,
    ChainBreakData: plainGrowth,
  },
};
