import { calls } from '#platform/core/remote/calls';

export const playTimeCalls = calls('Player', {
  hall: {
    getAntiAddicStatus: '',
    getTotalOnlineTime: '',
    vertifyFcm: '',
    /** Neither is kept or logged by the client. */
    tencentRealNameRegister: 'name: string, identity: string',
  },
  client: {
    /** 0 for whom the rules of playing time apply. */
    onGetAntiAddicStatus: 'status: int',
    onGetTotalOnlineTime: 'seconds: int, counted: int',
    onAntiAddictionKickOff: 'restSeconds: int',
    onTencentRealNameRegister: 'ret: int',
  },
});
