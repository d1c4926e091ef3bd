import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** Number of runs per day for which the player gets a reward. */
    MARRY_DUNGEON_NUM: number;
    /** ID of the drop group with the rewards. */
    MARRY_DUNGEON_DROP_ID: number;
  }
}

export const rules: TableRules = {
  refs: { SystemParamData: { MARRY_DUNGEON_DROP_ID: 'DropGroupData' } },
};
