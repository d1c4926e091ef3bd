import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    StrongestKingData: StrongestKingData[];
  }

  interface SystemParamData {
    /** The schedule of the settlements. */
    KING_AWARD_TIME: number;
    /** What points bring, by steps that count from 1. */
    KING_BONUS_POINT_LIST: Readonly<Record<number, { point: number; drop: number }>>;
    KING_CHALLENGE_FREE_COUNT: number;
    /** Seconds of a duel. */
    KING_ROOM_TIMEOUT: number;
    /** What one more challenge costs, by the number of the purchase. */
    KING_COUNT_INGOT_NUM: Readonly<Record<number, { num: number; moneyType: number }>>;
  }
}

/** A grade of the ladder. The first one is the highest. */
export interface StrongestKingData {
  id: number;
  name?: string;
  /** The same in a few signs. */
  grade2?: string;
  grade?: number;
  /** Of its picture, behind "icon_". */
  res?: string;
  winIntegral?: number;
  loseIntegral?: number;
  /** The last rank in it. */
  rankingMax?: number;
  /** So many of its first places may challenge the next grade. */
  upgradeMin?: number;
  seasonAwards?: number;
  /** For those who reach it, once. */
  upgradeGrade?: number;
}

export const rules: TableRules = {
  refs: { StrongestKingData: { seasonAwards: 'DropGroupData', upgradeGrade: 'DropGroupData' } },
};
