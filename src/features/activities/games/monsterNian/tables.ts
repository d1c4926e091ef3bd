declare module '#features/bosses/tables' {
  interface RankAward {
    /** Additional activity points for the players on these places. */
    integralReward?: number;
  }
}

export type {};
