declare module '#data/tables' {
  interface Tables {
    RankActivityData: RankActivityRow[];
    CrossSvrPointRewardData: PointRewardRow[];
    RecruitRewardData: RecruitRewardRow[];
  }
  interface RankData {
    /** The schedule by which its list is made anew. */
    refreshTimeReal?: number;
  }
}

/** Operators write their configurations in the same columns. */
export interface RankActivityRow {
  id: number;
  /** Which value counts. */
  type: number;
  typeDesc?: string;
  /** Markup for a row's value, and for the player's own. */
  valueForm?: string;
  myValueDesc?: string;
  /** The field of the server's rows that has the value. */
  rankName?: string;
  /** Seconds for which the result shows. */
  showTime?: number;
  /** The word for its theme, and the picture behind the first place. */
  bannerRes?: string;
  titleRes?: string;
  ruleDesc?: string;
  info?: string;
  linkName?: string;
  linkType?: number;
  linkProcess?: string;
  /** The player's fields with his points, and with how many rewards he has had for them. */
  pointPropName?: string;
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

/** What so many points in a ranking bring. */
export interface PointRewardRow {
  id: number;
  rankId: number;
  /** Its place among those of the ranking, from 1. */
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
