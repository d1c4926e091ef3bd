import { calls } from '#platform/core/remote/calls';

export const planCalls = calls('Player', {
  structs: {
    /** `state` is 0 while the plan is under way, 1 when its tasks are done, 2 once it is completed. */
    PlanBRecord: { planId: 'int', state: 'int', taskList: 'TaskProgress[]' },
    /** 1 once it was taken. */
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
