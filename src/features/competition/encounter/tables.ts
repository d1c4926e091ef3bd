declare module '#data/tables' {
  interface SystemParamData {
    /** Seconds in which a challenge comes back, and how many do so in a day. */
    ENCOUNT_COUNT_TIME: number;
    ENCOUNT_REFLASH_COUNT: number;
    /** What one more challenge costs, in ingots. */
    ENCOUNTER_COUNT_INGOT_NUM: number;
    /** Seconds of a fight. */
    ENCOUNT_ROOM_TIMEOUT: number;
  }
}

/** The row of "RankAwardData" with the prizes of the ladder. */
export const AWARDS = 2;
export const SCENE_TYPE = 10;
/** The rights of VIP levels: to buy more challenges, and to settle all fights at once. */
export const [MORE_PURCHASES, SWEEP_ALL] = [1, 19];
