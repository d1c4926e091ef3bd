import { calls } from '#platform/core/remote/calls';

export const befailCalls = calls('Player', {
  structs: { BossBefailInfo: { hp: 'double', maxHp: 'double' } },
  hall: { reqBossBefailInfo: '', reqChallenegBossBefail: '', reqGetBossBefailAward: '' },
  client: {
    /** Who has done no damage has an empty place. */
    onBossBefailInfo: 'bossStr: BossBefailInfo, myRankStr: RRoomRankInfo',
    onChallenegBossBefail: 'ret: int',
    onUpdateBossBefailState: 'isLive: bool',
    onGetBossBefailAward: 'ret: int',
  },
});
