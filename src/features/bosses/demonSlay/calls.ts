import { calls } from '#platform/core/remote/calls';

export const demonSlayCalls = calls('Player', {
  hall: {
    reqEnterCutSoulRoom: '',
    reqStarCutSoulRoom: '',
    reqCallCutSoulBoss: '',
    reqGetCutSoulExp: '',
    reqSpeedUpCutSoul: '',
  },
  client: {
    onEnterCutSoulRoom: 'ret: int',
    onStarCutSoulRoom: 'ret: int, startTime: uint',
    onCallCutSoulBoss: 'ret: int, startTime: uint',
    onGetCutSoulExp: 'ret: int',
    onSpeedUpCutSoul: 'ret: int',
  },
});
