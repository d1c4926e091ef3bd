import { calls } from '#platform/core/remote/calls';

/**
 * The player enters a room with monsters and starts a run, which takes 100 times the `time` of CutSoulDate, even if the
 * player leaves. While it lasts, send new monsters whenever the last ones are dead. After it, the player claims the
 * experience. One run per day is free. When a boss is killed, its items reach the bag at once. The server chooses them.
 */
export const demonSlayCalls = calls('Player', {
  hall: {
    /** Opens the scene for demon slaying. */
    reqEnterCutSoulRoom: '',
    /**
     * Starts a run. Set `lastCutSoulRoomStartTime` and `cutSoulRoomId`, and raise `cutSoulTimes`. The number of paid
     * runs per day is limited by `killDevilBuyCount` of the VIP level.
     */
    reqStarCutSoulRoom: '',
    /** Calls a boss, which uses up one of `cutSoulBossNum`. Send the boss with `refreshMonster`. */
    reqCallCutSoulBoss: '',
    /**
     * Claims the experience after the end of the run. Set `lastCutSoulExp`, add it to `cutSoulExp`, raise `cutSoulLv`
     * if the experience is sufficient (which costs the `exp` of the current level), and set `lastCutSoulRoomStartTime`
     * to 0.
     */
    reqGetCutSoulExp: '',
    /** Ends the run at once, for `CUTSOUL_SPEEDUP`. Subtract the remaining time from `lastCutSoulRoomStartTime`. */
    reqSpeedUpCutSoul: '',
  },
  client: {
    onEnterCutSoulRoom: 'ret: int',
    /** The client doesn't use `startTime`. */
    onStarCutSoulRoom: 'ret: int, startTime: uint',
    /** The client doesn't use `startTime`. */
    onCallCutSoulBoss: 'ret: int, startTime: uint',
    onGetCutSoulExp: 'ret: int',
    onSpeedUpCutSoul: 'ret: int',
  },
});
