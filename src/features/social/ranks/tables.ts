import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface RankData {
    /** Whether the ranking window shows this ranking. Other windows use the other rankings. */
    showInUI?: boolean;
    /** Label of the tab. */
    desc?: string;
    /** Format of a value, as markup. If it is empty, the value is shown as an amount. */
    rankDesc?: string;
    funcId?: number;
  }
  interface SystemParamData {
    /** Number of times that the player can worship in each ranking, until the next reset. */
    RANK_WORSHIP_NUM_MAX: number;
    /** ID of the schedule that resets the worship, in `CycleData`. */
    RANK_RESET_CYCLE_ID: number;
  }
}

export const rules: TableRules = {
  refs: { RankData: { funcId: 'OpenFunctionData' }, SystemParamData: { RANK_RESET_CYCLE_ID: 'CycleData' } },
};
