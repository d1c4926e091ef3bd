import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    LinkServerData: LinkServerData[];
  }

  interface SystemParamData {
    /** Free fights a day against encounters. */
    ENCOUNTER_CHALLENGE_FREE_COUNT: number;
    /** Fights a day against world bosses. */
    OUTSIDE_BOSS_USER_CHALLEGE_NUM: number;
    /** Fights a day in the window `OutSideView`. */
    S_BOSS_TIMES: number;
  }
}

declare module '#ui/tables' {
  /** A recurring activity. Its times are IDs of schedules in `CycleData`. */
  interface ActivityMgrData {
    /** Form of the row: 1 plain, 2 with a number, 3 with a bar. */
    type?: number;
    /** Page of the hall, from 1. */
    pageType?: number;
    funcId?: number;
    order?: number;
    /** Background image of the row. */
    res?: string;
    cycleDesc?: string;
    /** Schedules of double rewards. */
    doubleType?: number[];
    doubleDesc?: string;
    /** Schedules of the announcements. */
    preCycleIdArr?: number[];
    /** The announced event: 1 the opening, 2 double rewards, 3 none, because the activity is always open. */
    preType?: number;
    preLink?: number;
    preLinkParam?: string;
    /** Seconds for which the reminder shows after the announcement. */
    remindDuration?: number;
    /** 2: the announcement stays until the activity ends. 3: a button above the menu shows while the activity is open. */
    onGoing?: number;
    textLink?: number;
    textLinkParam?: string;
    btnLink?: number;
    btnLinkParam?: string;
    shopLink?: number;
    shopLinkParam?: string;
    shopBtnSkin?: string;
    rules?: string;
    showItems?: number[];
    /** Whether players of several servers always take part. */
    crossLabel?: boolean;
    /** Entry of `LinkServerData` with the day from which players of several servers take part. */
    linkId?: number;
  }
}

export interface LinkServerData {
  id: number;
  /** Day of the server from which players of several servers take part. */
  days?: number;
}

export const rules: TableRules = {
  refs: {
    ActivityMgrData: {
      funcId: 'OpenFunctionData',
      doubleType: 'CycleData',
      preCycleIdArr: 'CycleData',
      showItems: 'ItemData',
      linkId: 'LinkServerData',
    },
  },
};
