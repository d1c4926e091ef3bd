import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** Drop group of the reward for adult verification. */
    HORTOR_ANTI_ADDIC_AWARD: number;
  }
}

export const rules: TableRules = {
  refs: { SystemParamData: { HORTOR_ANTI_ADDIC_AWARD: 'DropGroupData' } },
};
