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
    /** Maximum remaining time of a month card, in seconds, at which the player can buy another card. */
    MONTH_CARD_PURCHASE_MAX_TIME: number;
    /** Maximum offline time in seconds for which the player gets rewards. */
    ROUND_OFFLINE_REWARD_MAX_TIME: number;
    /**
     * Reduction of the offline rewards. Rewards for the time after the first `time` seconds are multiplied by `ratio`.
     */
    ROUND_OFLINE_REWARD_DAMP: { time?: number; ratio?: number };
  }
}

/**
 * Month card, which the player buys with goods of the `type` 2. The payment gives `reward`, and adds `time` to
 * `monthCard_m`, or to the current time if there is no card. The client only uses the row with the ID 2.
 */
export interface MonthCardData {
  id: number;
  name?: string;
  /** The client doesn't use this column. The price is that of the goods in ChargeData. */
  price?: number;
  res?: string;
  desc?: string;
  /** Number of seconds for which the card is valid. */
  time?: number;
  /** ID of the drop group that the player gets for buying the card. It contains a single item. */
  reward?: number;
  /** ID of the drop group that the player gets every day. It contains a single item. */
  dailyAward?: number;
  /** Bonus for experience as a fraction: 0.1 is 10 percent. */
  addExp?: number;
  /** Bonus for gold as a fraction: 0.1 is 10 percent. */
  addCoin?: number;
  /** Number of additional places in the bag. */
  addBag?: number;
  linkType?: number;
  linkProcess?: string;
}

/**
 * Rewards for signing in on the days of a month. The first number in `name` is the day. A reward is doubled from VIP
 * level `vipLv`, or never if `vipLv` is −1.
 */
export interface SignData {
  id: number;
  /** Rewards. The first one is for the first sign-in of the month, and so on. `name` contains this number. */
  data: { name: number[]; reward: number; vipLv: number }[];
}

/** Reward for `addNum` sign-ins in one month. */
export interface AddSignData {
  id: number;
  /** Number of sign-ins that the reward requires. */
  addNum: number;
  reward: number;
}

export interface OnLineRewardData {
  id: number;
  name?: string;
  /** Online time in seconds that the reward requires. */
  time?: number;
  reward?: number;
}

export interface SupplyData {
  id: number;
  name?: string;
  /** Schedule during which the player can claim the reward. */
  cycleId?: number;
  rewardId?: number;
}

/** Reward for one of the first login days. */
export interface SevenDaysLoginData {
  id: number;
  reward?: number;
}

/** Gift for reaching a grade. If `grade` is missing, the gift is for reaching a level. */
export interface LevelGiftData {
  id: number;
  name?: string;
  /** Player level that the gift requires. */
  lv?: number;
  /** Rebirth grade that the gift requires. */
  grade?: number;
  reward?: number;
  /** The client doesn't use this column. */
  moneyNumber?: number;
}

/** A tab of the welfare hall. `index` is the index of its page, `type` is the code of its red point. */
export interface WelfareTab {
  readonly index?: number;
  readonly funcId?: number;
  readonly type?: number | string;
  readonly nameIcon?: string;
  readonly label?: string;
}

/** Images of `ContinuousLoginView`. They are shown until the player has claimed the login reward of `day`. */
export interface LoginRewardRes {
  readonly day: number;
  readonly banner?: string;
  readonly animation?: string;
  readonly effect?: string;
  /** Position of the figure in the form "x:y", in pixels. */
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
