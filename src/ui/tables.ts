import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ActivityMgrData: ActivityMgrData[];
  }

  interface SystemParamData {
    /** ID of the exam in ActivityMgrData. */
    IMPERIAL_EXAM_ACTIVITY_ID: number;
  }

  /** Red point, or a group of them, with its conditions and its look. */
  interface RedPointData {
    isRoot?: boolean;
    /** Set if a check of a feature determines the state. All other points depend on their children. */
    isLeafNode?: boolean;
    /** Codes of the children. */
    childNodeList?: number[];
    /**
     * Number of red points below a parent, with an example of `numTypeParam`: 1 a single one, 2 for each number
     * ("3:7"), 3 for each row ("Table" or "Table.column"), 4 and 5 for each entry of a row's list
     * ("Table.list"), 6 for each value ("1,2,gem"), 7 for each entry of all rows' lists.
     */
    numType?: number;
    numTypeParam?: string;
    /**
     * Condition for rows and entries to get a red point: a column that must be set (["column"]), equal a value
     * (["column", 5]) or lie between two values (["column", 5, 9]). "!column" negates the condition.
     */
    childCondition?: (string | number)[];

    // The point stays off until these values are reached.
    levelLimit?: number;
    /** 1 stands for function 90081. */
    planId?: number;
    TaskId?: number;
    /** IDs of functions that must all be visible, unless the player has reached the level `preLevelShow`. */
    funcIdList?: number[];
    preLevelShow?: number;

    // Lists of values. The point is checked again when one of the values changes.
    subTypeList?: number[];
    currencyList?: number[];
    itemIdList?: number[];
    playerPropList?: string[];

    /** Set if the point is red until a control first shows it. */
    isLoginShow?: boolean;
    /** Set if the point is red until such a control is tapped. */
    isNeedClick?: boolean;
    /** Scene types in which a battle switches the point off. */
    isBattleShow?: number[];
    /** Seconds after which the point is switched on again. */
    isIntervalShow?: number[];
    isOpenClose?: number[];

    /** 1 dot, 2 pointing hand. */
    style?: number;
    /**
     * Position on the control: corners 1 top left, 2 top right, 3 bottom left, 4 bottom right; edges 5 top, 6
     * bottom, 7 left, 8 right; 9 centre.
     */
    position?: number;
    /** Offset from the position, as "x,y". */
    offset?: string;
    /** Set if the control stays visible without the point. Otherwise, it is shown and hidden with the point. */
    isItemShow?: boolean;
  }
}

export interface ActivityMgrData {
  id: number;
  /** IDs of the cycles in which the activity is open. */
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
