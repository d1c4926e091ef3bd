import { calls } from '#platform/core/remote/calls';

/** Calls for the sign-in activities from the game's tables. */
export const continuousLoginCalls = calls('Player', {
  structs: {
    ContinuousLogin: {
      id: 'int',
      startTime: 'uint',
      stopTime: 'uint',
      /** 1 if the player has opened the activity's red packet. */
      redPacket: 'int',
      items: 'SignInDay[]',
    },
  },
  hall: {
    /**
     * If the sign-in is possible, the server sends `continuousLoginSignResult`. Otherwise, it sends the reason with
     * `onContinuousLoginSign`.
     */
    continuousLoginSign: 'id: int, day: int',
    continuousLoginReceiveRedPackets: 'id: int',
    getContinuousLoginRedPacketRecords: 'id: int',
  },
  answers: {
    getContinuousLoginRedPacketRecords: 'onGetRedPacketRecords',
  },
  client: {
    onContinuousLoginList: 'list: ContinuousLogin[]',
    onContinuousLoginSign: 'ret: int',
    continuousLoginSignResult: 'id: int, day: int, items: ItemInfo[]',
    onContinuousLoginReceiveRedPackets: 'id: int, ret: int, items: ItemInfo[]',
    onGetRedPacketRecords: 'id: int, logs: RedPacketLog[]',
  },
});
