import { calls } from '#platform/core/remote/calls';

/**
 * The player sends a car on the way, which arrives after `DART_CAR_COST_TIME` seconds. Until then, other players can
 * rob it. Each successful robbery takes one share from the reward, which is `dropNum` times `dropId`. A car can be
 * robbed twice. The reward is doubled if the escort has started during a `doubleType` schedule of the activity.
 */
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
      /** Quality of the car. */
      type: 'int',
      robTime: 'uint',
      /** True if the robber has won. */
      result: 'bool',
      /** True if the owner has won a fight against the robber since then. */
      isRevenged: 'bool',
    },
  },
  hall: {
    reqDartCarList: '',
    /**
     * Starts an escort with a car of the quality `dartCarType`. Raises `dartCarNum`. Ignore `type`: on a slow line, it can be the
     * quality before an upgrade that the player has already paid for.
     */
    reqStartDartCar: 'type: int',
    /** Pays for a better `dartCarType`. `mode` 0: the next one, 1: the best one. */
    reqDartCarLeverUp: 'mode: int',
    /** Claims the reward at the end of an escort. The server then sets `dartCarType` to 1. */
    reqFinishDartCar: '',
    /** Pays for finishing the escort at once. */
    reqFinishDartCarNow: '',
    /** Fights against the owner of a car in a DartCarRoom. Raises `robDartCarNum`. */
    reqRobDartCar: 'rid: int48, svrId: int',
    /**
     * Fights against the player `rid`, who has robbed the player's car at the time `robTime`. Possible until a victory.
     */
    reqRevengeDartCar: 'rid: int48, robTime: uint',
  },
  client: {
    /** The player's own escort. `startTime` is 0 without one. Also sent when the car was robbed, without `records`. */
    onLoadDartCar: 'type: int, startTime: uint, robTimes: int, records: DartCarRecord[]',
    /** Cars that the player can rob. */
    onDartCarList: 'cars: DartCar[]',
    onStartDartCar: 'ret: int, type: int, startTime: uint',
    onFinishDartCar: 'ret: int, type: int, robTimes: int',
    onFinishDartCarNow: 'ret: int, type: int, robTimes: int, items: ItemInfo[]',
    onRobDartCar: 'ret: int, rid: int48',
    onRevengeDartCar: 'ret: int, rid: int48, robTime: uint',
    onDartCarLeverUp: 'ret: int',
    /** Sent to both players after a robbery. */
    onDartCarAddRecord: 'records: DartCarRecord[]',
  },
});
