import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    FirstRecahrgeData: FirstRecahrgeData[];
    DailyRechargeData: DailyRechargeData[];
  }

  interface SystemParamData {
    FIRST_RECHARGE_AD: FirstRechargeAd;
  }
}

/** Conditions and times of the adverts for the first payment. If a value is missing or 0, a default is used. */
export interface FirstRechargeAd {
  /** Seconds between closing an advert and showing the next one. */
  time?: number;
  /** Maximum number of adverts after each login. */
  count?: number;
  /** Level that the player must have reached. */
  level?: number;
  /** ID of the task that the player must have completed. */
  taskId?: number;
}

/** An offer for the player's first payment. It is available while its cycle is open. */
export interface FirstRecahrgeData {
  id: number;
  name?: string;
  dropId?: number;
  cycleId?: number;
}

/** The rewards for buying ingots on one day. */
export interface DailyRechargeData {
  id: number;
  items?: DailyRechargeTier[];
  funcId?: number;
  /** Lowest player level for these rewards. */
  minLv?: number;
  /** Highest player level for these rewards. */
  maxLv?: number;
  desc?: string;
}

export interface DailyRechargeTier {
  /** Number of the reward, from 1. */
  index: number;
  /** Number of ingots that the player must buy on the day. */
  amount?: number;
  /** Label of the tab. */
  button?: string;
  /** Text on the page of this reward. */
  desc?: string;
  dropId?: number;
}

export const rules: TableRules = {
  refs: {
    FirstRecahrgeData: { dropId: 'DropGroupData', cycleId: 'CycleData' },
    DailyRechargeData: { 'items.dropId': 'DropGroupData', funcId: 'OpenFunctionData' },
    SystemParamData: { 'FIRST_RECHARGE_AD.taskId': 'TaskDataNew' },
  },
};
