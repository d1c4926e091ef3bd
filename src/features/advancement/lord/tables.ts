import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** ID of the item that the player needs to change the name. */
    CHANGE_NAME_COST_ITEM_ID: number;
    CHANGE_SEX_COST_ITEM_ID: number;
  }
}
declare module '#hud/tables' {
  interface LeaderHeadPic {
    /** Name of the portrait. */
    headName?: string;
    namePic?: number;
    /** Description of the portrait. */
    headdes?: string;
    /** Type of the unlock condition. 1: player level, 2: main stage, 3: VIP level, 4: none. */
    headActivationStyle?: number;
    /** Value that the player must have reached: a level, the ID of a round in CopyData, or a VIP level. */
    headActivationData?: number;
  }
}

export const rules: TableRules = {
  refs: { SystemParamData: { CHANGE_NAME_COST_ITEM_ID: 'ItemData', CHANGE_SEX_COST_ITEM_ID: 'ItemData' } },
};
