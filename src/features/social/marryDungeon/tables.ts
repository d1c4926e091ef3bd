import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** Number of rewarded runs per day. */
    MARRY_DUNGEON_NUM: number;
    /** Drop group of the rewards. */
    MARRY_DUNGEON_DROP_ID: number;
  }
}

export const rules: TableRules = {
  refs: { SystemParamData: { MARRY_DUNGEON_DROP_ID: 'DropGroupData' } },
};
