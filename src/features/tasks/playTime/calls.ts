import { calls } from '#platform/core/remote/calls';

export const playTimeCalls = calls('Player', {
  hall: {
    getAntiAddicStatus: '',
    getTotalOnlineTime: '',
    vertifyFcm: '',
    /** The client neither stores nor logs the name and the identity number. */
    tencentRealNameRegister: 'name: string, identity: string',
  },
  client: {
    /** `status` is 0 if the rules apply to the player. */
    onGetAntiAddicStatus: 'status: int',
    onGetTotalOnlineTime: 'seconds: int, counted: int',
    onAntiAddictionKickOff: 'restSeconds: int',
    onTencentRealNameRegister: 'ret: int',
  },
});
