import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    StrengthenDatas: StrengthenDatas[];
  }
}
declare module '#player/tables' {
  interface LeaderLevelData {
    /** The power that a player should have. */
    la?: number;
  }
}

/** A way to become stronger. */
export interface StrengthenDatas {
  id: number;
  /** Priority: the lower comes first. */
  youxianji?: number;
  pageType?: number;
  /** The row is listed while this is open; without one, always. */
  functionId?: number;
  /** The row is marked while this runs. */
  activityId?: number;
  /** The player's place in this ranking stands for the function's description. */
  rankingName?: string;
  linkType?: number;
  linkParam?: string | number;
  maxStar?: number;
  minStar?: number;
  /** Offered after a defeat. */
  display?: boolean;
  /** After a defeat its link takes the place of the screens that the battle returns to. */
  closeUI?: boolean;
  /** By the player's level, from 1. Without any, the row is not rated. */
  data?: StrongTarget[];
  source?: StrongSource[];
  /** Codes of the sources of power whose sum is compared with the target, as in the sample. */
  affectType?: number[];
}

export interface StrongTarget {
  /** The power that a player should have from it. */
  ta?: number;
  /** The share of it beyond which the stars begin to fall. */
  rate?: number;
}

/** Where materials are to be had. */
export interface StrongSource {
  linktype?: number;
  linkparam?: string | number;
  name?: string;
  content?: string;
}

export const rules: TableRules = {
  refs: { StrengthenDatas: { functionId: 'OpenFunctionData' } },
};
