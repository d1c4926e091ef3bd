import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** One of each is taken. */
    CHANGE_NAME_COST_ITEM_ID: number;
    CHANGE_SEX_COST_ITEM_ID: number;
  }
}
declare module '#hud/tables' {
  interface LeaderHeadPic {
    headName?: string;
    namePic?: number;
    headdes?: string;
    /** What unlocks it: 1 the level, 2 the main stage, 3 the VIP level, 4 nothing. */
    headActivationStyle?: number;
    headActivationData?: number;
  }
}

export const rules: TableRules = {
  refs: { SystemParamData: { CHANGE_NAME_COST_ITEM_ID: 'ItemData', CHANGE_SEX_COST_ITEM_ID: 'ItemData' } },
};
