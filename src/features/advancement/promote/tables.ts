import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    UpgradeSkillData: UpgradeSkillData[];
    UpgradeMedicamenData: UpgradeMedicamenData[];
    UpgradeAwakeningId: UpgradeAwakeningId[];
    UpgradeAwardData: UpgradeAwardData[];
  }

  /** Promotion system. */
  interface UpgradeData {
    name: string;
    /** Promotion type, 1 to 11. Windows and red points use it to find the system. */
    type: number;
    funcId: number;
    /**
     * ID of the promotion system's buff. The column `buffLv` contains the level of this buff for each level
     * of the system.
     */
    buffId?: number;
    medicamentId?: number;
    upgradeAwakeningId?: number;
    upgradeAwardId?: number;
    /** ID of the activity that ranks players by their progress in this promotion system. */
    rankActivityId?: number;
    /** Equipment part of each slot. */
    equipType?: number[];
    /** IDs of the items that are offered for sale if a slot is empty, by slot. */
    emptyEquipArr?: number[];
  }

  interface UpgradeLevel {
    lv: number;
    /** Experience required for the next level. */
    exp?: number;
    /** Experience that one upgrade step adds. */
    upgradeExp?: number;
    consumeItem?: number;
    consumeNumber?: number;
    itemMarketId?: number;
    base?: number;
    /** Attributes that the player gets for each `base` points of experience. */
    baseAttId?: number;
    /** Attributes of the level. */
    upgradeAttId?: number;
    /** Fraction of this level's experience that the player gets temporarily when the level is reached. */
    temporaryExpRate?: number;
    /** Highest `equipLv` of the equipment that fits into the slots of the promotion system. */
    maxEquipLv?: number;
    /** Skill that this level unlocks. */
    openUpgradeSkillId?: number;
    /**
     * Factor for the length of a peri's cooldown. 0.9 makes it 10 % shorter. Only used in row 8, for `basicCd` of the
     * Peri, and in row 9, for `basicAppear`.
     */
    cdRatio?: number;
    /** Level of the promotion system's buff. */
    buffLv?: number;
  }
}

// In each `data` list, the entry for level L has the index L − 1. Attribute IDs refer to
// `EquipRandomAttData`.

export interface UpgradeSkillData {
  id: number;
  name: string;
  icon?: string;
  buffId?: number;
  data?: UpgradeSkillLevel[];
}

export interface UpgradeSkillLevel {
  lv: number;
  /** ID of the item that the next skill level costs. */
  consumeItem?: number;
  /** Number of items that the next skill level costs. */
  consumeNumber?: number;
  addAttId?: number;
  /** Level that the buff `buffId` of the skill has at this level. */
  buffLevel?: number;
}

/** Pellets that give permanent attributes. */
export interface UpgradeMedicamenData {
  id: number;
  name: string;
  consumeItem?: number;
  /** Attributes of one pellet. Those of all eaten pellets add up. */
  addAtt?: number;
}

export interface UpgradeAwakeningId {
  id: number;
  /** Level of the promotion system that unlocks awakening. */
  condition?: number;
  data?: AwakeLevel[];
}

/** Awakening level. */
export interface AwakeLevel {
  /** Number of lit marks, which the client shows. */
  star?: number;
  /** Stage, which the client shows. */
  stage?: number;
  consumeItem?: number;
  consumeNumber?: number;
  itemMarketId?: number;
  attId?: number;
  /** Fraction by which the attributes `attId` of the same entry increase, such as 0.2. */
  sysAttRate?: number;
}

export interface UpgradeAwardData {
  id: number;
  data?: GradeAward[];
}

export interface GradeAward {
  lv: number;
  /** Drop group of the award. */
  awardId?: number;
  /** Currency type of the price for doubling the award. 0 if the award can't be doubled. */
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
