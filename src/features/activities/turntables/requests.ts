import { ItemUtils } from '#data/ItemUtils';
import { Item, type ItemLike } from '#data/items';
import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { type Answers, type Asks, freely, type OperationsOf } from '../requests';
import type { turntableOperationCalls } from './calls';

/** Which cells were hit, in their order, and what they brought. */
interface Spun {
  readonly id: number;
  readonly indexArr: readonly number[];
  readonly items: readonly ItemLike[];
}

declare module '#platform/core/App' {
  interface AppEvents {
    /** The state of turntables; a spin; the log of one; a reward for many spins. */
    c590: undefined;
    c591: Spun;
    c592: { readonly id: number };
    c593: undefined;
    /** A spin for the common pool, and its log. */
    c653: Spun;
    c654: { readonly id: number };
  }
}

/** What the requests ask of a turntable's record. */
export interface SpinningRecord {
  /** Spins in this round, and in all. */
  num: number;
  resetNum: number;
  resetNumLimit: number;
  resetTimes: number;
  isExclude: number;
  excludes: number[];
  /** In milliseconds; 0 for none. */
  freeTime: number;
  readonly consumeItem?: { readonly id: number };
  readonly moneyType: number;
  get_cost(times: number): number;
  get_moneyCost(times: number): number;
  setStruct(state: object): void;
}

export interface PoolRecord {
  readonly moneyType: number;
  readonly moneyNum: number;
  /** The share of the pool that each cell wins. */
  readonly poolRates: readonly number[];
  set_curVal(value: number): void;
}

/** Item that stands for a share of the pool. */
export const POOL_SHARE = 37;
/** Seconds behind a spin after which its log is fetched. */
const LOG_DELAY = 0.5;

export const operationAsks = {
  getTurntableOperInfo: freely,
  startTurnOper(turntable: SpinningRecord | undefined, _id, times) {
    if (!turntable) return false;
    const { resetNumLimit, resetTimes, freeTime, consumeItem, moneyType } = turntable;
    if (resetNumLimit && resetTimes >= resetNumLimit) return false;
    const paid = freeTime && freeTime <= DateUtils.serverNow ? times - 1 : times;
    return {
      ...(consumeItem && { itemArr: { itemId: consumeItem.id, num: turntable.get_cost(paid) } }),
      ...(moneyType && { currencyArr: { moneyType, num: turntable.get_moneyCost(paid) } }),
    };
  },
  getTurntableOperHistory: freely,
  reqPoolTurntablePoolNum: (pool?: PoolRecord) => !!pool,
  reqPoolTurntable(pool: PoolRecord | undefined, _id, times) {
    if (!pool) return false;
    const { moneyType, moneyNum } = pool;
    return moneyType ? { currencyArr: { moneyType, num: moneyNum * times } } : {};
  },
  getPoolTurntableHistory: (pool?: PoolRecord) => !!pool,
} satisfies Asks<typeof turntableOperationCalls>;

export const operationAnswers = {
  onTurntableOperInfo: {
    change: (turntable: SpinningRecord, id, num, freeTime, excludes, resetTimes, total, finishList) =>
      turntable.setStruct({
        id,
        num,
        freeTime,
        excludes: [...excludes],
        resetTimes,
        total,
        finishList: [...finishList],
        startTime: 0,
        stopTime: 0,
      }),
    event: 'c590',
  },
  onStartTurnOper: {
    error: 2,
    change(turntable: SpinningRecord, id, results, _ret, freeTime) {
      for (const { index } of results) {
        turntable.num++;
        if (turntable.isExclude === 1) turntable.excludes.push(index);
      }
      turntable.freeTime = 1000 * freeTime;
      beginRound(turntable);
      this.addOnceTimer(LOG_DELAY, () => this.owner.hall.getTurntableOperHistory(id));
    },
    event: (id, results) => [
      'c591',
      {
        id,
        indexArr: results.map(({ index }) => index),
        items: ItemUtils.decodeDropItems(results.flatMap(({ items }) => items)),
      },
    ],
  },
  onGetPoolTurntablePoolNum: { change: (pool: PoolRecord, _id, value) => pool.set_curVal(value) },
  onPoolTurntable: {
    error: 1,
    change(pool: PoolRecord, id, _ret, _value, results) {
      const last = results.at(-1);
      if (last) pool.set_curVal(last.poolNum);
      this.addOnceTimer(LOG_DELAY, () => this.owner.hall.getPoolTurntableHistory(id));
    },
    event(id, _ret, _value, results) {
      const rates = (this.recordOf(id) as PoolRecord).poolRates;
      const items = results.flatMap(result => poolItemsOf(result, rates));
      return ['c653', { id, indexArr: results.map(({ posId }) => posId), items }];
    },
  },
} satisfies Answers<typeof turntableOperationCalls>;

/** After so many spins the wheel is whole again, as often as it may be. */
function beginRound(turntable: SpinningRecord): void {
  const { resetNum, resetNumLimit, num, isExclude } = turntable;
  if (!resetNum || num < resetNum) return;
  turntable.resetTimes++;
  if (resetNumLimit && turntable.resetTimes >= resetNumLimit) return;
  turntable.num = 0;
  if (isExclude === 1) turntable.excludes = [];
}

function poolItemsOf(result: Struct<'PoolSpinResult'>, rates: readonly number[]): ItemLike[] {
  const { Items, specialAward, poolNum, posId } = result;
  if (Items.length) return ItemUtils.decodeDropItems(Items);
  if (!specialAward) return [];
  const share = { pReward: rates[posId - 1], pRewardTotal: specialAward + poolNum, pRewardGet: specialAward };
  return [Item.getItemObject(0, POOL_SHARE, 1, JSON.stringify(share)) ?? []].flat();
}

export type OperatorCalls = OperationsOf<typeof turntableOperationCalls>;
