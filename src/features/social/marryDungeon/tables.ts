import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** Rewarded runs per day, and the drop group of the rewards. */
    MARRY_DUNGEON_NUM: number;
    MARRY_DUNGEON_DROP_ID: number;
  }
}

export const rules: TableRules = {
  refs: { SystemParamData: { MARRY_DUNGEON_DROP_ID: 'DropGroupData' } },
};
