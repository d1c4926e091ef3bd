import { calls } from '#platform/core/remote/calls';

export const escortCalls = calls('Player', {
  structs: {
    /** Car that a player escorts. `type` is its quality, as ID in DartCarData. `startTime` is in server seconds. */
    DartCar: {
      rid: 'int48',
      svrId: 'int',
      name: 'string',
      type: 'int',
      /** Number of times that the car was robbed. */
      robTimes: 'int',
      startTime: 'uint',
    },
    /** Robbery. `name` is the name of the robber, `oname` the name of the player whose car was robbed. */
    DartCarRecord: {
      rid: 'int48',
      svrId: 'int',
      name: 'string',
      oname: 'string',
      type: 'int',
      robTime: 'uint',
      result: 'bool',
      isRevenged: 'bool',
    },
  },
  hall: {
    reqDartCarList: '',
    reqStartDartCar: 'type: int',
    /** `mode` 0: upgrade to the next quality, 1: upgrade to the best quality. */
    reqDartCarLeverUp: 'mode: int',
    /** Claims the reward at the end of an escort. */
    reqFinishDartCar: '',
    /** Pays for finishing the escort at once. */
    reqFinishDartCarNow: '',
    reqRobDartCar: 'rid: int48, svrId: int',
    reqRevengeDartCar: 'rid: int48, robTime: uint',
  },
  client: {
    /** The player's own escort. `startTime` is 0 without one. */
    onLoadDartCar: 'type: int, startTime: uint, robTimes: int, records: DartCarRecord[]',
    onDartCarList: 'cars: DartCar[]',
    onStartDartCar: 'ret: int, type: int, startTime: uint',
    onFinishDartCar: 'ret: int, type: int, robTimes: int',
    onFinishDartCarNow: 'ret: int, type: int, robTimes: int, items: ItemInfo[]',
    onRobDartCar: 'ret: int, rid: int48',
    onRevengeDartCar: 'ret: int, rid: int48, robTime: uint',
    onDartCarLeverUp: 'ret: int',
    onDartCarAddRecord: 'records: DartCarRecord[]',
  },
});
