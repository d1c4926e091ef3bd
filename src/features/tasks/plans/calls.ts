import { calls } from '#platform/core/remote/calls';

export const planCalls = calls('Player', {
  structs: {
    /** `state` is 0 for open stages, 1 when all tasks are finished and 2 after the stage was completed. */
    PlanBRecord: { planId: 'int', state: 'int', taskList: 'TaskProgress[]' },
    /** `state` is 1 for claimed rewards. */
    AchievementAwardState: { id: 'int', state: 'int' },
  },
  hall: {
    receivePlanBTaskAward: 'planId: int, taskId: int',
    reportPlanB: 'planId: int',
    passPlanB: 'planId: int',
    receiveAchievementTaskAward: 'taskId: int',
    receiveAchievementReachAward: 'level: int',
    receiveAchievementDailyAward: '',
  },
  client: {
    onSyncPlanBList: 'list: PlanBRecord[]',
    onPlanBChanged: 'plan: PlanBRecord',
    onReceivePlanBTaskAward: 'planId: int, taskId: int, ret: int, items: ItemInfo[]',
    onReportPlanB: 'planId: int, ret: int, items: ItemInfo[]',
    onPassPlanB: 'planId: int, ret: int',
    onSyncAchievementList: 'list: TaskProgress[]',
    onSyncAchievementAwardList: 'list: AchievementAwardState[]',
    onAchievementChanged: 'task: TaskProgress',
    onReceiveAchievementTaskAward: 'taskId: int, ret: int, items: ItemInfo[]',
    onReceiveAchievementReachAward: 'level: int, ret: int, items: ItemInfo[]',
    onReceiveAchievementDailyAward: 'ret: int, items: ItemInfo[]',
  },
});
