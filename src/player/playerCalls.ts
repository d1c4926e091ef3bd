import { calls } from '#platform/core/remote/calls';

/** Requests to the server that are sent by methods of `Player` itself, not by a feature. */
export const requestCalls = calls('Player', {
  hall: {
    /** The client has no button that sends this call. */
    acceptTask: 'taskId: int',
    /** Command for developers. `numbers` is a JSON list. The server decides whether to allow it. */
    clientTest: 'command: string, numbers: string',
    /** Enters the city `cityId` of CitySceneData. The client has no button that sends this call. */
    enterCity: 'cityId: int, place: int',
    /** The client has no button that sends this call. */
    enterDungeon: 'dungeonId: int, level: int',
    /** The client has no button that sends this call. */
    enterLocal: 'roomId: int',
    /**
     * Reports that the platform has checked the player's identity. The server sets `AntiAddicAward` and sends the
     * reward with `onHortorAntiAddicSetAdult`.
     */
    hortorAntiAddicSetAdult: '',
    /** Enters the room `roomId`, in which a story takes place. */
    reqEnterPlotRoom: 'roomId: int',
    /** The client has no button that sends this call. */
    reqNpcDialog: 'npcId: int',
    /** Sent when the page goes to the background, and when it returns. Needs no answer. */
    syncActivate: 'isActive: bool',
  },
});

export const functionCalls = calls('Player', {
  structs: {
    FuncState: {
      /** ID in OpenFunctionData. */
      funcId: 'int',
      /** 0 closed, 1 and 2 open and visible, 3 open but hidden. */
      state: 'int',
    },
  },
  client: {
    /**
     * `isFirst` is true if the feature has been unlocked now. The client then announces it. The sample unlocks features
     * at their `openLevel` in OpenFunctionData, and gives their `openReward`.
     */
    onFuncStateChanged: 'funcId: int, state: int, isFirst: bool',
    /** States of all game features. Features without a state are closed. */
    onSyncNewFunc: 'functions: FuncState[]',
  },
});

export const taskCalls = calls('Player', {
  structs: {
    /**
     * `state` is 1 available, 4 accepted, 2 all conditions fulfilled, 3 completed, 5 failed. `valueList` contains the
     * progress of each condition in TaskDataNew. The client doesn't use `time`.
     */
    TaskInfo: { taskId: 'int', state: 'int', valueList: 'int[]', time: 'uint' },
  },
  hall: {
    /**
     * Claims the reward of a task whose conditions are fulfilled. The sample then sends the next main task, whose
     * `preTaskId` is this task, with `onAutoAcceptTask`. After the last task, it sends this task again.
     */
    reportTask: 'taskId: int',
  },
  client: {
    /** State of the accepted task. */
    acceptTaskResult: 'task: TaskInfo',
    /** The server has accepted a task for the player. */
    onAutoAcceptTask: 'task: TaskInfo',
    onFinishPartyTask: 'ret: int, taskId: int',
    onResetPartyTask: 'ret: int',
    /** `tasks` contains the open tasks, `doneIds` the completed ones. There must always be an open task. */
    onSyncTaskList: 'tasks: TaskInfo[], doneIds: int[]',
    /** The progress of a task has changed. If all conditions are fulfilled, also send `onTaskFinished`. */
    onTaskConditionChanged: 'task: TaskInfo',
    /** The client only uses `taskId`. */
    reportTaskResult:
      'taskId: int, ret: int, npcId: int, exp: int48, gold: int48, ingot: int48, items: ItemInfo[], time: uint',
  },
});

