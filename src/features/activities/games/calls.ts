import { calls, type Struct } from '#platform/core/remote/calls';

/** Calls for a boss that players of several servers fight together at fixed hours. */
export const linkBossCalls = calls('Player', {
  structs: {
    /**
     * A player's place in the ranking by damage (`hurt`) or by points (`score`). `allRank` is 0 for players without a
     * place.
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
    /** Subscribes to the next boss. `onSubscribeLinkBoss` contains the reward. */
    reqSubscribeLinkBoss: 'id: int48',
    /** Claims a second reward, after the boss has disappeared. */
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
    /** `inCycle` is true while the boss can be fought. */
    onLinkBossInfo:
      'id: int48, bossId: int, hp: int48, maxHp: int48, rankList: LinkBossRank[], myRank: LinkBossRank, inCycle: bool',
    onLinkBossScoreRank: 'id: int48, rankList: LinkBossRank[], myRank: LinkBossRank',
    /** `state` is 0 without a subscription, 1 after `reqSubscribeLinkBoss`, 2 after `reqSubscribeLinkBossAward`. */
    onSubscribeLinkBossState: 'id: int48, state: int',
    onSubscribeLinkBoss: 'id: int48, ret: int, items: ItemInfo[]',
    onSubscribeLinkBossAward: 'id: int48, ret: int, items: ItemInfo[]',
    onChallengeLinkBoss: 'id: int48, ret: int',
    onLinkBossBullet: 'id: int48, ret: int',
    onLinkBossBuff: 'id: int48, ret: int',
    onUpdateLinkBossState: 'id: int48, isAlive: bool',
  },
});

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
    onGetWishDrawOperHistory: 'id: int48, logs: WishDrawLog[]',
    onChangeWishDrawRewards: 'ret: int, id: int48, indexes: int[]',
  },
});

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
    /** Asks for new prizes on the board. This is free after `freeTime`. */
    changeHillPaintRewards: 'id: int48',
    /** Starts again after the last lap, with a further star. */
    resetHillPaintCircle: 'id: int48',
  },
  client: {
    /**
     * `indexes` contains the prize of each cell, by its `index` in the configuration. `curPos` is the player's cell,
     * `rTimes` the number of paid changes of the prizes, `circle` the number of laps, `received` the claimed rewards
     * for laps.
     */
    onGetHillPaintInfo:
      'id: int48, indexes: int[], curPos: int, rTimes: int, freeTime: uint, star: int, circle: int, received: int[]',
    onThrowHillPaintDice: 'ret: int, id: int48, circle: int, steps: HillPaintStep[]',
    onGetHillPaintReward: 'ret: int, id: int48, reward: int',
    onChangeHillPaintRewards: 'ret: int, id: int48, indexes: int[], freeTime: uint',
    onResetHillPaintCircle: 'ret: int, id: int48',
  },
});

export type WishDrawResult = Struct<'WishDrawResult'>;
export type WishDrawLog = Struct<'WishDrawLog'>;
export type HillPaintStep = Struct<'HillPaintStep'>;
