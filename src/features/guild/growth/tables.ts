import type { PropCfg } from '#data/PropUtils';
import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PartySkillData: PartySkillData[];
    PartyActiveLevelData: PartyActiveLevelData[];
    PartyDayActiveRewardData: PartyDayActiveRewardData[];
    PartyTaskData: PartyTaskData[];
  }

  interface PartyData {
    maxSkillLv?: number;
    /** Rewards for the tasks of the guild's city. */
    killDropId?: number;
    killExp?: number;
    pickDropId?: number;
    pickExp?: number;
    /** Value at which the bar for offerings is full. */
    sacrificeMaxNum?: number;
    /** Maximum number of offerings per day. */
    sacrificeMaxTimes?: number;
    /** Boxes of the day: the progress required, and a drop group. */
    reward?: { value: number; reward: number }[];
  }

  interface SystemParamData {
    PARTY_DONATE: { ingot: SacrificeOption; bindIngot: SacrificeOption; money: SacrificeOption };
  }
}

/** Price and gains of an offering: experience and progress for the guild, contribution for the player. */
export interface SacrificeOption {
  moneyType?: number;
  num?: number;
  exp?: number;
  contri?: number;
  sacrifice?: number;
  onceMax?: number;
}

export interface PartySkillLevel {
  lv: number;
  prop: PropCfg[];
  /** Contribution required for the next level. */
  cost: number;
}

export interface PartySkillData {
  id: number;
  name: string;
  icon: string;
  note?: string;
  skill?: PartySkillLevel[];
}

export interface PartyActiveLevelData {
  id: number;
  name: string;
  /** Activity required for the next level. */
  needActiveNum: number;
  /** Drop group for reaching this level. */
  rewardId: number;
  prop: PropCfg[];
}

export interface PartyDayActiveRewardData {
  id: number;
  needActiveNum: number;
  reward: number;
}

export interface PartyTaskData {
  id: number;
  name: string;
  taskDesc: string;
  activeNum: number;
  maxNUM: number;
  taskType?: number;
  textLink?: number;
  textLinkParam?: string;
  textLinkClose?: string[];
}

export const rules: TableRules = {
  refs: {
    PartyData: { killDropId: 'DropGroupData', pickDropId: 'DropGroupData', 'reward.reward': 'DropGroupData' },
    PartyActiveLevelData: { rewardId: 'DropGroupData', 'prop.property': 'AttData.name' },
    PartyDayActiveRewardData: { reward: 'DropGroupData' },
    PartySkillData: { 'skill.prop.property': 'AttData.name' },
  },
};
