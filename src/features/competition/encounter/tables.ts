declare module '#data/tables' {
  interface SystemParamData {
    /** Number of seconds after which the player gets a free challenge. */
    ENCOUNT_COUNT_TIME: number;
    /** Number of free challenges that the player gets per day in this way. */
    ENCOUNT_REFLASH_COUNT: number;
    /** Price of an additional challenge, in ingots. */
    ENCOUNTER_COUNT_INGOT_NUM: number;
    /** Duration of a fight, in seconds. */
    ENCOUNT_ROOM_TIMEOUT: number;
  }
}

/** ID of the `RankAwardData` row with the rewards of the ladder. */
export const AWARDS = 2;
export const SCENE_TYPE = 10;
/** Kinds of VIP bonuses: buying more challenges, and winning all challenges without a fight. */
export const [MORE_PURCHASES, SWEEP_ALL] = [1, 19];
