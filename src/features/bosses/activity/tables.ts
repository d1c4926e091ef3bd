import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** Activity ID of the boss. */
    BOSS_BEFAIL_ACT_ID: number;
    /** Drop group of the reward for the last blow. */
    BOSS_BEFAIL_KILL_AWARD: number;
  }
}

export const rules: TableRules = {
  refs: {
    SystemParamData: { BOSS_BEFAIL_ACT_ID: 'ActivityMgrData', BOSS_BEFAIL_KILL_AWARD: 'DropGroupData' },
  },
};
