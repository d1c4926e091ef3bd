import { calls } from '#platform/core/remote/calls';

export const dailyTaskCalls = calls('Player', {
  structs: {
    /** `state` is 0 for open tasks, 1 for finished ones and 2 after the reward was claimed. */
    TaskProgress: { taskId: 'int', num: 'int', state: 'int' },
    /** `state` is 0 for locked awards, 1 for those that can be claimed and 2 for claimed ones. */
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
    /** `status` is 0 if available, 1 in use and 2 if used up. `num` is the number of uses taken. */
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
