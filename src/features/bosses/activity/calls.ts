import { calls } from '#platform/core/remote/calls';

/**
 * A boss that all players fight together during `BOSS_BEFAIL_ACT_ID`. When it dies or the time is over, the server
 * sends the rewards for the damage ranking by mail. If it was killed, each player in the ranking can also claim
 * `BOSS_BEFAIL_KILL_AWARD`. The rewards for the ranking are in the row `rankReward` of the activity. Players can fight
 * again after a defeat. Set `bossBefailAwardGet` to false when the next boss appears.
 */
export const befailCalls = calls('Player', {
  structs: { BossBefailInfo: { hp: 'double', maxHp: 'double' } },
  hall: { reqBossBefailInfo: '', reqChallenegBossBefail: '', reqGetBossBefailAward: '' },
  client: {
    /**
     * `myRankStr` is the player's row in the damage ranking. Its `rid` is 0 if the player has done no damage.
     */
    onBossBefailInfo: 'bossStr: BossBefailInfo, myRankStr: RRoomRankInfo',
    onChallenegBossBefail: 'ret: int',
    /** Sent to all players when the boss appears or disappears. */
    onUpdateBossBefailState: 'isLive: bool',
    onGetBossBefailAward: 'ret: int',
  },
});
