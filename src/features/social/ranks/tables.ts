import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface RankData {
    /** Has a tab of its own. Others are asked for by their own screens. */
    showInUI?: boolean;
    /** The tab's label. */
    desc?: string;
    /** How an entry's value is written, in markup; without it as an amount. */
    rankDesc?: string;
    funcId?: number;
  }
  interface SystemParamData {
    /** Worships for each ranking and period, and the schedule that begins a new period. */
    RANK_WORSHIP_NUM_MAX: number;
    RANK_RESET_CYCLE_ID: number;
  }
}

export const rules: TableRules = {
  refs: { RankData: { funcId: 'OpenFunctionData' }, SystemParamData: { RANK_RESET_CYCLE_ID: 'CycleData' } },
};
