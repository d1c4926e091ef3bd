import { calls } from '#platform/core/remote/calls';

export const dailyTaskCalls = calls('Player', {
  structs: {
    /**
     * Progress of a task. `state` is 0 if the task is open, 1 if it is finished, 2 if its reward was claimed. `num` is
     * the reached part of `condValue`.
     */
    TaskProgress: { taskId: 'int', num: 'int', state: 'int' },
    /** State of a reward for activity points. `value` is the required number of points. */
    ActiveAwardState: { id: 'int', value: 'int', state: 'int' },
  },
  hall: {
    /** Claims a reward of ActiveAwardData, when `dailyActive` has reached its `value`. */
    receiveDailyActiveAward: 'id: int',
    /** Claims a reward of ActiveAwardData, when `monthActive` has reached its `value`. */
    receiveMonthActiveAward: 'id: int',
    /**
     * Claims today's reward for TEAM_DUNGEON_TASK_NUM victories (`teamDungeonRewardNum`). If `finishNow` is true, the
     * player pays TEAM_DUNGEON_TASK_COST for each victory that `teamDungeonNum` lacks. The server also sets
     * `teamDungeonRewardStatus`.
     */
    receiveTeamDungeonRewards: 'finishNow: bool',
    /**
     * Claims today's reward for MENTOR_DUNGEON_TASK_NUM victories (`mentorDungeonNum`). If `finishNow` is true, the
     * player pays MENTOR_DUNGEON_TASK_COST for each missing victory. The server also sets `mentorDungeonStatus`.
     */
    receiveMentorDungeonRewards: 'finishNow: bool',
    /** Pays for a better `mentorDungeonStar`. */
    refreshMentorDungeonStar: '',
    /**
     * Starts the fight `mentorBattleId`. A victory uses up one of `mentorDungeonNpcNum`, and sets the next
     * `mentorBattleId` with one star.
     */
    enterMentorDungeonRoom: 'battleId: int',
  },
  answers: {
    refreshMentorDungeonStar: '',
  },
  client: {
    /** Today's progress of all tasks in DailyTaskData. */
    onSyncDailyTaskList: 'list: TaskProgress[]',
    onSyncDailyActiveAwards: 'list: ActiveAwardState[]',
    onSyncMonthActiveAwards: 'list: ActiveAwardState[]',
    /**
     * When a task is finished, the server adds its `activeValue` to `dailyActive` and `monthActive`, and sends the
     * changed rewards.
     */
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
     * State of a multiplier. `status` is 0 if the player can use it, 1 if it is in use, 2 if it is used up. `num` is
     * the number of uses today, at most HANGUP_EXP_MULTIPLE_MAX. A use ends 1200 seconds after `startTime`.
     */
    HangUpExpState: { multiple: 'int', status: 'int', num: 'int', startTime: 'uint' },
  },
  hall: {
    /**
     * Uses a multiplier for the experience while idle. Only one can be in use. The server sets `expMultiple`, and sends
     * `onHangUpExpInfoChanged` at the start and at the end.
     */
    startSpeedUpExp: 'multiple: int',
    /**
     * Pays for the remaining uses of all multipliers, and gives experience for them at once. The server chooses how
     * much, and then sends `onSyncHangUpExpList`.
     */
    hangUpExpOneClick: '',
  },
  client: {
    /** All multipliers in HANGUP_EXP_MULTIPLE_LIST. */
    onSyncHangUpExpList: 'list: HangUpExpState[]',
    onStartSpeedUpExp: 'multiple: int, ret: int',
    onHangUpExpInfoChanged: 'multiple: int, info: HangUpExpState',
    onHangUpExpOneClick: 'ret: int',
  },
});

export const prestigeCalls = calls('Player', {
  structs: {
    /** Task that the player has missed on `num` earlier days. The sample counts up to 3 days. */
    PrestigeRecycle: { taskId: 'int', num: 'int' },
  },
  hall: {
    /** Raises `prestigeLevel`, when `prestigeValue` has reached the `exp` of the next row in PrestigeLevelData. */
    upgradePerstigeLevel: '',
    /**
     * Buys the prestige points of a missed task: `value` points for each missed day, at the price PRESTIGE_RECOVER_COST
     * for each point.
     */
    recoverPerstige: 'taskId: int',
    /** Buys the points of all missed tasks. To refuse, send `onCommonRet` instead of the answer. */
    recoverPerstigeAll: '',
  },
  client: {
    onSyncPerstigeTaskList: 'list: TaskProgress[]',
    onSyncPrestigeRecycleList: 'list: PrestigeRecycle[]',
    /** When a task is finished, the server adds its `value` to `prestigeValue`. */
    onPrestigeTaskChanged: 'task: TaskProgress',
    /** The client doesn't use `level`. It waits for the property `prestigeLevel`. */
    onUpgradePerstigeLevel: 'ret: int, level: int',
    onRecoverPerstige: 'taskId: int, ret: int',
    onRecoverPerstigeAll: 'ret: int',
  },
});
