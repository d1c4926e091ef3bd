import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** Activity ID of the boss, and the drop group of the kill reward. */
    BOSS_BEFAIL_ACT_ID: number;
    BOSS_BEFAIL_KILL_AWARD: number;
  }
}

export const rules: TableRules = {
  refs: {
    SystemParamData: { BOSS_BEFAIL_ACT_ID: 'ActivityMgrData', BOSS_BEFAIL_KILL_AWARD: 'DropGroupData' },
  },
};
