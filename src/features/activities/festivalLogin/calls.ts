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
     * Signs in on a day. A missed day costs `moneyNum`. After a success, the server sends `continuousLoginSignResult`
     * and `onContinuousLoginSign(0)`, otherwise only the latter with the reason.
     */
    continuousLoginSign: 'id: int, day: int',
    /** Opens the activity's red packet, which each player can do once. The server chooses its content. */
    continuousLoginReceiveRedPackets: 'id: int',
    getContinuousLoginRedPacketRecords: 'id: int',
  },
  answers: {
    getContinuousLoginRedPacketRecords: 'onGetRedPacketRecords',
  },
  client: {
    /** State of the activities in ContinuousLoginData. Also sent at midnight. */
    onContinuousLoginList: 'list: ContinuousLogin[]',
    onContinuousLoginSign: 'ret: int',
    continuousLoginSignResult: 'id: int, day: int, items: ItemInfo[]',
    onContinuousLoginReceiveRedPackets: 'id: int, ret: int, items: ItemInfo[]',
    onGetRedPacketRecords: 'id: int, logs: RedPacketLog[]',
  },
});
