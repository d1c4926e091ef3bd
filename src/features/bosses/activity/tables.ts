import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface SystemParamData {
    /** ID of the activity in which the boss appears. */
    BOSS_BEFAIL_ACT_ID: number;
    /** Drop group of the reward that each ranked player can claim when the boss is dead. */
    BOSS_BEFAIL_KILL_AWARD: number;
  }
}

export const rules: TableRules = {
  refs: {
    SystemParamData: { BOSS_BEFAIL_ACT_ID: 'ActivityMgrData', BOSS_BEFAIL_KILL_AWARD: 'DropGroupData' },
  },
};
