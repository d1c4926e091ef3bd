import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ActivityMgrData: ActivityMgrData[];
  }

  interface SystemParamData {
    /** ID of the exam in ActivityMgrData. */
    IMPERIAL_EXAM_ACTIVITY_ID: number;
  }

  /** Red point, or several red points of the same kind, with conditions and appearance. */
  interface RedPointData {
    isRoot?: boolean;
    /**
     * Set if a feature's check switches the red point on. Otherwise, the red point is on while one of its child red
     * points is on.
     */
    isLeafNode?: boolean;
    /** Codes of the child red points. */
    childNodeList?: number[];
    /**
     * Determines how many red points the row creates below a parent. Examples of `numTypeParam` are in brackets. 1: one
     * point. 2: one for each number ("3:7"). 3: one for each row of a table ("Table" or "Table.column"). 4 and 5: one
     * for each entry of a list in a row ("Table.list"). 6: one for each value ("1,2,gem"). 7: one for each entry of a
     * list in all rows ("Table.list").
     */
    numType?: number;
    numTypeParam?: string;
    /**
     * Condition for a record to get a red point: a column that must be set (["column"]), be equal to a value
     * (["column", 5]) or lie between two values (["column", 5, 9]). "!column" negates the condition.
     */
    childCondition?: (string | number)[];

    /** Player level from which the red point can appear. */
    levelLimit?: number;
    /**
     * Stage of the target plan that the player must have reached. 1 only requires that the target plan is unlocked.
     */
    planId?: number;
    /** ID of the task that the player must have completed. */
    TaskId?: number;
    /** IDs of game features that must all be unlocked, unless the player has reached the level `preLevelShow`. */
    funcIdList?: number[];
    preLevelShow?: number;

    /** Item sub-types. The red point is checked again when the player gains or loses such an item. */
    subTypeList?: number[];
    /** Currency types. The red point is checked again when the player gains or spends such a currency. */
    currencyList?: number[];
    /** Item IDs. The red point is checked again when the player gains or loses one of these items. */
    itemIdList?: number[];
    /** Names of properties of the player. The red point is checked again when one of them changes. */
    playerPropList?: string[];

    /** Set if the red point disappears as soon as a control has shown it once after the login. */
    isLoginShow?: boolean;
    /** Set if the red point disappears when a control that shows it is tapped. */
    isNeedClick?: boolean;
    /** Types of scenes. A battle in such a scene switches the red point off. */
    isBattleShow?: number[];
    /**
     * Intervals in seconds, at the end of which the red point is switched on again after a battle or the opening of its
     * window.
     */
    isIntervalShow?: number[];
    /** Works like `isIntervalShow`. */
    isOpenClose?: number[];

    /** Appearance of the marker: 1 dot, 2 pointing hand. */
    style?: number;
    /**
     * Position on the control: corners 1 top left, 2 top right, 3 bottom left, 4 bottom right; edges 5 top, 6
     * bottom, 7 left, 8 right; 9 centre.
     */
    position?: number;
    /** Distance of the marker from `position` in pixels, as "x,y". */
    offset?: string;
    /**
     * Set if the control stays visible while the red point is off. Otherwise, the control is hidden with the
     * red point.
     */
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
