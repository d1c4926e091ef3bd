import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    StrengthenDatas: StrengthenDatas[];
  }
}
declare module '#player/tables' {
  interface LeaderLevelData {
    /** Recommended power at this level. */
    la?: number;
  }
}

/** Entry of the power advice. */
export interface StrengthenDatas {
  id: number;
  /** Priority. Lower numbers come first. */
  youxianji?: number;
  pageType?: number;
  /**
   * ID of the game feature that must be unlocked for the entry to be listed. 0 if the entry is always listed.
   */
  functionId?: number;
  /** ID of an activity. The entry shows an icon while the activity is running. */
  activityId?: number;
  /** Name of a ranking. The player's rank replaces the description of the feature. */
  rankingName?: string;
  linkType?: number;
  linkParam?: string | number;
  maxStar?: number;
  minStar?: number;
  /** True if the entry is also recommended after a defeat. */
  display?: boolean;
  /** True if the link replaces the window that normally opens when the player returns to the main stage. */
  closeUI?: boolean;
  /**
   * Targets for each player level, beginning with level 1. An entry without targets always has `maxStar`
   * stars.
   */
  data?: StrongTarget[];
  source?: StrongSource[];
  /** Codes of the sources in `abilitySources.ts` whose total power is compared with the target. */
  affectType?: number[];
}

export interface StrongTarget {
  /** Power that the feature should add at this player level. */
  ta?: number;
  /** Fraction of the target up to which the entry has all stars, such as 0.6. */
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
