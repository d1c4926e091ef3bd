import { calls } from '#platform/core/remote/calls';

export const demonSlayCalls = calls('Player', {
  hall: {
    /** Opens the scene for demon slaying. */
    reqEnterCutSoulRoom: '',
    /** Starts a fight. The server also sets `lastCutSoulRoomStartTime` and `cutSoulRoomId`. */
    reqStarCutSoulRoom: '',
    /** Calls a boss during the fight, which uses up one of `cutSoulBossNum`. */
    reqCallCutSoulBoss: '',
    /** Claims the experience after the end of the fight. The server then sets `lastCutSoulRoomStartTime` to 0. */
    reqGetCutSoulExp: '',
    /** Ends the fight at once, for an item. */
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
