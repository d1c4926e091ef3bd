import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DartCarData: DartCarData[];
  }

  interface SystemParamData {
    /** Duration of an escort, in seconds. */
    DART_CAR_COST_TIME: number;
    /** Price of the best quality, in bound ingots. */
    DART_CAR_MAX_LV_COST: number;
    /** Number of escorts per day. */
    DART_CAR_NUM: number;
    /** Number of robberies per day. */
    ROB_DART_CAR_NUM: number;
    /** Number of cars that the window shows at once. */
    DART_CAR_PAGE_LIMIT: number;
    /** Number of robberies that the window lists. */
    DART_CAR_RECORD_MAX_NUM: number;
    /** Milliseconds that a car needs for its way across the window. */
    DART_CAR_SPEED: number;
    /** ID of the activity that contains the periods with double rewards. */
    DART_CAR_ACT_ID: number;
  }
}

/** Quality of a car. The IDs have no gaps, and the last one is the best quality. */
export interface DartCarData {
  id: number;
  /** Same value as `id`. */
  color?: number;
  name?: string;
  /** Skin state of the frame that shows the quality. */
  skinstate?: string;
  /** Folder of the car's animation. */
  res?: string;
  /** ID of the drop group that the owner of the car and the robbers get as a reward. */
  dropId?: number;
  /** Number of times that the owner of the car gets the drop group `dropId`. */
  dropNum?: number;
  /** Number of times that a robber gets the drop group `dropId`. */
  missNum?: number;
  /** Number of times that the owner of the car gets the drop group `dropId` for a successful revenge. */
  revengeNum?: number;
  /** Currency type of the price for the next quality. */
  costType?: number;
  /** Price for the next quality. */
  costNum?: number;
  /** Currency type of the price for letting the car arrive immediately. */
  finishTpye?: number;
  /** Price for letting the car arrive immediately. */
  finishNum?: number;
}

export const rules: TableRules = {
  refs: { DartCarData: { dropId: 'DropGroupData', costType: 'MoneyListData', finishTpye: 'MoneyListData' } },
};
