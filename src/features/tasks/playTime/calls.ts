import { calls } from '#platform/core/remote/calls';

export const playTimeCalls = calls('Player', {
  hall: {
    getAntiAddicStatus: '',
    /** Sent by players with limited playing time. */
    getTotalOnlineTime: '',
    /**
     * Asks for the result of the identity check. The answer is `onGetAntiAddicStatus`. The client never sends this
     * call.
     */
    vertifyFcm: '',
    /**
     * Sends the player's name and identity number. The client must not store or log them. If `ret` is 0, the client
     * asks the player to log in again. The client never sends this call.
     */
    tencentRealNameRegister: 'name: string, identity: string',
  },
  answers: {
    vertifyFcm: 'onGetAntiAddicStatus',
  },
  client: {
    /** `status` is 0 if the playing time of the player is limited, otherwise 1. */
    onGetAntiAddicStatus: 'status: int',
    /**
     * `seconds` is today's playing time. `counted` is the part of the required rest of 5 hours that has already passed;
     * 0 if the player doesn't have to rest.
     */
    onGetTotalOnlineTime: 'seconds: int, counted: int',
    /** Tells the player to rest for `restSeconds`. End the connection 10 seconds later, with `connectError(24)`. */
    onAntiAddictionKickOff: 'restSeconds: int',
    onTencentRealNameRegister: 'ret: int',
  },
});
