declare module '#data/tables' {
  interface Tables {
    PunchHegemonyData: { id: number; name?: string }[];
    PunchScheduleData: PunchScheduleData[];
  }

  interface SystemParamData {
    /** The schedules of applications, and of all further stages. */
    FIGHT_MATH_APPLY_CYCLE: number;
    FIGHT_MATH_CYCLE: number;
  }
}

/** A stage of the tournament. */
export interface PunchScheduleData {
  id: number;
  scheduleDescribe?: string;
  mathTime?: string;
  /** What may be bet: kinds of money, and amounts. */
  consume?: { type: number; num: number }[];
}
