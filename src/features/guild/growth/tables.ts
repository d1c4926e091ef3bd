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
    /** For one hunt and one gathering in the guild's city. */
    killDropId?: number;
    killExp?: number;
    pickDropId?: number;
    pickExp?: number;
    /** What a full bar of the guild's sacrifices stands for, and how many it may make in a day. */
    sacrificeMaxNum?: number;
    sacrificeMaxTimes?: number;
    /** The boxes of the day: what the guild must have sacrificed, and what is inside. */
    reward?: { value: number; reward: number }[];
  }

  interface SystemParamData {
    PARTY_DONATE: { ingot: SacrificeOption; bindIngot: SacrificeOption; money: SacrificeOption };
  }
}

/** What is paid, and what it brings: experience and offerings to the guild, contribution to the player. */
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
  /** Contribution that the next level costs. */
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
  /** Activity that leads to the next level. */
  needActiveNum: number;
  /** For having reached this one. */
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
