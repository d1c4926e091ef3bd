import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** ID of the drop group that adults get for verifying their age. */
    HORTOR_ANTI_ADDIC_AWARD: number;
  }
}

export const rules: TableRules = {
  refs: { SystemParamData: { HORTOR_ANTI_ADDIC_AWARD: 'DropGroupData' } },
};
