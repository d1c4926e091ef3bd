import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** The activity of the boss, and what his death brings. */
    BOSS_BEFAIL_ACT_ID: number;
    BOSS_BEFAIL_KILL_AWARD: number;
  }
}

export const rules: TableRules = {
  refs: {
    SystemParamData: { BOSS_BEFAIL_ACT_ID: 'ActivityMgrData', BOSS_BEFAIL_KILL_AWARD: 'DropGroupData' },
  },
};
