import { Claim } from '#data/Claims';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { type ActivityRecord, activityType, type Config, rowsIn } from '../activityTypes';
import { isNewNumber } from '../changed';
import { itemsAt } from '../itemsOf';

/** So many are worth one of the money that the activity counts. */
const PARTS = 10;

/** A reward for a part of what a cycle needs. */
export class CircleRechargeSubInfo {
  readonly id: number;
  readonly value: number;
  readonly tabName: string;
  status: number = Claim.OPEN;

  constructor(
    readonly parent: CircleRechargeInfo,
    private readonly config: Config,
  ) {
    this.id = Number(config.id) || 0;
    this.value = Number(config.value) || 0;
    this.tabName = String(config.name ?? '');
    if (parent.progressVal >= this.value) this.status = Claim.READY;
  }

  set_status(status: number): void {
    if (!isNewNumber(status, this.status)) return;
    this.status = status;
    if (!this.parent.finishCycle()) App.dispatch(Events.cycleRewardChanged);
  }

  get_items(): (ItemLike | undefined)[] {
    return itemsAt(this.config);
  }
}

/** Rewards for recharges, which begin anew each time that all of a cycle are taken. */
export class CircleRechargeInfo implements ActivityRecord {
  readonly cycleNum: number;
  /** The most cycles; 0 for no end. */
  readonly limit: number;
  readonly bgRes: string;
  readonly ruleTxt: string;
  total = 0;
  /** Finished cycles. Unknown until the server has told them. */
  times: number | undefined = undefined;
  curTimes = 0;
  /** What counts for the cycle that runs. */
  progressVal = 0;
  subInfoArr: CircleRechargeSubInfo[] = [];
  private readonly groups = new Map<number, Config[]>();
  private readonly lastGroup: number;

  constructor(config: Config) {
    this.cycleNum = Number(config.cycleNum) || 0;
    this.limit = Number(config.limit) || 0;
    this.bgRes = String(config.bgRes ?? '');
    this.ruleTxt = String(config.ruleTxt ?? '');
    for (const row of rowsIn(config.items)) {
      const cycle = Number(row.endCycle) || 0;
      this.groups.set(cycle, [...(this.groups.get(cycle) ?? []), row]);
    }
    this.lastGroup = Math.max(0, ...this.groups.keys());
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
    const group = Math.max(1, Math.min(next, this.lastGroup));
    // Each asks what has been reached, not which others there are.
    this.subInfoArr = (this.groups.get(group) ?? []).map(row => new CircleRechargeSubInfo(this, row));
  }

  update_progressVal(): void {
    this.progressVal = Math.trunc(this.total / PARTS) - (this.times ?? 0) * this.cycleNum;
    for (const tier of this.subInfoArr) {
      if (tier.status === Claim.OPEN && this.progressVal >= tier.value) tier.set_status(Claim.READY);
    }
  }

  /** Goes on to the next cycle when all of this one is taken, and there is one more. */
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

activityType(16, {
  record: config => new CircleRechargeInfo(config),
  arrives: (hall, id) => hall.getCycleRecharge(id),
});

classes.register('com.CircleRechargeInfo', CircleRechargeInfo);
declare module '#platform/core/App' {
  interface AppEvents {
    /** Recharges in cycles: the sum, the finished cycles, and what can be taken. */
    c617: undefined;
    c618: undefined;
    c619: undefined;
  }
}
