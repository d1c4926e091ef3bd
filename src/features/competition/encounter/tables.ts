declare module '#data/tables' {
  interface SystemParamData {
    /** Last rank at which players can win fights without fighting. */
    ENCOUNTER_MOP_RANK: number;
    /** Number of additional challenges that players can buy per day. Add `arenaBuyCount` of their VIP level. */
    ENCOUNTER_PURCHASE_MAX: number;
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
