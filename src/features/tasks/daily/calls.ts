import { calls } from '#platform/core/remote/calls';

export const dailyTaskCalls = calls('Player', {
  structs: {
    /** `state` is 0 while the task is under way, 1 when it is done, 2 once its reward is taken. */
    TaskProgress: { taskId: 'int', num: 'int', state: 'int' },
    /** `state` is 0 until the prize is earned, then 1, and 2 once it is taken. */
    ActiveAwardState: { id: 'int', value: 'int', state: 'int' },
  },
  hall: {
    receiveDailyActiveAward: 'id: int',
    receiveMonthActiveAward: 'id: int',
    receiveTeamDungeonRewards: 'finishNow: bool',
    receiveMentorDungeonRewards: 'finishNow: bool',
    refreshMentorDungeonStar: '',
    enterMentorDungeonRoom: 'battleId: int',
  },
  client: {
    onSyncDailyTaskList: 'list: TaskProgress[]',
    onSyncDailyActiveAwards: 'list: ActiveAwardState[]',
    onSyncMonthActiveAwards: 'list: ActiveAwardState[]',
    onDailyTaskChanged: 'task: TaskProgress',
    onReceiveDailyActiveAward: 'id: int, ret: int, items: ItemInfo[]',
    onReceiveMonthActiveAward: 'id: int, ret: int, items: ItemInfo[]',
    onReceiveTeamDungeonRewards: 'ret: int, items: ItemInfo[]',
    onReceiveMentorDungeonRewards: 'ret: int, items: ItemInfo[]',
  },
});

export const hangUpExpCalls = calls('Player', {
  structs: {
    /** `status` is 0 free, 1 in use, 2 used up; `num` uses were taken. */
    HangUpExpState: { multiple: 'int', status: 'int', num: 'int', startTime: 'uint' },
  },
  hall: { startSpeedUpExp: 'multiple: int', hangUpExpOneClick: '' },
  client: {
    onSyncHangUpExpList: 'list: HangUpExpState[]',
    onStartSpeedUpExp: 'multiple: int, ret: int',
    onHangUpExpInfoChanged: 'multiple: int, info: HangUpExpState',
    onHangUpExpOneClick: 'ret: int',
  },
});

export const prestigeCalls = calls('Player', {
  structs: { PrestigeRecycle: { taskId: 'int', num: 'int' } },
  hall: { upgradePerstigeLevel: '', recoverPerstige: 'taskId: int', recoverPerstigeAll: '' },
  client: {
    onSyncPerstigeTaskList: 'list: TaskProgress[]',
    onSyncPrestigeRecycleList: 'list: PrestigeRecycle[]',
    onPrestigeTaskChanged: 'task: TaskProgress',
    onUpgradePerstigeLevel: 'ret: int, level: int',
    onRecoverPerstige: 'taskId: int, ret: int',
    onRecoverPerstigeAll: 'ret: int',
  },
});
