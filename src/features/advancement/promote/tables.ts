import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    UpgradeSkillData: UpgradeSkillData[];
    UpgradeMedicamenData: UpgradeMedicamenData[];
    UpgradeAwakeningId: UpgradeAwakeningId[];
    UpgradeAwardData: UpgradeAwardData[];
  }

  /** A system of promotion. */
  interface UpgradeData {
    name: string;
    /** 1 to 11, by which screens and red points know it. */
    type: number;
    funcId: number;
    /** Shown with the level's `buffLv`. */
    buffId?: number;
    medicamentId?: number;
    upgradeAwakeningId?: number;
    upgradeAwardId?: number;
    /** The activity that ranks players by it. */
    rankActivityId?: number;
    /** The parts of equipment that are its slots, and what is offered for each while it is empty. */
    equipType?: number[];
    emptyEquipArr?: number[];
  }

  interface UpgradeLevel {
    lv: number;
    /** What it takes to leave it, and how far one step leads. */
    exp?: number;
    upgradeExp?: number;
    consumeItem?: number;
    consumeNumber?: number;
    itemMarketId?: number;
    /** What each `base` of experience adds, and what the level gives. */
    base?: number;
    baseAttId?: number;
    upgradeAttId?: number;
    /** The share of this level's experience that is lent when it is reached. */
    temporaryExpRate?: number;
    /** Better equipment has to wait. */
    maxEquipLv?: number;
    openUpgradeSkillId?: number;
    /** Of peris: how much of their cooldown is left. */
    cdRatio?: number;
    buffLv?: number;
  }
}

// The entry of level L is the L-th of its list. Attributes are rows of EquipRandomAttData.

export interface UpgradeSkillData {
  id: number;
  name: string;
  icon?: string;
  buffId?: number;
  data?: UpgradeSkillLevel[];
}

export interface UpgradeSkillLevel {
  lv: number;
  /** For the next level. */
  consumeItem?: number;
  consumeNumber?: number;
  addAttId?: number;
  buffLevel?: number;
}

/** What is eaten for good. */
export interface UpgradeMedicamenData {
  id: number;
  name: string;
  consumeItem?: number;
  /** Of one piece. */
  addAtt?: number;
}

export interface UpgradeAwakeningId {
  id: number;
  /** The system's level from which on it awakes. */
  condition?: number;
  data?: AwakeLevel[];
}

export interface AwakeLevel {
  star?: number;
  stage?: number;
  consumeItem?: number;
  consumeNumber?: number;
  itemMarketId?: number;
  attId?: number;
  /** So much more of them. */
  sysAttRate?: number;
}

export interface UpgradeAwardData {
  id: number;
  data?: GradeAward[];
}

export interface GradeAward {
  lv: number;
  /** A drop group. */
  awardId?: number;
  /** The money for which it is doubled; 0 where it can't be. */
  costType?: number;
  costNum?: number;
}

export const rules: TableRules = {
  refs: {
    UpgradeData: {
      funcId: 'OpenFunctionData',
      buffId: 'BuffDataNew',
      medicamentId: 'UpgradeMedicamenData',
      upgradeAwakeningId: 'UpgradeAwakeningId',
      upgradeAwardId: 'UpgradeAwardData',
      emptyEquipArr: 'ItemData',
      'data.consumeItem': 'ItemData',
      'data.baseAttId': 'EquipRandomAttData',
      'data.upgradeAttId': 'EquipRandomAttData',
      'data.openUpgradeSkillId': 'UpgradeSkillData',
    },
    UpgradeSkillData: {
      buffId: 'BuffDataNew',
      'data.consumeItem': 'ItemData',
      'data.addAttId': 'EquipRandomAttData',
    },
    UpgradeMedicamenData: { consumeItem: 'ItemData', addAtt: 'EquipRandomAttData' },
    UpgradeAwakeningId: { 'data.consumeItem': 'ItemData', 'data.attId': 'EquipRandomAttData' },
    UpgradeAwardData: { 'data.awardId': 'DropGroupData', 'data.costType': 'MoneyListData' },
  },
  growth: {
    UpgradeData: rows =>
      rows.map(({ data = [] }) =>
        data.map(({ upgradeAttId, baseAttId, base = 0, exp = 0 }) => ({
          gives: [upgradeAttId],
          within: base ? [baseAttId, exp / base] : undefined,
        })),
      ),
  },
};
