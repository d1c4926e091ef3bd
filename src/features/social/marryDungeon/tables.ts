import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** Victories of a day that bring something, and what. */
    MARRY_DUNGEON_NUM: number;
    MARRY_DUNGEON_DROP_ID: number;
  }
}

export const rules: TableRules = {
  refs: { SystemParamData: { MARRY_DUNGEON_DROP_ID: 'DropGroupData' } },
};
