import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MonthCardDatas: MonthCardData[];
    SignData: SignData[];
    AddSignData: AddSignData[];
    OnLineRewardData: OnLineRewardData[];
    SupplyData: SupplyData[];
    SevenDaysLoginData: SevenDaysLoginData[];
    LevelGiftData: LevelGiftData[];
  }

  interface SystemParamData {
    WELFARE_TAB_LIST: WelfareTab[];
    LOGIN_REWARD_RES: LoginRewardRes[];
    /** No further card is sold while the current one has more seconds than this. */
    MONTH_CARD_PURCHASE_MAX_TIME: number;
    /** Longest rewarded offline time in seconds. */
    ROUND_OFFLINE_REWARD_MAX_TIME: number;
    /** The rewards are multiplied by `ratio` after `time` seconds. */
    ROUND_OFLINE_REWARD_DAMP: { time?: number; ratio?: number };
  }
}

export interface MonthCardData {
  id: number;
  name?: string;
  price?: number;
  res?: string;
  desc?: string;
  /** Duration in seconds. */
  time?: number;
  /** Drop group of the purchase, with a single item. */
  reward?: number;
  /** Drop group of each day, with a single item. */
  dailyAward?: number;
  /** Bonuses as fractions. */
  addExp?: number;
  addCoin?: number;
  addBag?: number;
  linkType?: number;
  linkProcess?: string;
}

/** Rewards for the days of a month. They are doubled from `vipLv`, unless it is −1. */
export interface SignData {
  id: number;
  data: { name: number[]; reward: number; vipLv: number }[];
}

/** Reward for a number of sign-ins. */
export interface AddSignData {
  id: number;
  addNum: number;
  reward: number;
}

export interface OnLineRewardData {
  id: number;
  name?: string;
  /** Online time in seconds. */
  time?: number;
  reward?: number;
}

export interface SupplyData {
  id: number;
  name?: string;
  cycleId?: number;
  rewardId?: number;
}

/** Reward for a login day. */
export interface SevenDaysLoginData {
  id: number;
  reward?: number;
}

/** Reward for a grade, or for a level if no grade is set. */
export interface LevelGiftData {
  id: number;
  name?: string;
  lv?: number;
  grade?: number;
  reward?: number;
  moneyNumber?: number;
}

/** Tab of the welfare hall. `index` is its page and `type` its red point code. */
export interface WelfareTab {
  readonly index?: number;
  readonly funcId?: number;
  readonly type?: number | string;
  readonly nameIcon?: string;
  readonly label?: string;
}

/** Pictures of the login rewards until the reward of `day` is claimed. */
export interface LoginRewardRes {
  readonly day: number;
  readonly banner?: string;
  readonly animation?: string;
  readonly effect?: string;
  /** "x:y" */
  readonly point?: string;
  readonly scale?: number;
  readonly icon?: string;
}

export const rules: TableRules = {
  refs: {
    MonthCardDatas: { reward: 'DropGroupData', dailyAward: 'DropGroupData' },
    SignData: { 'data.reward': 'DropGroupData' },
    AddSignData: { reward: 'DropGroupData' },
    OnLineRewardData: { reward: 'DropGroupData' },
    SupplyData: { cycleId: 'CycleData', rewardId: 'DropGroupData' },
    SevenDaysLoginData: { reward: 'DropGroupData' },
    LevelGiftData: { reward: 'DropGroupData' },
    SystemParamData: { 'WELFARE_TAB_LIST.funcId': 'OpenFunctionData' },
  },
};
