/*
 * Connects the server calls of the boss activity, the wishes and the board game to their records.
 * For each operation, a check decides before sending whether the request may go out, and an answer
 * writes the server's data into the record and then names the event that tells open pages to
 * redraw. Some answers only report errors or only raise an event. The tables of the three
 * activities are merged at the end under common names.
 */
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { ItemUtils } from '#data/ItemUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { type Answers, always, type Checks, type OperationsOf, refuse } from '../requests';
import type {
  HillPaintStep,
  hillPaintCalls,
  linkBossCalls,
  WishDrawLog,
  WishDrawResult,
  wishDrawCalls,
} from './calls';
import type { HillPaintData } from './hillPaint/HillPaintData';
import { type MonsterNianData, Subscription } from './monsterNian/MonsterNianData';
import type { WishDrawData } from './wishDraw/WishDrawData';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.linkBossSubscribed]: undefined;
    [Events.linkBossChanged]: undefined;
    [Events.linkBossRanked]: undefined;
    [Events.wishesKnown]: undefined;
    [Events.wishDrawn]: readonly WishDrawResult[];
    [Events.wishLogKnown]: readonly WishDrawLog[];
    [Events.wishPrizesChanged]: undefined;
    [Events.hillKnown]: undefined;
    [Events.hillThrown]: readonly HillPaintStep[];
    [Events.hillLapTaken]: number;
    [Events.hillPrizesChanged]: undefined;
    [Events.hillRenewed]: undefined;
  }
}

// Boss that players of several servers fight

/** Seconds after the end of a fight until the client asks for its result. */
const END_DELAY = 3;

/** Calls `onTrigger` of the activity when the time for fighting the boss is over. */
function awaitEnd(boss: MonsterNianData, bossId: number): void {
  const cycleId = boss.getItemById(bossId)?.refreshCycleId;
  if (!cycleId) return;
  // Removes the previous trigger here, because `onDestroy` only removes the one in `triggerId`.
  if (boss.triggerId && boss.triggerId !== cycleId)
    CronTriggerUtils.removeTriggerCycle(boss.triggerId, undefined, boss.onTrigger, boss);
  CronTriggerUtils.registerTriggerCycle(cycleId, undefined, boss.onTrigger, boss, END_DELAY);
  // The next call compares with this ID to find a trigger that it has to remove.
  boss.triggerId = cycleId;
}

function showReward(items: readonly Struct<'ItemInfo'>[]): void {
  if (items.length) UI.in.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(items) });
}

const linkBossChecks = {
  reqLinkBossInfo: always,
  reqLinkBossScoreRank: always,
  getSubscribeLinkBossState: always,
  reqSubscribeLinkBoss: (boss?: MonsterNianData) => !!boss && !boss.bossInfo.inCycle,
  reqSubscribeLinkBossAward: always,
  // The price depends on the purchases so far: with `moneyNum` of [10, 20], `inspireTime` 1 costs
  // 20, and 2 finds no price and is refused with the message about the maximum. The check needs
  // the current boss room for this count, so it fails anywhere else. The room's class is found by
  // its registered name.
  reqLinkBossBuff(boss?: MonsterNianData) {
    const room = SceneManager.in.room;
    const type = use('LinkBossRoom');
    if (!boss || !type || !(room instanceof type)) return false;
    const { moneyType, moneyNum } = boss.config;
    const num = moneyNum[room.inspireTime];
    if (!num) return refuse('time_limit_monster_buff_max');
    return { currencyArr: { moneyType, num }, actionMsg: Msg.getContent('time_limit_monster_buy_buff') };
  },
} satisfies Checks<typeof linkBossCalls>;

/**
 * `error` and `id` are positions in the arguments of an answer. Here the activity comes first and
 * the result code second, so `error` is 1; in the two tables below, the result code comes first,
 * so `error` is 0 and `id` is 1.
 */
