import { Claim } from '#data/Claims';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import {
  Activity,
  type ActivityRecord,
  activityType,
  type Config,
  INGOTS_PER_YUAN,
  numbersIn,
  rowsIn,
} from '../activityTypes';
import { itemsAt } from '../itemsOf';

/** A reward of a cycle. The player can claim it after recharging `value` in this cycle. */
export class CircleRechargeSubInfo {
  readonly id: number;
  readonly value: number;
  readonly tabName: string;
  readonly itemIds: readonly number[];
  readonly itemNums: readonly number[];
  status: number = Claim.OPEN;

  constructor(
    readonly parent: CircleRechargeInfo,
    config: Config,
  ) {
    this.id = Number(config.id) || 0;
    this.value = Number(config.value) || 0;
    this.tabName = String(config.name ?? '');
    this.itemIds = numbersIn(config.itemIds);
    this.itemNums = numbersIn(config.itemNums);
    if (parent.progressVal >= this.value) this.status = Claim.READY;
  }

  set_status(status: number): void {
    if (!isNewNumber(status, this.status)) return;
    this.status = status;
    if (!this.parent.finishCycle()) App.dispatch(Events.cycleRewardChanged);
  }

  get_items(): (ItemLike | undefined)[] {
    return itemsAt({ itemIds: this.itemIds, itemNums: this.itemNums });
  }
}

/**
 * Rewards for recharges, in several cycles. A cycle ends when all its rewards were claimed, then the next one starts.
 */
export class CircleRechargeInfo implements ActivityRecord {
  readonly cycleNum: number;
  /** Maximum number of cycles; 0 for no limit. */
  readonly limit: number;
  readonly bgRes: string;
  readonly ruleTxt: string;
  /** Number of ingots that the player has bought since the activity has begun. */
  total = 0;
  /** Number of finished cycles. Undefined until the server has sent it. */
  times: number | undefined;
  curTimes = 0;
  /** Amount that the player has recharged in the current cycle. */
  progressVal = 0;
  subInfoArr: CircleRechargeSubInfo[] = [];
  readonly #groups = new Map<number, Config[]>();
  readonly #lastGroup: number;

  constructor(config: Config) {
    this.cycleNum = Number(config.cycleNum) || 0;
    this.limit = Number(config.limit) || 0;
    this.bgRes = String(config.bgRes ?? '');
    this.ruleTxt = String(config.ruleTxt ?? '');
    for (const row of rowsIn(config.items)) {
      const cycle = Number(row.endCycle) || 0;
      this.#groups.set(cycle, [...(this.#groups.get(cycle) ?? []), row]);
    }
    this.#lastGroup = Math.max(0, ...this.#groups.keys());
  }

  /** Amount of real money for `total`. */
  get totalMoney(): number {
    return Math.trunc(this.total / INGOTS_PER_YUAN);
  }

  get isCapped(): boolean {
    return this.limit > 0 && (this.times ?? 0) >= this.limit;
  }

  set_total(total: number): void {
    if (!isNewNumber(total, this.total)) return;
    this.total = total;
    this.update_progressVal();
    App.dispatch(Events.cycleSumChanged);
  }

  set_times(times: number): void {
    if (!isNewNumber(times, this.times)) return;
    this.times = times;
    this.update_progressVal();
    this.set_curTimes(times + 1);
    App.dispatch(Events.cyclesChanged);
  }

  set_curTimes(cycle: number): void {
    const next = this.limit ? Math.min(Math.max(cycle, 1), this.limit) : cycle;
    if (!isNewNumber(next, this.curTimes)) return;
    this.curTimes = next;
    const group = Math.max(1, Math.min(next, this.#lastGroup));
    // `subInfoArr` only contains the rewards of the current cycle.
    this.subInfoArr = (this.#groups.get(group) ?? []).map(row => new CircleRechargeSubInfo(this, row));
  }

  update_progressVal(): void {
    this.progressVal = this.totalMoney - (this.times ?? 0) * this.cycleNum;
    for (const tier of this.subInfoArr) {
      if (tier.status === Claim.OPEN && this.progressVal >= tier.value) tier.set_status(Claim.READY);
    }
  }

  /** Starts the next cycle if all rewards of the current one were claimed. Returns whether a new cycle has started. */
  finishCycle(): boolean {
    if (this.isCapped || this.subInfoArr.some(({ status }) => status !== Claim.TAKEN)) return false;
    this.set_times((this.times ?? 0) + 1);
    return true;
  }

  getSubInfoById(id: number): CircleRechargeSubInfo | undefined {
    return this.subInfoArr.find(tier => tier.id === id);
  }

  hasReward(): boolean {
    return !this.isCapped && this.subInfoArr.some(({ status }) => status === Claim.READY);
  }

  hasSubReward(): boolean {
    return false;
  }
}

activityType(Activity.CYCLE_RECHARGE, { record: config => new CircleRechargeInfo(config) });

classes.register('com.CircleRechargeInfo', CircleRechargeInfo);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.cycleSumChanged]: undefined;
    [Events.cyclesChanged]: undefined;
    [Events.cycleRewardChanged]: undefined;
  }
}
