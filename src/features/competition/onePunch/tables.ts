declare module '#data/tables' {
  interface Tables {
    PunchHegemonyData: { id: number; name?: string }[];
    PunchScheduleData: PunchScheduleData[];
  }

  interface SystemParamData {
    /** Cycles of the applications, and of each further stage. */
    FIGHT_MATH_APPLY_CYCLE: number;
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