const linkBossAnswers = {
  onLinkBossInfo: {
    // A rank with `allRank` 0 means no place and is stored as undefined, which the window then
    // shows as a row without a place.
    change(boss: MonsterNianData, _id, bossId, hp, maxHp, rankList, myRank, inCycle) {
      boss.setBossInfo({ bossId, hp, maxHp, rankList, myRank: myRank.allRank ? myRank : undefined, inCycle });
      if (inCycle) awaitEnd(boss, bossId);
    },
    event: Events.linkBossChanged,
  },
  onLinkBossScoreRank: {
    change: (boss: MonsterNianData, _id, rankList, myRank) => boss.setScoreRank({ rankList, myRank }),
    event: Events.linkBossRanked,
  },
  onSubscribeLinkBossState: {
    change(boss: MonsterNianData, _id, state) {
      boss.bossSubscribe = state;
    },
    event: Events.linkBossSubscribed,
  },
  onSubscribeLinkBoss: {
    error: 1,
    change(boss: MonsterNianData, _id, _ret, items) {
      boss.bossSubscribe = Subscription.MADE;
      showReward(items);
    },
    event: Events.linkBossSubscribed,
  },
  onSubscribeLinkBossAward: {
    error: 1,
    change(boss: MonsterNianData, _id, _ret, items) {
      boss.bossSubscribe = Subscription.REWARDED;
      showReward(items);
    },
    event: Events.linkBossSubscribed,
  },
  onLinkBossBullet: { error: 1 },
  onLinkBossBuff: { error: 1 },
  onUpdateLinkBossState: {
    // This has to be a method, not an arrow function, because it reads `this.owner`. Requests go
    // out only while the window is open. The claim uses the subscription known so far, since the
    // answers to the two requests above it arrive later. The answer contains no boss ID, so
    // `getNowBossId` supplies it for the trigger.
    change(boss: MonsterNianData, id, isAlive) {
      const { hall } = this.owner;
      boss.bossAlive = isAlive;
      if (boss.openView) {
        hall.reqLinkBossInfo(id);
        hall.getSubscribeLinkBossState(id);
        if (isAlive && boss.bossSubscribe === Subscription.MADE) hall.reqSubscribeLinkBossAward(id);
      }
      if (isAlive) awaitEnd(boss, boss.getNowBossId());
    },
  },
} satisfies Answers<typeof linkBossCalls>;

// Wishes and the board game. The pages check whether the player can pay before they send a request.

const wishDrawChecks = {
  getWishDrawOperInfo: always,
  startWishDrawOper: always,
  getWishDrawOperHistory: always,
  changeWishDrawRewards: always,
} satisfies Checks<typeof wishDrawCalls>;

const hillPaintChecks = {
  getHillPaintInfo: always,
  throwHillPaintDice: always,
  getHillPaintReward: always,
  changeHillPaintRewards: always,
  resetHillPaintCircle: always,
} satisfies Checks<typeof hillPaintCalls>;

const wishDrawAnswers = {
  onGetWishDrawOperInfo: {
    change: (wishes: WishDrawData, _id, count, indexes) => wishes.setData(count, indexes),
    event: Events.wishesKnown,
  },
  onStartWishDrawOper: {
    error: 0,
    id: 1,
    change(wishes: WishDrawData, _ret, _id, results) {
      wishes.wishCount += results.length;
    },
    event: (_ret, _id, results) => [Events.wishDrawn, results],
  },
  onGetWishDrawOperHistory: { event: (_id, logs) => [Events.wishLogKnown, logs] },
  onChangeWishDrawRewards: {
    error: 0,
    id: 1,
    change: (wishes: WishDrawData, _ret, _id, indexes) => wishes.setSetItems(indexes),
    event: Events.wishPrizesChanged,
  },
} satisfies Answers<typeof wishDrawCalls>;

const hillPaintAnswers = {
  onGetHillPaintInfo: {
    // The values after the ID are passed on as they come, so their order in the call has to match
    // the parameters of `setData`.
    change: (hill: HillPaintData, _id, ...state) => hill.setData(...state),
    event: Events.hillKnown,
  },
  onThrowHillPaintDice: {
    error: 0,
    id: 1,
    change(hill: HillPaintData, _ret, _id, circle, steps) {
      hill.circle = circle;
      // The piece ends where the last step ends; a list without steps leaves it in its place.
      hill.curPos = steps.at(-1)?.curPos ?? hill.curPos;
    },
    event: (_ret, _id, _circle, steps) => [Events.hillThrown, steps],
  },
  onGetHillPaintReward: {
    error: 0,
    id: 1,
    change: (hill: HillPaintData, _ret, _id, reward) => hill.onGetHillPaintReward(reward),
    event: (_ret, _id, reward) => [Events.hillLapTaken, reward],
  },
  onChangeHillPaintRewards: {
    error: 0,
    id: 1,
    change(hill: HillPaintData, _ret, _id, indexes, freeTime) {
      hill.setRIndexArr(indexes);
      hill.freeTime = freeTime;
      // The answer contains no new count, so it is increased here.
      hill.rTimes++;
    },
    event: Events.hillPrizesChanged,
  },
  onResetHillPaintCircle: {
    error: 0,
    id: 1,
    change: (hill: HillPaintData) => hill.resetCricle(),
    event: Events.hillRenewed,
  },
} satisfies Answers<typeof hillPaintCalls>;

/**
 * Entries are merged by name, so two activities with the same operation name would silently share
 * the later entry.
 */
export const operationChecks = { ...linkBossChecks, ...wishDrawChecks, ...hillPaintChecks };
export const operationAnswers = { ...linkBossAnswers, ...wishDrawAnswers, ...hillPaintAnswers };

export type OperatorCalls = OperationsOf<typeof linkBossCalls> &
  OperationsOf<typeof wishDrawCalls> &
  OperationsOf<typeof hillPaintCalls>;
