import { calls } from '#platform/core/remote/calls';

export const playTimeCalls = calls('Player', {
  hall: {
    getAntiAddicStatus: '',
    getTotalOnlineTime: '',
    vertifyFcm: '',
    /** Sends the player's name and identity number. The client must not store or log them. */
    tencentRealNameRegister: 'name: string, identity: string',
  },
  client: {
    /** `status` is 0 if the playing time of the player is limited. */
    onGetAntiAddicStatus: 'status: int',
    onGetTotalOnlineTime: 'seconds: int, counted: int',
    onAntiAddictionKickOff: 'restSeconds: int',
    onTencentRealNameRegister: 'ret: int',
  },
});
