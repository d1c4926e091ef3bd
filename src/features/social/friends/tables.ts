declare module '#data/tables' {
  interface SystemParamData {
    /** Maximum number of players whom a player can follow. */
    FOLLOW_MAX_NUM: number;
    /** Maximum number of followers. */
    FOLLOWER_MAX_NUM: number;
    BLACKLIST_MAX_NUM: number;
    /** Number of gifts per day that a player can send. */
    FOLLOW_SEND_GIFT_NUM: number;
    /** Number of gifts per day that a player can accept. */
    FOLLOW_ACCEPT_GIFT_NUM: number;
  }
}

export {};
