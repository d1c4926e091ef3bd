import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** Number of times per day that the player gets a reward in the marriage dungeon. */
    MARRY_DUNGEON_NUM: number;
    /** ID of the drop group with the rewards of the marriage dungeon. */
    MARRY_DUNGEON_DROP_ID: number;
  }
}

export const rules: TableRules = {
  refs: { SystemParamData: { MARRY_DUNGEON_DROP_ID: 'DropGroupData' } },
};
