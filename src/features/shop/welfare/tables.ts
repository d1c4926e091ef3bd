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
    /** With more seconds than this left, no further card is sold. */
    MONTH_CARD_PURCHASE_MAX_TIME: number;
    /** Seconds away for which there are rewards. */
    ROUND_OFFLINE_REWARD_MAX_TIME: number;
    /** After so many seconds they come at this share. */
    ROUND_OFLINE_REWARD_DAMP: { time?: number; ratio?: number };
  }
}

export interface MonthCardData {
  id: number;
  name?: string;
  price?: number;
  res?: string;
  desc?: string;
  /** Seconds. */
  time?: number;
  /** Drop groups of one item each: at its purchase, and on every day. */
  reward?: number;
  dailyAward?: number;
  /** Shares. */
  addExp?: number;
  addCoin?: number;
  addBag?: number;
  linkType?: number;
  linkProcess?: string;
}

/** A month, and what each of its days brings; from `vipLv` on twice, unless that is −1. */
export interface SignData {
  id: number;
  data: { name: number[]; reward: number; vipLv: number }[];
}

/** After so many signed days. */
export interface AddSignData {
  id: number;
  addNum: number;
  reward: number;
}

export interface OnLineRewardData {
  id: number;
  name?: string;
  /** Seconds online. */
  time?: number;
  reward?: number;
}

export interface SupplyData {
  id: number;
  name?: string;
  cycleId?: number;
  rewardId?: number;
}

/** By the day of the player's logins. */
export interface SevenDaysLoginData {
  id: number;
  reward?: number;
}

/** For a grade, or without one for a level. */
export interface LevelGiftData {
  id: number;
  name?: string;
  lv?: number;
  grade?: number;
  reward?: number;
  moneyNumber?: number;
}

/** A tab of the welfare hall; `index` is its page, and `type` its red point. */
export interface WelfareTab {
  readonly index?: number;
  readonly funcId?: number;
  readonly type?: number | string;
  readonly nameIcon?: string;
  readonly label?: string;
}

/** How the gifts for logging in are shown until the one of this day is taken. */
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
