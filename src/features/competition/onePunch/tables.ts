declare module '#data/tables' {
  interface Tables {
    PunchHegemonyData: { id: number; name?: string }[];
    PunchScheduleData: PunchScheduleData[];
  }

  interface SystemParamData {
    /** ID of the `CycleData` row with the time for applications. */
    FIGHT_MATH_APPLY_CYCLE: number;
    /** ID of the `CycleData` row with the start times of the stages after the application. */
    FIGHT_MATH_CYCLE: number;
  }
}

/** Stage of the tournament. */
export interface PunchScheduleData {
  /** Same number as `state` in `onFighterMathInfo`. */
  id: number;
  scheduleDescribe?: string;
  mathTime?: string;
  /** Stakes that players can bet in this stage, with their currency type and amount. */
  consume?: { type: number; num: number }[];
}
