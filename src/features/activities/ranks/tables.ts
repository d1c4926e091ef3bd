declare module '#data/tables' {
  interface Tables {
    RankActivityData: RankActivityRow[];
    CrossSvrPointRewardData: PointRewardRow[];
    RecruitRewardData: RecruitRewardRow[];
  }
  interface RankData {
    /** ID of the schedule by which the server updates the ranking. */
    refreshTimeReal?: number;
  }
}

/** A ranking. Operators' configurations have the same fields. */
export interface RankActivityRow {
  id: number;
  /** Type of the ranked value. */
  type: number;
  /** Name of the ranked value. */
  typeDesc?: string;
  /** Format of the ranked value in each row, as markup. */
  valueForm?: string;
  /** Format of the player's own value, as markup. */
  myValueDesc?: string;
  /** Name of the field in the server's rows that contains the ranked value. */
  rankName?: string;
  /** Seconds for which the result is shown after the ranking has ended. */
  showTime?: number;
  /** Shown name of the ranking's theme, such as "战力". */
  bannerRes?: string;
  titleRes?: string;
  /** Text about the rules. */
  ruleDesc?: string;
  /** Help text. */
  info?: string;
  /** Text of the button. */
  linkName?: string;
  linkType?: number;
  linkProcess?: string;
  /** Name of the player's property with the points for this ranking. */
  pointPropName?: string;
  /** Name of the player's property with the number of point rewards that were claimed. */
  rewardNumPropName?: string;
  /** Game feature whose window shows the ranking. */
  funcId?: number;
  items?: {
    startRank: number;
    endRank: number;
    dropId?: number;
    extraDropId?: number;
    itemIds?: number[];
    itemNums?: number[];
    extraItemIds?: number[];
    extraItemNums?: number[];
    /** Value that a player needs for these ranks. Players with less get the next ranks. */
    threshold?: number;
    thresholdDesc?: string;
  }[];
}

/** A reward for reaching a number of points in a ranking. */
export interface PointRewardRow {
  id: number;
  /** Activity in RankActivityData. */
  rankId: number;
  /** Position among the point rewards of the ranking, from 1. */
  times: number;
  /** Required number of points. */
  integral: number;
  /** Drop group with the reward. Otherwise, `itemIds` and `itemNums` contain it. */
  rewardId?: number;
  itemIds?: number[];
  itemNums?: number[];
}

export interface RecruitRewardRow {
  id: number;
  /** Position in the list. */
  sortNum: number;
  /** Value of `recruitScore` that the reward requires. */
  integral: number;
  /** Drop group with the reward. */
  rewardId: number;
}
