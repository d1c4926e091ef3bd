import { calls, type Struct } from '#platform/core/remote/calls';

/** Signing in day by day, in activities that operators configure. */
export const signInOperationCalls = calls('Player', {
  structs: {
    /** `status` is 0 still to come, 1 to be signed, 2 signed, 3 missed, 4 signed twice. */
    SignInDay: { day: 'int', status: 'int' },
    RedPacketLog: { name: 'string', items: 'ItemInfo[]' },
  },
  hall: {
    getSignInOperList: 'id: int48',
    /** Kind 1 pays for the double sign. */
    signInOperSign: 'id: int48, day: int, kind: int',
    signInOperReceiveRedPackets: 'id: int48',
    getSignInOperRedPacketRecords: 'id: int48',
  },
  client: {
    onGetSignInOperList: 'id: int48, redPacket: int, recharge: int48, days: SignInDay[]',
    onSignInOperSign: 'id: int48, ret: int',
    signInOperSignResult: 'id: int48, day: int, kind: int, items: ItemInfo[]',
    onSignInOperReceiveRedPackets: 'id: int48, ret: int, items: ItemInfo[]',
    onGetSignInOperRedPacketRecords: 'id: int48, logs: RedPacketLog[]',
  },
});

export type RedPacketLog = Struct<'RedPacketLog'>;
