declare module '#features/bosses/tables' {
  interface RankAward {
    /** Activity points that players on these places get in addition. */
    integralReward?: number;
  }
}

export type {};
