import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    BubblePointData: BubblePointData[];
  }

  interface SystemParamData {
    /** How many have room in one line. */
    BUBBLE_POINT_PERSON_NUM: number;
    BUBBLE_POINT_ACTIVITY_ID: number;
    /** The most boxes that a player gets, and the seconds between two. */
    BUBBLE_POINT_AWARD_NUM: number;
    BUBBLE_POINT_AWARD_INTERVAL: number;
    /** "x,y" on the city's map. */
    BUBBLE_POINT_SEAT_POS: string;
  }
}

/** What passion chat brings to players of some levels. */
export interface BubblePointData {
  id: number;
  name?: string;
  cityId?: number;
  levelLowerLimit: number;
  levelUpperLimit: number;
  specialDropId?: number;
  oneReward: number;
  twoReward: number;
  /** The most money. */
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
