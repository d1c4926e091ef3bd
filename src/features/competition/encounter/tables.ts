declare module '#data/tables' {
  interface SystemParamData {
    /** Seconds after which the player gets one used challenge back. */
    ENCOUNT_COUNT_TIME: number;
    /** Maximum number of used challenges that a player gets back per day. */
    ENCOUNT_REFLASH_COUNT: number;
    /** Price of an additional challenge, in ingots. */
    ENCOUNTER_COUNT_INGOT_NUM: number;
    /** Duration of a fight, in seconds. */
    ENCOUNT_ROOM_TIMEOUT: number;
  }
}

/** ID of the `RankAwardData` row with the rewards of the encounter ladder. */
export const AWARDS = 2;
export const SCENE_TYPE = 10;
/** IDs of the VIP rights to buy more challenges, and to win all challenges without a fight. */
export const [MORE_PURCHASES, SWEEP_ALL] = [1, 19];
