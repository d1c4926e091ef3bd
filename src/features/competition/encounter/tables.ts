declare module '#data/tables' {
  interface SystemParamData {
    /** Seconds until a free challenge returns. */
    ENCOUNT_COUNT_TIME: number;
    /** Number of free challenges that return each day. */
    ENCOUNT_REFLASH_COUNT: number;
    /** Price of one more challenge, in ingots. */
    ENCOUNTER_COUNT_INGOT_NUM: number;
    /** Duration of a fight, in seconds. */
    ENCOUNT_ROOM_TIMEOUT: number;
  }
}

/** Row of `RankAwardData` with the rewards of the ladder. */
export const AWARDS = 2;
export const SCENE_TYPE = 10;
/** VIP rights: more purchases, and winning all fights without fighting. */
export const [MORE_PURCHASES, SWEEP_ALL] = [1, 19];
