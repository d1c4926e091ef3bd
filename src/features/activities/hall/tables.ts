import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    LinkServerData: LinkServerData[];
  }

  interface SystemParamData {
    /** Number of free fights per day on the encounter ladder. */
    ENCOUNTER_CHALLENGE_FREE_COUNT: number;
    /** Number of fights per day against world bosses. */
    OUTSIDE_BOSS_USER_CHALLEGE_NUM: number;
    /** Number of fights per day in the window `OutSideView`. */
    S_BOSS_TIMES: number;
  }
}

declare module '#ui/tables' {
  /** A recurring activity. Its times are IDs of schedules in `CycleData`. */
  interface ActivityMgrData {
    /** Layout of the activity's row: 1 plain, 2 with a counter, 3 with a progress bar. */
    type?: number;
    /** Number of the page in `ActivityHallView`, from 1. */
    pageType?: number;
    funcId?: number;
    order?: number;
    /** Background image of the row. */
    res?: string;
    /** Text about the times of the activity. */
    cycleDesc?: string;
    /** IDs of the schedules with double rewards. */
    doubleType?: number[];
    /** Text about the times with double rewards. */
    doubleDesc?: string;
    /** IDs of the schedules for the announcement. */
    preCycleIdArr?: number[];
    /**
     * Event that is announced: 1 for the start of the activity, 2 for its double rewards. 3 if the activity is always
     * open.
     */
    preType?: number;
    /** Link of the announcement, with `preLinkParam`. */
    preLink?: number;
    preLinkParam?: string;
    /** Seconds for which the reminder is shown after the end of the announcement. */
    remindDuration?: number;
    /**
     * 2 if the announcement stays until the activity ends. 3 if a button above the menu is shown while the activity is
     * open.
     */
    onGoing?: number;
    /** Link of the button for fighting, with `textLinkParam`. */
    textLink?: number;
    textLinkParam?: string;
    /** Link of a further button, with `btnLinkParam`. */
    btnLink?: number;
    btnLinkParam?: string;
    /** Link of the button for the activity's shop, with `shopLinkParam`. */
    shopLink?: number;
    shopLinkParam?: string;
    /** Skin of the button for the shop. */
    shopBtnSkin?: string;
    /** Text that explains the activity. */
    rules?: string;
    showItems?: number[];
    /** Whether players of several servers take part from the first day on. */
    crossLabel?: boolean;
    /** ID of the row in `LinkServerData` with the first day on which players of several servers take part. */
    linkId?: number;
  }
}

export interface LinkServerData {
  id: number;
  /** Number of the day, counted from the server's opening, from which players of several servers take part. */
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
