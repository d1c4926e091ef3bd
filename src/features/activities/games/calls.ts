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
    reqSubscribeLinkBoss: 'id: int48',
    reqSubscribeLinkBossAward: 'id: int48',
    reqChallengeLinkBoss: 'id: int48',
    reqLinkBossBullet: 'id: int48',
    reqLinkBossBuff: 'id: int48',
  },
  client: {
    onLinkBossInfo:
      'id: int48, bossId: int, hp: int48, maxHp: int48, rankList: LinkBossRank[], myRank: LinkBossRank, inCycle: bool',
    onLinkBossScoreRank: 'id: int48, rankList: LinkBossRank[], myRank: LinkBossRank',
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
    startWishDrawOper: 'id: int48, times: int',
    getWishDrawOperHistory: 'id: int48',
    changeWishDrawRewards: 'id: int48, indexes: int[]',
  },
  client: {
    onGetWishDrawOperInfo: 'id: int48, wishCount: int, indexes: int[]',
    onStartWishDrawOper: 'ret: int, id: int48, results: WishDrawResult[]',
    onGetWishDrawOperHistory: 'id: int48, logs: WishDrawLog[]',
    onChangeWishDrawRewards: 'ret: int, id: int48, indexes: int[]',
  },
});

export const hillPaintCalls = calls('Player', {
  structs: { HillPaintStep: { curPos: 'int', item: 'ItemInfo' } },
  hall: {
    getHillPaintInfo: 'id: int48',
    throwHillPaintDice: 'id: int48, times: int',
    getHillPaintReward: 'id: int48, reward: int',
    changeHillPaintRewards: 'id: int48',
    resetHillPaintCircle: 'id: int48',
  },
  client: {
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
