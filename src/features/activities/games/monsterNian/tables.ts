declare module '#features/bosses/tables' {
  interface RankAward {
    /** Activity points that players in this range of the ranking get in addition to `award`. */
    integralReward?: number;
  }
}

export type {};
