declare module '#features/bosses/tables' {
  interface RankAward {
    /** Points of the activity, besides. */
    integralReward?: number;
  }
}

export type {};
