import { calls } from '#platform/core/remote/calls';

export const escortCalls = calls('Player', {
  structs: {
    /** Times are in seconds of the server's clock. */
    DartCar: {
      rid: 'int48',
      svrId: 'int',
      name: 'string',
      type: 'int',
      /** Number of successful robberies. */
      robTimes: 'int',
      startTime: 'uint',
    },
    /** Robbery, with the names of the robber and of the robbed player. */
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
    /** `mode`: 0 for the next quality, 1 for the best one. */
    reqDartCarLeverUp: 'mode: int',
    reqFinishDartCar: '',
    reqFinishDartCarNow: '',
    reqRobDartCar: 'rid: int48, svrId: int',
    reqRevengeDartCar: 'rid: int48, robTime: uint',
  },
  client: {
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
