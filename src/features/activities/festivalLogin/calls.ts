import { calls } from '#platform/core/remote/calls';

/** Calls for the sign-in activities from the game's tables. */
export const continuousLoginCalls = calls('Player', {
  structs: {
    ContinuousLogin: {
      id: 'int',
      startTime: 'uint',
      stopTime: 'uint',
      redPacket: 'int',
      items: 'SignInDay[]',
    },
  },
  hall: {
    continuousLoginSign: 'id: int, day: int',
    continuousLoginReceiveRedPackets: 'id: int',
    getContinuousLoginRedPacketRecords: 'id: int',
  },
  client: {
    onContinuousLoginList: 'list: ContinuousLogin[]',
    onContinuousLoginSign: 'ret: int',
    continuousLoginSignResult: 'id: int, day: int, items: ItemInfo[]',
    onContinuousLoginReceiveRedPackets: 'id: int, ret: int, items: ItemInfo[]',
    onGetRedPacketRecords: 'id: int, logs: RedPacketLog[]',
  },
});
