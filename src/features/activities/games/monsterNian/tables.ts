declare module '#features/bosses/tables' {
  interface RankAward {
    /** Activity points that the place brings in addition. */
    integralReward?: number;
  }
}

export type {};
