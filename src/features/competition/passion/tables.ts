import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    BubblePointData: BubblePointData[];
  }

  interface SystemParamData {
    /** Number of lines. */
    BUBBLE_POINT_ROOM_NUM: number;
    /** Maximum number of players in one line, which is a copy of the scene. */
    BUBBLE_POINT_PERSON_NUM: number;
    BUBBLE_POINT_ACTIVITY_ID: number;
    /** Maximum number of boxes that a player can get per day. */
    BUBBLE_POINT_AWARD_NUM: number;
    /** Number of seconds until the player gets the next box. */
    BUBBLE_POINT_AWARD_INTERVAL: number;
    /** Position of the seats on the map, as "x,y". */
    BUBBLE_POINT_SEAT_POS: string;
  }
}

/** Rewards of passion chat for players within a range of levels. */
export interface BubblePointData {
  id: number;
  name?: string;
  /** The client doesn't use this column. */
  cityId?: number;
  /** Lowest player level of the range. */
  levelLowerLimit: number;
  /** Highest player level of the range. */
  levelUpperLimit: number;
  /** Additional reward for players in a seat. */
  specialDropId?: number;
  /** Contents of a box. */
  oneReward: number;
  /** Contents of a box during the `doubleType` schedules of the activity. */
  twoReward: number;
  /** Highest amount of money that a player can get in passion chat per day. 0 for no money. */
  moneyMax?: number;
}

export const rules: TableRules = {
  refs: {
    BubblePointData: {
      specialDropId: 'DropGroupData',
      oneReward: 'DropGroupData',
      twoReward: 'DropGroupData',
    },
    SystemParamData: { BUBBLE_POINT_ACTIVITY_ID: 'ActivityMgrData' },
  },
};
