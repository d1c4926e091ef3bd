import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    StrengthenDatas: StrengthenDatas[];
  }
}
declare module '#player/tables' {
  interface LeaderLevelData {
    /** Recommended power for a player of the row's level. */
    la?: number;
  }
}

/** Feature that is recommended to the player. */
export interface StrengthenDatas {
  id: number;
  /** Priority. Lower numbers come first. */
  youxianji?: number;
  /** Page of the window that contains the recommendation. */
  pageType?: number;
  /** ID of the recommended game feature. The recommendation is hidden while this feature is locked. */
  functionId?: number;
  /** ID of an activity. The recommendation shows "进行中" while this activity is running. */
  activityId?: number;
  /** Name of a ranking. The player's rank replaces the description of the feature. */
  rankingName?: string;
  linkType?: number;
  linkParam?: string | number;
  /** Number of stars if the player has neglected the feature. */
  maxStar?: number;
  /** Number of stars if the player's power has reached the target. */
  minStar?: number;
  /** True if the feature is also recommended after a defeat. */
  display?: boolean;
  /**
   * If true, the window from which the fight was started stays closed when the player follows this
   * recommendation after a defeat.
   */
  closeUI?: boolean;
  /**
   * Target power for each player level, beginning with level 1. Without targets, the recommendation always
   * has `maxStar` stars.
   */
  data?: StrongTarget[];
  source?: StrongSource[];
  /**
   * Codes of features in `abilitySources.ts`. The total power of these features is compared with the target
   * power.
   */
  affectType?: number[];
}

export interface StrongTarget {
  /** Target power of the recommended feature for one player level. */
  ta?: number;
  /**
   * The recommendation has `maxStar` stars until the feature's power exceeds this fraction of the target
   * power, such as 0.6.
   */
  rate?: number;
}

/** Place where material is obtained. */
export interface StrongSource {
  linktype?: number;
  linkparam?: string | number;
  name?: string;
  content?: string;
}

export const rules: TableRules = {
  refs: { StrengthenDatas: { functionId: 'OpenFunctionData' } },
};