export const otherPlayerCalls = calls('Player', {
  structs: { PlayerDetail: { playerInfo: 'PlayerInfo' } },
  hall: {
    /** Asks for the profile of a player, by ID or by name. The other argument is 0 or empty. */
    getAnotherPlayerInfo: 'rid: int48, name: string',
    /** Asks for a short profile of the player `name`. `kind` is always 1. */
    lookPlayerDetailInfo: 'name: string, kind: int',
  },
  answers: {
    getAnotherPlayerInfo: 'onAnotherPlayerInfo',
  },
  client: {
    /** `isSameRealSvrId` is true if the player is on the same server. */
    onAnotherPlayerInfo: 'player: PlayerStruct, isSameRealSvrId: bool',
    /**
     * `text` is a JSON list of attributes, as `{ name, value }` or `{ name, details }`. `details` contains `{ name:
     * "value", value }` with the total, and `{ name: "valuelist", value }` with an object that contains the value of
     * each source.
     */
    onGetPropertyDetails: 'text: lstring',
    onLookPlayerDetailInfo: 'name: string, data: PlayerDetail[]',
  },
});

export const paymentCalls = calls('Player', {
  client: {
    /**
     * The player has paid for `num` packs of the row `chargeId` in ChargeData. `total` is the number of all packs of
     * this row that the player has bought.
     */
    onPaySuccess: 'chargeId: int, num: int, total: int',
    /** Reports a payment to the platform. `amount` is the number of gained VIP points, which a message shows. */
    onRecharge: 'chargeId: int, amount: int, orderId: string',
    onShareSuccess: 'ret: int',
  },
});

export const noticeCalls = calls('Player', {
  client: {
    /**
     * Scrolls an announcement over the screen. `text` is a JSON record `{ msg, beginTime, endTime, interval, repeat }`.
     * It appears every `interval` seconds between the two times, and scrolls `repeat` times.
     */
    onAddNoticeMsg: 'id: int, text: string',
    onChangeJob: 'ret: int',
    onChangeName: 'ret: int',
    onGetLotteryWheelHistory: 'id: int48, list: SpinLog[]',
    onHortorAntiAddicSetAdult: 'items: ItemInfo[]',
    /** Shows items that fly to the bag. */
    onNpcMineDrop: 'items: ItemInfo[]',
    /** Shows the message that the uses of wanted orders were reset. */
    onResetTokenUseTimes: 'value: int',
    /** Result of a slot machine. `idx` is the position of the prize, from 1. */
    onStartLottery: 'id: int48, idx: int, items: ItemInfo[], ret: int',
    /** Both times are in milliseconds. */
    onSyncServerTimeInfo: 'openTime: int48, combineTime: int48',
    /** Answers `wxSubscribe`. `items` is the reward for the player's first subscription, otherwise empty. */
    onWxSubscribe: 'id: int, time: uint, items: ItemInfo[]',
  },
});

/** Call that withdraws an announcement of the operator. */
export const withdrawalCalls = calls('Player', { client: { onDelNoticeMsg: 'id: int' } });

/** Calls without an effect. Most arguments aren't declared, because they are never read. */
export const ignoredCalls = calls('Player', {
  /** The client ignores this call. */
  client: {
    enterSceneOK: 'code: uint8',
    genTowerRankInfo: '',
    getGiftInfoResult: '',
    onAddBlackList: '',
    onAddEnemy: '',
    onAddFriend: '',
    onAddHoldemRecord: '',
    onAddRecord: '',
    onAddReqList: '',
    onAntiAddictionMsgPop: '',
    onArenaAddLog: '',
    onArenaBuyCount: '',
    onArenaChallenge: '',
    onArenaChallengeEnd: '',
    onArenaGetAward: '',
    onArenaInfo: '',
    onArenaRankList: '',
    onArenaReqAward: '',
    onArenaRevenge: '',
    onChallengeEverydayDemon: '',
    onChallengeEverydayExp: '',
    onChallengeEverydayGuard: '',
    onChangeIcon: 'ret: int',
    onOfflineAllMsg: 'id: int, messages: array',
    onOfflinePlayerMsg: 'id: int, messages: array',
    onServerTest: 'text: string',
    onUndertownTeamList: 'ret: int, page: int, teams: array',
  },
});
