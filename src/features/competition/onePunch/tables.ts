declare module '#data/tables' {
  interface Tables {
    PunchHegemonyData: { id: number; name?: string }[];
    PunchScheduleData: PunchScheduleData[];
  }

  interface SystemParamData {
    /** Schedule of the applications, as a row of `CycleData`. */
    FIGHT_MATH_APPLY_CYCLE: number;
    /** Schedule of each later stage, as a row of `CycleData`. */
    FIGHT_MATH_CYCLE: number;
  }
}

/** Stage of the tournament. */
export interface PunchScheduleData {
  id: number;
  scheduleDescribe?: string;
  mathTime?: string;
  /** Stakes: currency kinds and amounts. */
  consume?: { type: number; num: number }[];
}
