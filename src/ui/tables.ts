import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ActivityMgrData: ActivityMgrData[];
  }

  interface SystemParamData {
    /** The quiz, in ActivityMgrData. */
    IMPERIAL_EXAM_ACTIVITY_ID: number;
  }

  /** A red point: whether it is one or many, what lights it, and how it looks. */
  interface RedPointData {
    isRoot?: boolean;
    /** A feature's own check lights it; all others follow their children. */
    isLeafNode?: boolean;
    /** Codes. */
    childNodeList?: number[];
    /**
     * Number of red points under a parent, with an example of `numTypeParam`: 1 a single one, 2 for each number ("3:7"),
     * 3 for each row ("Table" or "Table.column"), 4 and 5 for each entry of a row's list ("Table.list"), 6 for each value
     * ("1,2,gem"), 7 for each entry of all rows' lists.
     */
    numType?: number;
    numTypeParam?: string;
    /**
     * Rows and entries without a red point are left out by a column that must be set (["column"]), have a value
     * (["column", 5]) or lie between two (["column", 5, 9]). "!column" is the opposite.
     */
    childCondition?: (string | number)[];

    // Off before these are reached.
    levelLimit?: number;
    /** 1 stands for function 90081. */
    planId?: number;
    TaskId?: number;
    /** All of them must be shown, unless the player has reached the level of `preLevelShow`. */
    funcIdList?: number[];
    preLevelShow?: number;

    // Asked anew when one of these changes.
    subTypeList?: number[];
    currencyList?: number[];
    itemIdList?: number[];
    playerPropList?: string[];

    /** Red from the start until a control shows it. */
    isLoginShow?: boolean;
    /** Red until such a control is tapped. */
    isNeedClick?: boolean;
    /** Scene types: a battle there puts it out. */
    isBattleShow?: number[];
    /** Seconds after which it comes back. */
    isIntervalShow?: number[];
    isOpenClose?: number[];

    /** 1 a dot, 2 a pointing hand. */
    style?: number;
    /** Place on the control: corners 1 TL, 2 TR, 3 BL, 4 BR; edges 5 top, 6 bottom, 7 left, 8 right; 9 the middle. */
    position?: number;
    /** "x,y" from there. */
    offset?: string;
    /** The control stays when the point goes out. Without it, the control comes and goes with the point. */
    isItemShow?: boolean;
  }
}

export interface ActivityMgrData {
  id: number;
  /** When it is open. */
  cycleList?: number[];
}

export const rules: TableRules = {
  refs: {
    ActivityMgrData: { cycleList: 'CycleData' },
    RedPointData: {
      childNodeList: 'RedPointData.triggerType',
      funcIdList: 'OpenFunctionData',
      currencyList: 'MoneyListData',
      itemIdList: 'ItemData',
      TaskId: 'TaskDataNew',
    },
  },
  ends: { RedPointData: ['childNodeList'] },
};
