import { calls, type Struct } from '#platform/core/remote/calls';

/**
 * Calls for the turntables that operators configure. In `cfg`, a spin costs `consumeItemId` and `moneyType`.
 * `consumeNumberArr` and `moneyNumArr` contain the price of each spin since the last reset; later spins cost as much as
 * the last entry. A reset follows after `resetNum` spins, at most `resetNumLimit` times. With `isExclude`, each cell is
 * hit once before a reset. `finish` contains rewards for a number of spins; the client only claims those in
 * BestTurntableData. The server chooses the probabilities, and the time between free spins; the sample uses its own
 * fields `weights` and `freeEvery`. Type 18 has a jackpot: hitting a cell with a value in `poolRates` pays this share
 * of it, and `rankItemNums` are the shares for the best players of the ranking at the end. Each spin adds `point` to
 * the property `pointPropName`, and a part of its price to the jackpot, up to `maxPool`. The server chooses this part,
 * and sends the new jackpot to all players.
 */
export const turntableOperationCalls = calls('Player', {
  structs: {
    /** Result of a spin: the cell that was hit, from 1, and the items that were won. */
    SpinResult: { index: 'int', items: 'ItemInfo[]' },
    /**
     * Result of a spin on a turntable with a jackpot. `posId` is the cell, from 1. `specialAward` is the amount won
     * from the jackpot; then `Items` is empty. `poolNum` is the amount that is left in it.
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
    /** `times` is the number of spins: 1 or 10. */
    startTurnOper: 'id: int48, times: int',
    getTurntableOperHistory: 'id: int48',
    /**
     * Claims a reward for a number of spins. `place` is its position in `finish`, from 1. The client never sends this
     * call.
     */
    receiveFinishRewardOper: 'id: int48, place: int',
    /** Asks for the amount in the jackpot. */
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
    /** The last prizes of all players. The newest is first. */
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
    /**
     * State of a turntable in BestTurntableData. The fields have the same meaning as in `onTurntableOperInfo`. The
     * client doesn't use `startTime` and `stopTime`.
     */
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
    /**
     * The client replaces the states of the contained turntables. After a spin, it counts the spins itself, but needs
     * the new `finishList`: send it before `onStartTurn`, with the previous `num` and `total`.
     */
    onTurntableList: 'list: TurntableState[]',
    onReceiveFinishReward: 'ret: int, items: ItemInfo[]',
  },
});

export type SpinLog = Struct<'SpinLog'>;
