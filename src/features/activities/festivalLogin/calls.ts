import { calls } from '#platform/core/remote/calls';

/** Signing in day by day, in the activities that the game holds by itself. */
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
