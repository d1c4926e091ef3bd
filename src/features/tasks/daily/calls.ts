import { calls } from '#platform/core/remote/calls';

export const dailyTaskCalls = calls('Player', {
  structs: {
    /** Progress of a task. `state` is 0 if the task is open, 1 if it is finished, 2 if its reward was claimed. */
    TaskProgress: { taskId: 'int', num: 'int', state: 'int' },
    /**
     * State of a reward for activity points. `state` is 0 if it can't be claimed yet, 1 if it can, 2 if it was claimed.
     */
    ActiveAwardState: { id: 'int', value: 'int', state: 'int' },
  },
  hall: {
    receiveDailyActiveAward: 'id: int',
    receiveMonthActiveAward: 'id: int',
    /** Claims today's reward. If `finishNow` is true, the player pays for the missing victories. */
    receiveTeamDungeonRewards: 'finishNow: bool',
    /** Claims today's reward. If `finishNow` is true, the player pays for the missing victories. */
    receiveMentorDungeonRewards: 'finishNow: bool',
    /** Pays for a better `mentorDungeonStar`. */
    refreshMentorDungeonStar: '',
    /** Starts the fight `mentorBattleId`, which uses up one of `mentorDungeonNpcNum`. */
    enterMentorDungeonRoom: 'battleId: int',
  },
  answers: {
    refreshMentorDungeonStar: '',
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
    /**
     * State of a multiplier. `status` is 0 if the player can use it, 1 if it is in use, 2 if it is used up. `num` is the
     * number of uses today.
     */
    HangUpExpState: { multiple: 'int', status: 'int', num: 'int', startTime: 'uint' },
  },
  hall: {
    /** Uses a multiplier for the experience while idle. The server also sets `expMultiple`. */
    startSpeedUpExp: 'multiple: int',
    /** Pays for using all multipliers at once. */
    hangUpExpOneClick: '',
  },
  client: {
    onSyncHangUpExpList: 'list: HangUpExpState[]',
    onStartSpeedUpExp: 'multiple: int, ret: int',
    onHangUpExpInfoChanged: 'multiple: int, info: HangUpExpState',
    onHangUpExpOneClick: 'ret: int',
  },
});

export const prestigeCalls = calls('Player', {
  structs: {
    /** Task that the player has missed `num` times on earlier days. */
    PrestigeRecycle: { taskId: 'int', num: 'int' },
  },
  hall: {
    /** Raises `prestigeLevel`, when `prestigeValue` has reached the `exp` of the next row in PrestigeLevelData. */
    upgradePerstigeLevel: '',
    /** Pays for the prestige points of a missed task. */
    recoverPerstige: 'taskId: int',
    recoverPerstigeAll: '',
  },
  client: {
    onSyncPerstigeTaskList: 'list: TaskProgress[]',
    onSyncPrestigeRecycleList: 'list: PrestigeRecycle[]',
    onPrestigeTaskChanged: 'task: TaskProgress',
    onUpgradePerstigeLevel: 'ret: int, level: int',
    onRecoverPerstige: 'taskId: int, ret: int',
    onRecoverPerstigeAll: 'ret: int',
  },
});
