import { calls, type Struct } from '#platform/core/remote/calls';

export const turntableOperationCalls = calls('Player', {
  structs: {
    /** Result of a spin: the cell that was hit, and the items that were won. */
    SpinResult: { index: 'int', items: 'ItemInfo[]' },
    /**
     * Result of a spin on a turntable with a jackpot. `specialAward` is the amount won from the jackpot,
     * `poolNum` the amount that is left in it.
     */
    PoolSpinResult: { posId: 'int', Items: 'ItemInfo[]', specialAward: 'int48', poolNum: 'int48' },
    /** A prize in the log. Older entries have `itemId` and `num` instead of `Items`. */
    SpinLog: {
      name: 'string',
      time: 'uint',
      rid: 'int48',
      Items: 'ItemInfo[]?',
      itemId: 'int?',
      num: 'int?',
      specialAward: 'int48?',
      posId: 'int?',
    },
  },
  hall: {
    getTurntableOperInfo: 'id: int48',
    /** `times` is the number of spins. */
    startTurnOper: 'id: int48, times: int',
    getTurntableOperHistory: 'id: int48',
    /** Claims a reward for a number of spins. `place` is its position in `finish`, from 1. */
    receiveFinishRewardOper: 'id: int48, place: int',
    reqPoolTurntablePoolNum: 'id: int48',
    reqPoolTurntable: 'id: int48, times: int',
    getPoolTurntableHistory: 'id: int48',
  },
  answers: {
    getTurntableOperInfo: 'onTurntableOperInfo',
    reqPoolTurntablePoolNum: 'onGetPoolTurntablePoolNum',
  },
  client: {
    /**
     * `num` counts the spins since the last reset, `total` all spins. `excludes` contains the cells that can't be hit
     * again before a reset. `freeTime` is the time of the next free spin, 0 for none. `finishList` contains the state
     * of each reward in `finish`: 0 not reached, 1 can be claimed, 2 claimed.
     */
    onTurntableOperInfo:
      'id: int48, num: int, freeTime: uint, excludes: int[], resetTimes: int, total: int, finishList: int[]',
    onStartTurnOper: 'id: int48, results: SpinResult[], ret: int, freeTime: uint',
    onGetTurntableOperHistory: 'id: int48, logs: SpinLog[]',
    onReceiveFinishRewardOper: 'id: int48, ret: int, items: ItemInfo[]',
    onGetPoolTurntablePoolNum: 'id: int48, poolNum: int48',
    onPoolTurntable: 'id: int48, ret: int, unused: int, results: PoolSpinResult[]',
    onGetPoolTurntableHistory: 'id: int48, logs: SpinLog[]',
  },
});

/** Calls for the turntables from the game's tables. */
export const standingTurntableCalls = calls('Player', {
  structs: {
    /** The fields have the same meaning as in `onTurntableOperInfo`. */
    TurntableState: {
      id: 'int',
      num: 'int',
      excludes: 'int[]',
      freeTime: 'uint',
      startTime: 'uint',
      stopTime: 'uint',
      resetTimes: 'int',
      total: 'int',
      finishList: 'int[]',
    },
  },
  hall: {
    startTurn: 'id: int, times: int',
    getTurntableHistory: 'id: int',
    getTurntableList: '',
    /** `place` is the position of the reward in `finish`, from 1. */
    receiveFinishReward: 'id: int, place: int',
  },
  answers: {
    getTurntableList: 'onTurntableList',
  },
  client: {
    onStartTurn: 'id: int, results: SpinResult[], ret: int, freeTime: uint',
    onGetTurntableHistory: 'id: int, logs: SpinLog[]',
    onTurntableList: 'list: TurntableState[]',
    onReceiveFinishReward: 'ret: int, items: ItemInfo[]',
  },
});

export type SpinLog = Struct<'SpinLog'>;
