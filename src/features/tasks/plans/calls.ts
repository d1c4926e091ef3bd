import { calls } from '#platform/core/remote/calls';

export const planCalls = calls('Player', {
  structs: {
    /**
     * State of a stage. `state` is 0 if a task is open, 1 if all tasks are finished, 2 if the player has completed the
     * stage.
     */
    PlanBRecord: { planId: 'int', state: 'int', taskList: 'TaskProgress[]' },
    /** State of an achievement. `state` is 0 if it is open, 1 if it is finished, 2 if its reward was claimed. */
    AchievementTaskInfo: { taskId: 'int', num: 'int', state: 'int' },
    /** State of the reward for an achievement level. `state` is 1 if it was claimed. */
    AchievementAwardState: { id: 'int', state: 'int' },
  },
  hall: {
    /** Claims the reward of a finished task in a stage. */
    receivePlanBTaskAward: 'planId: int, taskId: int',
    /**
     * Completes a stage, after all its tasks. The server gives the rewards, also the unclaimed ones of the tasks, and
     * unlocks the game feature `functionId` of the stage. Then it raises the player's `planId`, and sends
     * `onSyncPlanBList` before the answer.
     */
    reportPlanB: 'planId: int',
    /** Pays for the open tasks of a stage. The server then completes the stage, as for `reportPlanB`. */
    passPlanB: 'planId: int',
    /**
     * Claims the reward of an achievement. The server adds `growExp` to `achieveExp`, raises `achieveLevel` if this is
     * enough, and sends the next achievement of the group with `onSyncAchievementList`.
     */
    receiveAchievementTaskAward: 'taskId: int',
    /**
     * Claims the reward for the achievement level `level`: `dropId`, and `limitDropId` if the player is within
     * `reachTime`.
     */
    receiveAchievementReachAward: 'level: int',
    /** Claims today's reward for the current achievement level. The server sets `achieveDailyAward` to 1. */
    receiveAchievementDailyAward: '',
  },
  client: {
    /** The current stage and all previous ones. `planId` starts at 1. */
    onSyncPlanBList: 'list: PlanBRecord[]',
    onPlanBChanged: 'plan: PlanBRecord',
    onReceivePlanBTaskAward: 'planId: int, taskId: int, ret: int, items: ItemInfo[]',
    onReportPlanB: 'planId: int, ret: int, items: ItemInfo[]',
    onPassPlanB: 'planId: int, ret: int',
    /** One achievement of each `groupId`: the first one with an unclaimed reward, or the last one. */
    onSyncAchievementList: 'list: AchievementTaskInfo[]',
    /** The claimed rewards of the levels. */
    onSyncAchievementAwardList: 'list: AchievementAwardState[]',
    onAchievementChanged: 'task: AchievementTaskInfo',
    onReceiveAchievementTaskAward: 'taskId: int, ret: int, items: ItemInfo[]',
    onReceiveAchievementReachAward: 'level: int, ret: int, items: ItemInfo[]',
    onReceiveAchievementDailyAward: 'ret: int, items: ItemInfo[]',
  },
});
