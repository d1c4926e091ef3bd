import { calls } from '#platform/core/remote/calls';

const round = 'groupId: int, bossId: int';

export const limitedCalls = calls('Player', {
  structs: {
    LimitedPass: { bossId: 'int', isPass: 'bool' },
    LimitedRank: { rank: 'int', name: 'string', ability: 'int48', passTime: 'int', rid: 'int48' },
  },
  hall: {
    reqChallengeLimitedTimeBoss: round,
    reqLimitedTimeBossRank: round,
  },
  client: {
    onSysLimitedTimeBoss: 'groupId: int, list: LimitedPass[]',
    onChallengeLimitedTimeBoss: 'ret: int, groupId: int, bossId: int',
    onLimitedTimeBossRank: 'groupId: int, bossId: int, list: LimitedRank[]',
  },
});

/** Opened by `reqChallengeLimitedTimeBoss`. */
export const limitedRoom = calls('LimitedTimeBossRoom', {
  base: 'LRoom',
  props: { groupId: 'int', bossId: 'int' },
  client: { onPass: 'items: ItemInfo[]', onFail: 'items: ItemInfo[]' },
});
