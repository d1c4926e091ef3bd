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

/** Rules of the adverts for the first payment. Missing values and 0 stand for defaults. */
export interface FirstRechargeAd {
  /** Seconds between two adverts. */
  time?: number;
  /** Adverts per login. */
  count?: number;
  /** Required player level. */
  level?: number;
  /** Task that the player must have completed. */
  taskId?: number;
}

/** Offer for the first payment during a cycle. */
export interface FirstRecahrgeData {
  id: number;
  name?: string;
  dropId?: number;
  cycleId?: number;
}

/** Rewards for the payments of one day. */
export interface DailyRechargeData {
  id: number;
  items?: DailyRechargeTier[];
  funcId?: number;
  minLv?: number;
  maxLv?: number;
  desc?: string;
}

export interface DailyRechargeTier {
  index: number;
  /** Ingots that must be bought on the day. */
  amount?: number;
  /** Text on the tab. */
  button?: string;
  /** Text on the page. */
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
