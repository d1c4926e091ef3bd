import { calls } from '#platform/core/remote/calls';

export const befailCalls = calls('Player', {
  structs: { BossBefailInfo: { hp: 'double', maxHp: 'double' } },
  hall: { reqBossBefailInfo: '', reqChallenegBossBefail: '', reqGetBossBefailAward: '' },
  client: {
    /**
     * `myRankStr` is the player's row in the damage ranking. It is empty if the player has done no damage.
     */
    onBossBefailInfo: 'bossStr: BossBefailInfo, myRankStr: RRoomRankInfo',
    onChallenegBossBefail: 'ret: int',
    /** Sent to all players when the boss appears or disappears. */
    onUpdateBossBefailState: 'isLive: bool',
    onGetBossBefailAward: 'ret: int',
  },
});
