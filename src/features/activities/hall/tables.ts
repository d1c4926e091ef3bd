import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    LinkServerData: LinkServerData[];
  }

  interface SystemParamData {
    /** How often some fights may be fought in a day. */
    ENCOUNTER_CHALLENGE_FREE_COUNT: number;
    OUTSIDE_BOSS_USER_CHALLEGE_NUM: number;
    S_BOSS_TIMES: number;
  }
}

declare module '#ui/tables' {
  /** A recurring activity. Its times are ids of schedules in "CycleData". */
  interface ActivityMgrData {
    /** How its row in the hall looks: 1 plain, 2 with a number, 3 with a bar. */
    type?: number;
    /** The page of the hall, from 1. */
    pageType?: number;
    funcId?: number;
    order?: number;
    /** The picture behind its row. */
    res?: string;
    cycleDesc?: string;
    /** Times of double rewards. */
    doubleType?: number[];
    doubleDesc?: string;
    /** When it is announced, and what: 1 its opening, 2 its double rewards, 3 it is always there. */
    preCycleIdArr?: number[];
    preType?: number;
    preLink?: number;
    preLinkParam?: string;
    /** Seconds behind the announcement for which a reminder stands. */
    remindDuration?: number;
    /** 2: announced until it ends; 3: a button above the menu while it runs. */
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
    /** Played across servers: always, or from a day in "LinkServerData". */
    crossLabel?: boolean;
    linkId?: number;
  }
}

export interface LinkServerData {
  id: number;
  /** The day of the server from which it plays with others. */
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
