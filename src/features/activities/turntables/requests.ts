/*
 * Connects the server calls of turntables and jackpot pools with the client's records. The checks
 * look at the record and the arguments of a call and give a yes or no, a refusal with a message,
 * or a cost. The answers write the results into the record and build the event that tells the
 * views about them. After a spin, an answer also starts a timer that requests the log.
 */
import { ItemUtils } from '#data/ItemUtils';
import { Item, type ItemLike } from '#data/items';
import * as Events from '#framework/events';
import type { Struct } from '#platform/core/remote/calls';
import { type Answers, always, type Checks, type OperationsOf, refuse } from '../requests';
import type { turntableOperationCalls } from './calls';
import type { JackpotInfo } from './JackpotInfo';
import type { TurntableData } from './TurntableData';
import { POOL_SHARE } from './TurntableLogInfo';

/** Result of one or more spins. `indexArr` has the cells in the order in which they were hit. */
export interface Spun {
  readonly id: number;
  readonly indexArr: readonly number[];
  readonly items: readonly ItemLike[];
}

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.turntablesKnown]: undefined;
    [Events.turntableSpun]: Spun;
    [Events.turntableLogKnown]: { readonly id: number };
    [Events.turntableRewardTaken]: undefined;
    [Events.poolSpun]: Spun;
    [Events.poolLogKnown]: { readonly id: number };
  }
}

/** Seconds after a spin until the client requests the log. */
export const LOG_DELAY = 0.5;

export const operationChecks = {
  getTurntableOperInfo: always,
  // The missing record is tested first, because the other two steps read from it. The last step
  // hands the number of spins to `costOf`.
  startTurnOper(turntable: TurntableData | undefined, _id, times) {
    if (!turntable) return false;
    if (turntable.isOver) return refuse('turntable_over');
    return turntable.costOf(times);
  },
  getTurntableOperHistory: always,
  reqPoolTurntablePoolNum: (pool?: JackpotInfo) => !!pool,
  reqPoolTurntable(pool: JackpotInfo | undefined, _id, times) {
    if (!pool) return false;
    const { moneyType, moneyNum } = pool;
    // The price of a pool spin does not change within a round: with `moneyNum` 20, ten spins cost
    // 200.
    return { currencyArr: { moneyType, num: moneyNum * times } };
  },
  getPoolTurntableHistory: (pool?: JackpotInfo) => !!pool,
} satisfies Checks<typeof turntableOperationCalls>;

export const operationAnswers = {
  onTurntableOperInfo: {
    // The parameters named here include no start or stop time, so both are written as 0.
    change: (turntable: TurntableData, _id, num, freeTime, excludes, resetTimes, total, finishList) =>
      turntable.setStruct({
        num,
        freeTime,
        excludes,
        resetTimes,
        total,
        finishList,
        startTime: 0,
        stopTime: 0,
      }),
    event: Events.turntablesKnown,
  },
  onStartTurnOper: {
    error: 2,
    // Written as a method and not as an arrow function, because `this` must be the object that the
    // caller supplies, with its timer and `owner`.
    change(turntable: TurntableData, id, results, _ret, freeTime) {
      turntable.count(
        results.map(({ index }) => index),
        freeTime,
      );
      this.addOnceTimer(LOG_DELAY, () => this.owner.hall.getTurntableOperHistory(id));
    },
    // `indexArr` has one entry per spin, but `items` joins the prizes of all spins, so the two
    // arrays need not have the same length.
    event: (id, results) => [
      Events.turntableSpun,
      {
        id,
        indexArr: results.map(({ index }) => index),
        items: ItemUtils.decodeDropItems(results.flatMap(({ items }) => items)),
      },
    ],
  },
  onGetPoolTurntablePoolNum: { change: (pool: JackpotInfo, _id, value) => pool.set_curVal(value) },
  onPoolTurntable: {
    error: 1,
    change(pool: JackpotInfo, id, _ret, _value, results) {
      // Only the amount after the last spin counts: results with `poolNum` 900, 850 and 870 leave
      // the pool at 870. An empty list leaves it unchanged.
      const last = results.at(-1);
      if (last) pool.set_curVal(last.poolNum);
      this.addOnceTimer(LOG_DELAY, () => this.owner.hall.getPoolTurntableHistory(id));
    },
    event(id, _ret, _value, results) {
      const rates = (this.recordOf(id) as JackpotInfo).poolRates;
      const items = results.flatMap(result => poolItemsOf(result, rates));
      return [Events.poolSpun, { id, indexArr: results.map(({ posId }) => posId), items }];
    },
  },
} satisfies Answers<typeof turntableOperationCalls>;

/**
 * Turns one spin into items. Ordinary prizes take precedence, then a share of the pool; a spin
 * with neither gives an empty array.
 */
function poolItemsOf(result: Struct<'PoolSpinResult'>, rates: readonly number[]): ItemLike[] {
  const { Items, specialAward, poolNum, posId } = result;
  if (Items.length) return ItemUtils.decodeDropItems(Items);
  if (!specialAward) return [];
  // `posId` counts from 1, so position 1 reads `rates[0]`. The total is the pool before the
  // payout: an award of 200 with 800 left gives 1000.
  const share = { pReward: rates[posId - 1], pRewardTotal: specialAward + poolNum, pRewardGet: specialAward };
  const item = Item.getItemObject(0, POOL_SHARE, 1, JSON.stringify(share));
  return item ? [item] : [];
}

export type OperatorCalls = OperationsOf<typeof turntableOperationCalls>;
