import { calls } from '#platform/core/remote/calls';

const round = 'groupId: int, bossId: int';

/**
 * `groupId` is a row of TimeChallengeData, and `bossId` the number of one of its rounds, from 1. The player can pass
 * each round once, in this order. In the sample, the rounds are never reset.
 */
export const limitedCalls = calls('Player', {
  structs: {
    LimitedPass: { bossId: 'int', isPass: 'bool' },
    /**
     * Player who has passed the round. `rank` begins with 1, for the player who was first. The client doesn't show
     * `passTime`.
     */
    LimitedRank: { rank: 'int', name: 'string', ability: 'int48', passTime: 'int', rid: 'int48' },
  },
  hall: {
    /** A victory gives `dropId` of the round. */
    reqChallengeLimitedTimeBoss: round,
    reqLimitedTimeBossRank: round,
  },
  client: {
    /** Sent after the login, once for each row of TimeChallengeData. */
    onSysLimitedTimeBoss: 'groupId: int, list: LimitedPass[]',
    onChallengeLimitedTimeBoss: 'ret: int, groupId: int, bossId: int',
    onLimitedTimeBossRank: 'groupId: int, bossId: int, list: LimitedRank[]',
  },
});

/** Opened by `reqChallengeLimitedTimeBoss`. */
export const limitedRoom = calls('LimitedTimeBossRoom', {
  base: 'LRoom',
  /** Same as in the request. */
  props: { groupId: 'int', bossId: 'int' },
  client: { onPass: 'items: ItemInfo[]', onFail: 'items: ItemInfo[]' },
});
