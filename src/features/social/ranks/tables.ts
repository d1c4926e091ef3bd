import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface RankData {
    /** Whether the ranking window shows this ranking. Other windows use the other rankings. */
    showInUI?: boolean;
    /** Label of the ranking's tab. */
    desc?: string;
    /**
     * Format of the ranked value, as markup. Without a format, the value is shown like an amount of money, for example
     * 12.3万.
     */
    rankDesc?: string;
    funcId?: number;
  }
  interface SystemParamData {
    /** Number of times that the player can worship in each ranking, until the next reset. */
    RANK_WORSHIP_NUM_MAX: number;
    /** ID of the schedule in `CycleData` that allows the player to worship again. */
    RANK_RESET_CYCLE_ID: number;
  }
}

export const rules: TableRules = {
  refs: { RankData: { funcId: 'OpenFunctionData' }, SystemParamData: { RANK_RESET_CYCLE_ID: 'CycleData' } },
};
