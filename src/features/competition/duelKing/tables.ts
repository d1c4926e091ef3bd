import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    StrongestKingData: StrongestKingData[];
  }

  interface SystemParamData {
    /** ID of the cycle of the settlements. */
    KING_AWARD_TIME: number;
    /** Rewards for points, by step from 1. */
    KING_BONUS_POINT_LIST: Readonly<Record<number, { point: number; drop: number }>>;
    KING_CHALLENGE_FREE_COUNT: number;
    /** Duration of a duel, in seconds. */
    KING_ROOM_TIMEOUT: number;
    /** Price of one more challenge, by the number of the purchase. */
    KING_COUNT_INGOT_NUM: Readonly<Record<number, { num: number; moneyType: number }>>;
  }
}

/** Grade of the ladder. ID 1 is the highest grade. */
export interface StrongestKingData {
  id: number;
  name?: string;
  /** Short name. */
  grade2?: string;
  grade?: number;
  /** Name of the icon, without "icon_". */
  res?: string;
  winIntegral?: number;
  loseIntegral?: number;
  /** Lowest rank of the grade. */
  rankingMax?: number;
  /** Number of top ranks that may challenge the next grade. */
  upgradeMin?: number;
  seasonAwards?: number;
  /** Drop group of the one-time reward for reaching the grade. */
  upgradeGrade?: number;
}

export const rules: TableRules = {
  refs: { StrongestKingData: { seasonAwards: 'DropGroupData', upgradeGrade: 'DropGroupData' } },
};
