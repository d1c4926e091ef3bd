/*
 * Keeps the client's copy of the day's rewards for buying ingots, and turns server messages into
 * state changes and events. The sync message selects today's record, then sets the ingot count,
 * then applies the listed statuses. Later messages change single tiers through `#setStatus`, which
 * also refreshes the red dot. Claiming only sends a request, and the tier becomes `TAKEN` when the
 * server's answer calls `onClaimDailyRechargeReward`.
 */
import { Claim, inOrder } from '#data/Claims';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import type { dailyRechargeCalls } from './calls';
import type { DailyRechargeTier } from './tables';

/**
 * Key that ties the check in `redChecks` to the tabs and buttons bound to it. They must pass the
 * row ID first and the tier's index second.
 */
export const RED = 10_801;

/** Reward for buying a number of ingots on one day. */
export class DailyRechargeTabBarInfo {
  readonly index: number;
  readonly amount: number;
  readonly button: string;
  readonly desc: string;
  readonly dropId: number;
  status: number = Claim.OPEN;

  constructor(
    /** ID of the row in `DailyRechargeData` that contains the reward. */
    readonly id: number,
    { index = 0, amount = 0, button = '', desc = '', dropId = 0 }: Partial<DailyRechargeTier>,
  ) {
    this.index = index;
    this.amount = amount;
    this.button = button;
    this.desc = desc;
    this.dropId = dropId;
  }

  /**
   * An unchanged status returns early, so repeated messages raise no event. The event carries only
   * the index, because it concerns today's record.
   */
  set_status(status: number): void {
    if (status === this.status) return;
    this.status = status;
    if (DailyChargeCon.in?.isInitFinished) App.dispatch(Events.dailyChargeChanged, { index: this.index });
  }

  checkRedTip(): boolean {
    return NewFunction.isOpen(Feature.DAILY_RECHARGES) && this.status === Claim.READY;
  }
}

/** The rewards for buying ingots on one day. */
export class DailyRechargeInfo {
  readonly funcId: number;
  readonly minLv: number;
  readonly maxLv: number;
  readonly desc: string;
  /** Rewards, sorted by the number of ingots that they require. */
  readonly dailyRechargeTabBarInfoArr: readonly DailyRechargeTabBarInfo[];

  constructor(readonly id: number) {
    // If the table has no row for this ID, the record is still created, with no tiers and zeros.
    const {
      items = [],
      funcId = 0,
      minLv = 0,
      maxLv = 0,
      desc = '',
    } = Data.getItem('DailyRechargeData', id) ?? {};
    this.funcId = funcId;
    this.minLv = minLv;
    this.maxLv = maxLv;
    this.desc = desc;
    // `map` makes a new array, so sorting leaves the table's own rows in place. After sorting, a
    // tier's position can differ from its `index`, which is why tiers are looked up by `index`.
    this.dailyRechargeTabBarInfoArr = items
      .map(tier => new DailyRechargeTabBarInfo(id, tier))
      .sort(inOrder(({ amount }) => amount));
  }

  getDailyRechargeTabBarInfoByIndex(index: number): DailyRechargeTabBarInfo | undefined {
    return this.dailyRechargeTabBarInfoArr.find(tier => tier.index === index);
  }
  checkRedTip(index: number): boolean {
    return !!this.getDailyRechargeTabBarInfoByIndex(index)?.checkRedTip();
  }
}

/** Rewards for the ingots that the player buys on a day. */
export class DailyChargeCon extends PlayerCom implements Handles<typeof dailyRechargeCalls> {
  static in: DailyChargeCon | undefined;

  /** Whether the server has sent the first list of rewards. Only later changes raise events. */
  isInitFinished = false;
  #infos = new Map<number, DailyRechargeInfo>();
  #today = 0;
  #ingots = 0;
  /**
   * The dot is shown only for today's row, so tabs bound to another day's ID get none.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [RED, (id, index) => id === this.#today && !!this.curDailyRechargeInfo?.checkRedTip(index)],
  ];

  override onCreate(): void {
    super.onCreate();
    this.#infos = new Map(Data.getData('DailyRechargeData').map(({ id }) => [id, new DailyRechargeInfo(id)]));
  }

  get curDailyRechargeInfo(): DailyRechargeInfo | undefined {
    return this.#infos.get(this.#today);
  }
  /** Unused in this project, but kept for extensions. */
  getDailyRechargeInfoById(id: number): DailyRechargeInfo | undefined {
    return this.#infos.get(id);
  }

  /** ID of today's row in `DailyRechargeData`. */
  get id(): number {
    return this.#today;
  }
  set_id(id: number): void {
    // The same ID must keep the record, or a repeated sync would lose the statuses that are
    // already known.
    if (id === this.#today) return;
    this.#today = id;
    // The new record has no claimed rewards.
    this.#infos.set(id, new DailyRechargeInfo(id));
    App.dispatch(Events.dailyChargeRenewed);
  }

  /** Number of ingots that the player has bought today. */
  get ingotCount(): number {
    return this.#ingots;
  }
  set_ingotCount(count: number): void {
    if (count === this.#ingots) return;
    this.#ingots = count;
    // Before the first list has arrived, only the count is stored. The statuses then come from the
    // list itself.
    if (!this.isInitFinished) return;
    // If the count grows from 50 to 120, open tiers for 60 and 100 become `READY` and one for 300
    // stays open. Claimed tiers aren't touched, and a lower count takes nothing back.
    for (const tier of this.curDailyRechargeInfo?.dailyRechargeTabBarInfoArr ?? [])
      if (tier.status === Claim.OPEN && tier.amount <= count) tier.set_status(Claim.READY);
    App.dispatch(Events.dailyChargeGrew);
  }

  claimDailyRechargeReward(index: number): void {
    const tier = this.curDailyRechargeInfo?.getDailyRechargeTabBarInfoByIndex(index);
    // Nothing is sent for an unknown index or if `hasRoom()` returns false.
    if (tier && hasRoom()) this.owner.hall.claimDailyRechargeReward(index);
  }

  onSyncDailyRechargeList(
    id: number,
    ingotCount: number,
    list: readonly Struct<'DailyRechargeState'>[],
  ): void {
    // The ID must come first, because setting it replaces the record that the loop below fills.
    this.set_id(id);
    this.set_ingotCount(ingotCount);
    const info = this.curDailyRechargeInfo;
    if (!info) return;
    for (const { index, status } of list) info.getDailyRechargeTabBarInfoByIndex(index)?.set_status(status);
    // Set after the loop, so that the statuses of the first list raise no events.
    this.isInitFinished = true;
    this.triggerRedTip();
  }

  /**
   * The new count may already have made the tier `READY`. Then `set_status` does nothing, but the
   * red dot is still refreshed.
   */
  onDialyRechargeItemChanged(id: number, ingotCount: number, index: number, status: number): void {
    this.set_ingotCount(ingotCount);
    this.#setStatus(this.#infos.get(id), index, status);
  }

  onClaimDailyRechargeReward(index: number): void {
    this.#setStatus(this.curDailyRechargeInfo, index, Claim.TAKEN);
  }

  #setStatus(info: DailyRechargeInfo | undefined, index: number, status: number): void {
    const tier = info?.getDailyRechargeTabBarInfoByIndex(index);
    if (!tier) return;
    tier.set_status(status);
    this.triggerRedTip();
  }

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.DAILY_RECHARGES)) super.triggerRedTip();
  }
}

classes.register('com.DailyChargeCon', DailyChargeCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.dailyChargeRenewed]: undefined;
    [Events.dailyChargeGrew]: undefined;
    [Events.dailyChargeChanged]: { index: number };
  }
}
