/*
 * Declares the calls for login and role creation: requests to the gateway, and the client calls
 * that answer `createRole`, `getName` and `login` with a code or the requested data.
 */
import { calls } from '#platform/core/remote/calls';

export const accountCalls = calls('Account', {
  first: 1001,
  client: {
    onCreateRole: 'code: int, rid: int48',
    onGetName: 'name: string, sex: int',
    onLogin: 'ret: int, rid: int48',
    onServerTimeZone: 'timeZone: int, realTimeAddTime: int',
  },
  gateway: {
    createRole: 'name: string, jobId: int, sex: int',
    getName: 'sex: int',
    login: 'username: string, password: string, localIp: string, svrId: int, isAdult: int, extra: string',
    platformAuth: 'extra: string',
    startGame: '',
  },
});
