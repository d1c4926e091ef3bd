declare module '#data/tables' {
  interface Tables {
    RankActivityData: RankActivityRow[];
    CrossSvrPointRewardData: PointRewardRow[];
    RecruitRewardData: RecruitRewardRow[];
  }
  interface RankData {
    /** ID of the schedule that updates the list. */
    refreshTimeReal?: number;
  }
}

/** A ranking. Operators use the same columns in their configurations. */
export interface RankActivityRow {
  id: number;
  /** Type of the value that counts. */
  type: number;
  typeDesc?: string;
  /** Markup for the value of a row. */
  valueForm?: string;
  /** Markup for the player's own value. */
  myValueDesc?: string;
  /** Field of the server's rows that has the value. */
  rankName?: string;
  /** Seconds for which the result shows. */
  showTime?: number;
  /** Name of the theme, which is part of image names. */
  bannerRes?: string;
  titleRes?: string;
  ruleDesc?: string;
  info?: string;
  linkName?: string;
  linkType?: number;
  linkProcess?: string;
  /** Property of the player that counts the points. */
  pointPropName?: string;
  /** Property of the player that counts the rewards taken for points. */
  rewardNumPropName?: string;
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
    threshold?: number;
    thresholdDesc?: string;
  }[];
}

/** A reward for a number of points in a ranking. */
export interface PointRewardRow {
  id: number;
  rankId: number;
  /** Position among the rewards of the ranking, from 1. */
  times: number;
  integral: number;
  rewardId?: number;
  itemIds?: number[];
  itemNums?: number[];
}

export interface RecruitRewardRow {
  id: number;
  sortNum: number;
  integral: number;
  rewardId: number;
}
