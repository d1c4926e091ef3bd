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
    /** Highest level of the members' skills. */
    maxSkillLv?: number;
    /** ID of the drop group for finishing the task to fight in the guild's city. */
    killDropId?: number;
    /** Experience for finishing the task to fight in the guild's city. */
    killExp?: number;
    /** ID of the drop group for finishing the task to collect items in the guild's city. */
    pickDropId?: number;
    /** Experience for finishing the task to collect items in the guild's city. */
    pickExp?: number;
    /** Progress of the guild's offerings at which the progress bar is full. */
    sacrificeMaxNum?: number;
    /** Maximum number of offerings that the guild can make per day. */
    sacrificeMaxTimes?: number;
    /**
     * Boxes for the day's offerings. `value` is the progress that a box requires, `reward` is the ID of its drop group.
     */
    reward?: { value: number; reward: number }[];
  }

  interface SystemParamData {
    PARTY_DONATE: { ingot: SacrificeOption; bindIngot: SacrificeOption; money: SacrificeOption };
  }
}

/**
 * Price and gains of an offering. The guild gets `exp`, and the player gets `contri`. `sacrifice` is added to the
 * progress of the guild's offerings.
 */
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
  /** Contribution that the player has to pay for the next level of the skill. */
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
  /** Activity that the next level requires. */
  needActiveNum: number;
  /** ID of the drop group that the player gets for reaching this level. */
  rewardId: number;
  prop: PropCfg[];
}

export interface PartyDayActiveRewardData {
  id: number;
  /** Value of `partyDayActivity` that the reward requires. */
  needActiveNum: number;
  reward: number;
}

export interface PartyTaskData {
  id: number;
  name: string;
  /** Description of the task. */
  taskDesc: string;
  /** Activity points for each completion. */
  activeNum: number;
  /** Number of completions per day that give points. */
  maxNUM: number;
  /** Type of the task. Only the server uses it. */
  taskType?: number;
  /** Link of the button, with `textLinkParam`. */
  textLink?: number;
  textLinkParam?: string;
  /** Windows that the link closes. */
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
