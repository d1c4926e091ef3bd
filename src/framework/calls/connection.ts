import { calls } from '#platform/core/remote/calls';

/** Calls from the server that control the connection, or create, change and remove entities. */
export const clientCalls = calls('Client', {
  first: 1103,
  counters: {
    connectError: 1,
    adjustTime: 2,
    setNetSeed: 3,
    adjustTimeLatacy: 4,
    createEntity: 5,
    removeEntity: 6,
    syncProperty: 7,
    recvSvrErr: 8,
    refEntity: 9,
  },
  server: {
    adjustTime: 'networkTime: uint, serverTime: uint',
    /** Corrects the client's time. `latacy` is the server's time minus that of the device, in milliseconds. */
    adjustTimeLatacy: 'latacy: uint',
    connectError: 'code: int8',
    /** `tid` is the `number` of the class. The client doesn't use `active`. */
    createEntity: 'eid: int48, tid: int, active: bool, props: ar',
    /** Shows the error `err` in a window. */
    recvSvrErr: 'err: string',
    /** Changes the properties of an entity, or creates it if it doesn't exist. */
    refEntity: 'eid: int48, tid: int, active: bool, props: ar',
    removeEntity: 'eid: int48',
    setNetSeed: 'seed: int, sn: int',
    syncProperty: 'data: ar',
  },
});

/** Calls from the client to the login server. */
export const gatewayCalls = calls('Gateway', {
  first: 1210,
  counters: { checkVersion: 11, heartBeat: 12, netStreamOk: 13, ackAdjustTime: 14 },
  server: {
    ackAdjustTime: 'clienttime: uint',
    checkVersion: 'version: int',
    heartBeat: 'networkTime: uint',
    netStreamOk: 'code: int8',
  },
});

// The client doesn't use the following calls. They are declared because the numbers of all classes depend on them.

export const battleCalls = calls('Battle', {
  first: 1070,
  server: {
    ackAdjustTime: 'clienttime: uint',
    checkVersion: 'version: int',
    fixCode: 'version: int, code: string',
    heartBeat: 'networkTime: uint',
    netStreamOk: 'code: int8',
  },
});

export const adminCalls = calls('Admin', {
  first: 1021,
  client: {
    onCheckAccount: 'code: int, privilege: string',
    recvMenu: 'jsonStr: string',
    resActivePlayer: 'jsonStr: string',
    resAvgServerOnline: 'avgMin: double',
    resData: 'jsonStr: lstring',
    resPlayerUpgradeRecord: 'jsonStr: string',
    resServerOnline: 'timestamp: int, jsonStr: string',
    resSumPlayerUpAndOff: 'jsonStr: string',
    resUpdateServerOnline: 'jsonStr: string',
    resUserBasic: 'username: string, role: string, rid: int48',
    resUserInfo: 'jsonStr: string',
  },
});
