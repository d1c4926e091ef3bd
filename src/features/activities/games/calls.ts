import { calls, type Struct } from '#platform/core/remote/calls';

/**
 * Calls for a boss that players of several servers fight together at fixed hours. In `cfg`, `datas` contains the bosses
 * with their schedule `refreshCycleId`, the reward `killRewardId` for the player who kills the boss, and the row
 * `rankingRewardId` of RankAwardData for the ranks by damage, which also give points. `integralRewardId` contains the
 * rewards for the points at the end of the activity. A cannon shot costs `itemNum` items `itemId`, a further buff the
 * next entry of `moneyNum`. The server sends all these rewards by mail.
 */
export const linkBossCalls = calls('Player', {
  structs: {
    /**
     * A player's place in the ranking by damage (`hurt`) or by points (`score`), sorted from place 1. `allRank` is 0
     * for players without a place.
     */
    LinkBossRank: {
      allRank: 'int',
      rid: 'int48',
      name: 'string',
      icon: 'int',
      hurt: 'int48?',
      score: 'int48?',
    },
  },
  hall: {
    reqLinkBossInfo: 'id: int48',
    reqLinkBossScoreRank: 'id: int48',
    getSubscribeLinkBossState: 'id: int48',
    /** Subscribes to the next boss, for the reward `subscribeReward`. */
    reqSubscribeLinkBoss: 'id: int48',
    /** Claims `subscribeReward` again, while the boss can be fought. */
    reqSubscribeLinkBossAward: 'id: int48',
    reqChallengeLinkBoss: 'id: int48',
    /** Fires a cannon at the boss. The server then calls `onLinkBossBullet` of the room. */
    reqLinkBossBullet: 'id: int48',
    /** Raises the player's attack. The server then calls `onLinkBossBuff` of the room. */
    reqLinkBossBuff: 'id: int48',
  },
  answers: {
    getSubscribeLinkBossState: 'onSubscribeLinkBossState',
  },
  client: {
    /**
     * `bossId` is the ID in `datas` of the last boss that has appeared. `inCycle` is true while the boss can be fought.
     */
    onLinkBossInfo:
      'id: int48, bossId: int, hp: int48, maxHp: int48, rankList: LinkBossRank[], myRank: LinkBossRank, inCycle: bool',
    onLinkBossScoreRank: 'id: int48, rankList: LinkBossRank[], myRank: LinkBossRank',
    /**
     * `state` is 0 without a subscription, 1 after `reqSubscribeLinkBoss`, 2 after `reqSubscribeLinkBossAward`. It is 0
     * again when the boss has gone.
     */
    onSubscribeLinkBossState: 'id: int48, state: int',
    onSubscribeLinkBoss: 'id: int48, ret: int, items: ItemInfo[]',
    onSubscribeLinkBossAward: 'id: int48, ret: int, items: ItemInfo[]',
    onChallengeLinkBoss: 'id: int48, ret: int',
    onLinkBossBullet: 'id: int48, ret: int',
    onLinkBossBuff: 'id: int48, ret: int',
    /** Sent to all players when a boss appears or has gone. */
    onUpdateLinkBossState: 'id: int48, isAlive: bool',
  },
});

/**
 * Calls for draws from prizes that the player has selected. In `cfg`, `datas` contains all prizes. The player selects
 * `chooseLimitNum[0]` prizes with `rewardQuality` 1, and so on. A draw costs `cost`, a later change of the selection
 * `changeCost`. `limitNum` is the maximum number of draws; 0 for no limit.
 */
export const wishDrawCalls = calls('Player', {
  structs: {
    WishDrawResult: { itemArr: 'ItemInfo[]' },
    WishDrawLog: { name: 'string', itemId: 'int', num: 'int', time: 'uint' },
  },
  hall: {
    getWishDrawOperInfo: 'id: int48',
    /** `times` is 1 or 10. */
    startWishDrawOper: 'id: int48, times: int',
    getWishDrawOperHistory: 'id: int48',
    /** Selects the possible prizes, by their `index` in the configuration. */
    changeWishDrawRewards: 'id: int48, indexes: int[]',
  },
  client: {
    /** `wishCount` is the number of draws so far. `indexes` contains the selected prizes. */
    onGetWishDrawOperInfo: 'id: int48, wishCount: int, indexes: int[]',
    onStartWishDrawOper: 'ret: int, id: int48, results: WishDrawResult[]',
    /** The last prizes of all players. The newest is first. */
    onGetWishDrawOperHistory: 'id: int48, logs: WishDrawLog[]',
    onChangeWishDrawRewards: 'ret: int, id: int48, indexes: int[]',
  },
});

/**
 * Calls for a board game with 26 cells. In `cfg`, `datas` contains the prizes, `finish` the rewards for `target` laps.
 * Each star raises the numbers of items in these rewards by the fraction `finishD`, up to `starLimitNum` stars. A throw
 * costs `cost`, new prizes `refreshCost` (only until `limitNum` changes), a new game after `cycleNum` laps `resetCost`. Ten
 * throws at once are possible up to the lap `quickUseLimit`.
 */
export const hillPaintCalls = calls('Player', {
  structs: {
    /** Throw of the dice: the new cell, from 1, and its prize. */
    HillPaintStep: { curPos: 'int', item: 'ItemInfo' },
  },
  hall: {
    getHillPaintInfo: 'id: int48',
    /** `times` is 1 or 10. */
    throwHillPaintDice: 'id: int48, times: int',
    /** Claims a reward for a number of laps. `reward` is its position in `finish`, from 1. */
    getHillPaintReward: 'id: int48, reward: int',
    /**
     * Asks for new prizes on the board, which the server draws. This is free after `freeTime`. The server then sets the
     * next `freeTime`; the sample after 8 hours.
     */
    changeHillPaintRewards: 'id: int48',
    /**
     * Starts a new game with a further star, when the player has finished all laps and claimed all rewards for them.
     */
    resetHillPaintCircle: 'id: int48',
  },
  client: {
    /**
     * `indexes` contains the prize of each cell, by its `index` in the configuration. `curPos` is the player's cell,
     * from 1; 0 at the start. `rTimes` is the number of changes of the prizes, `circle` the number of laps,
     * `received` the claimed rewards for laps.
     */
    onGetHillPaintInfo:
      'id: int48, indexes: int[], curPos: int, rTimes: int, freeTime: uint, star: int, circle: int, received: int[]',
    /** `circle` is the new number of laps. */
    onThrowHillPaintDice: 'ret: int, id: int48, circle: int, steps: HillPaintStep[]',
    onGetHillPaintReward: 'ret: int, id: int48, reward: int',
    onChangeHillPaintRewards: 'ret: int, id: int48, indexes: int[], freeTime: uint',
    onResetHillPaintCircle: 'ret: int, id: int48',
  },
});

export type WishDrawResult = Struct<'WishDrawResult'>;
export type WishDrawLog = Struct<'WishDrawLog'>;
export type HillPaintStep = Struct<'HillPaintStep'>;
