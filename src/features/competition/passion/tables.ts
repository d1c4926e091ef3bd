import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    BubblePointData: BubblePointData[];
  }

  interface SystemParamData {
    /** Maximum number of players in a line. */
    BUBBLE_POINT_PERSON_NUM: number;
    BUBBLE_POINT_ACTIVITY_ID: number;
    /** Maximum number of boxes for a player. */
    BUBBLE_POINT_AWARD_NUM: number;
    /** Seconds between two boxes. */
    BUBBLE_POINT_AWARD_INTERVAL: number;
    /** "x,y" on the city's map. */
    BUBBLE_POINT_SEAT_POS: string;
  }
}

/** Rewards of passion chat for a range of levels. */
export interface BubblePointData {
  id: number;
  name?: string;
  cityId?: number;
  levelLowerLimit: number;
  levelUpperLimit: number;
  specialDropId?: number;
  oneReward: number;
  twoReward: number;
  /** Maximum money gained; 0 for none. */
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
