import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface RankData {
    /** Shows the ranking in the ranking window. Other screens request the rest. */
    showInUI?: boolean;
    /** Tab label. */
    desc?: string;
    /** Markup for a value. Values are shown as amounts if empty. */
    rankDesc?: string;
    funcId?: number;
  }
  interface SystemParamData {
    /** Maximum number of worships per ranking and period. */
    RANK_WORSHIP_NUM_MAX: number;
    /** Schedule of the periods, as a row of `CycleData`. */
    RANK_RESET_CYCLE_ID: number;
  }
}

export const rules: TableRules = {
  refs: { RankData: { funcId: 'OpenFunctionData' }, SystemParamData: { RANK_RESET_CYCLE_ID: 'CycleData' } },
};
