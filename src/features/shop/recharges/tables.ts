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

/** When the first payment is advertised; what is missing or 0 has a value of its own. */
export interface FirstRechargeAd {
  /** Seconds from one advert to the next. */
  time?: number;
  /** Adverts after each login. */
  count?: number;
  /** What the player must have reached and done. */
  level?: number;
  taskId?: number;
}

/** What the first payment brings while the cycle lasts. */
export interface FirstRecahrgeData {
  id: number;
  name?: string;
  dropId?: number;
  cycleId?: number;
}

/** What the payments of one day bring. */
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
  /** Ingots bought that day. */
  amount?: number;
  /** On its tab, and below it. */
  button?: string;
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
