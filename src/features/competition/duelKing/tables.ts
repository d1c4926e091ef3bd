import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    StrongestKingData: StrongestKingData[];
  }

  interface SystemParamData {
    /** Number of additional challenges that players can buy per day. */
    KING_PURCHASE_MAX: number;
    /** Seconds that a player must wait before asking for other opponents. */
    KING_REFLASH_CD: number;
    /** ID of the `CycleData` row with the times when seasons end. */
    KING_AWARD_TIME: number;
    /** Rewards for the points that players get for duels. The key is the number of the reward, from 1. */
    KING_BONUS_POINT_LIST: Readonly<Record<number, { point: number; drop: number }>>;
    /** Number of free duels per day, from which `kingCount` starts. */
    KING_CHALLENGE_FREE_COUNT: number;
    /** Duration of a duel, in seconds. */
    KING_ROOM_TIMEOUT: number;
    /** Price of an additional challenge. The key is the number of the purchase, from 1. */
    KING_COUNT_INGOT_NUM: Readonly<Record<number, { num: number; moneyType: number }>>;
  }
}

/** Grade of the duel ladder. ID 1 is the highest grade. */
export interface StrongestKingData {
  id: number;
  name?: string;
  /** Short name of the grade. */
  grade2?: string;
  /** The client doesn't use this column. */
  grade?: number;
  /** Name of the icon, without "icon_". */
  res?: string;
  /** The client doesn't use this column. */
  winIntegral?: number;
  /** The client doesn't use this column. */
  loseIntegral?: number;
  /** Last rank that belongs to the grade. */
  rankingMax?: number;
  /** Number of players, from the top of the grade, who can challenge the next grade. */
  upgradeMin?: number;
  /** Drop group that players of this grade get at the end of a season. */
  seasonAwards?: number;
  /** Drop group of the reward for reaching the grade. Each player gets it once. */
  upgradeGrade?: number;
}

export const rules: TableRules = {
  refs: { StrongestKingData: { seasonAwards: 'DropGroupData', upgradeGrade: 'DropGroupData' } },
};
