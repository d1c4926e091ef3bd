import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** What proving to be an adult brings on the host that checks it. */
    HORTOR_ANTI_ADDIC_AWARD: number;
  }
}

export const rules: TableRules = {
  refs: { SystemParamData: { HORTOR_ANTI_ADDIC_AWARD: 'DropGroupData' } },
};
