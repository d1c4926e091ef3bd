declare module '#data/tables' {
  interface SystemParamData {
    /** Number of requests for help per day. */
    SEEK_HELP_TIMES: number;
    /** Number of rewarded fights for other players per day. */
    GIVE_HAND_TIMES: number;
  }
}

export {};
