import { calls } from '#platform/core/remote/calls';

export const playTimeCalls = calls('Player', {
  hall: {
    getAntiAddicStatus: '',
    getTotalOnlineTime: '',
    /** Asks for the result of the identity check. The answer is `onGetAntiAddicStatus`. */
    vertifyFcm: '',
    /** Sends the player's name and identity number. The client must not store or log them. */
    tencentRealNameRegister: 'name: string, identity: string',
  },
  answers: {
    vertifyFcm: 'onGetAntiAddicStatus',
  },
  client: {
    /** `status` is 0 if the playing time of the player is limited. */
    onGetAntiAddicStatus: 'status: int',
    /** `seconds` is today's playing time. `counted` is the part of the required rest that has already passed. */
    onGetTotalOnlineTime: 'seconds: int, counted: int',
    onAntiAddictionKickOff: 'restSeconds: int',
    onTencentRealNameRegister: 'ret: int',
  },
});
