/*
 * Holds the rewards of a single-recharge activity and works out which can be claimed. Each
 * configuration row becomes one entry with a threshold and a state. The server's answer goes
 * through `setSubDataInfos`, which resets the states and then compares the thresholds with the
 * amount; a later claim changes a single entry through `setSubDataStatus`. Loading the module also
 * registers how the activity's record is created and requested.
 */
import { Claim } from '#data/Claims';
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import { Activity, activityType, type Config, rowsIn } from '../activityTypes';
import { DynamicActivityData } from '../DynamicActivityData';
import { itemsOf } from '../itemsOf';

/** A reward that is unlocked by a single recharge of at least `value`. */
export class SingleRechargeDataSub {
  readonly index: number;
  readonly value: number;
  status: number = Claim.OPEN;
  #rewards: readonly ItemLike[] | undefined;

  constructor(
    readonly subData: Config,
    readonly mainActivityId: number,
  ) {
    // A missing or non-numeric index or value becomes 0 instead of NaN, which would never match in
    // `getSubData`.
    this.index = Number(subData.index) || 0;
    this.value = Number(subData.value) || 0;
  }

  get rewards(): readonly ItemLike[] {
    const { itemIds, itemNums } = this.subData;
    // Built on the first read, then the same array is returned.
    return (this.#rewards ??= itemsOf({ itemIds, itemNums }));
  }
}

/** An activity with rewards for single recharges. The reward depends on the amount. */
export class SingleRechargeData extends DynamicActivityData {
  readonly banner: string;
  readonly #rewards: SingleRechargeDataSub[];
  #recharge = 0;

  constructor(
    config: Config,
    readonly mainActivityId: number,
  ) {
    super(config);
    this.banner = String(config.banner ?? '');
    this.#rewards = rowsIn(config.items).map(row => new SingleRechargeDataSub(row, mainActivityId));
  }

  /** Returns the array itself, not a copy. The page sorts it. */
  getData(): SingleRechargeDataSub[] {
    return this.#rewards;
  }

  getSubData(index: number): SingleRechargeDataSub | undefined {
    // If two rows share an index, the last one wins.
    return this.#rewards.findLast(reward => reward.index === index);
  }

  setSubDataStatus(index: number, status: number): void {
    const reward = this.getSubData(index);
    if (reward) reward.status = status;
  }

  setSubDataInfos(recharge: number, claimed: readonly number[]): void {
    // Taken states must be reset here, because `#updateStates` leaves them alone.
    for (const reward of this.#rewards)
      reward.status = claimed.includes(reward.index) ? Claim.TAKEN : Claim.OPEN;
    this.#updateStates(recharge);
  }

  /** Unused in this project, but kept for extensions. */
  getRechargeNum(): number {
    return this.#recharge;
  }

  setRechargeNum(recharge: number): void {
    // A lower or equal amount is ignored: after 300, a call with 100 changes nothing.
    if (recharge > this.#recharge) this.#updateStates(recharge);
  }

  #updateStates(recharge: number): void {
    this.#recharge = recharge;
    for (const reward of this.#rewards) {
      // The threshold is inclusive: a reward with value 100 stays open at 99 and is ready at 100.
      if (reward.status !== Claim.TAKEN) reward.status = reward.value > recharge ? Claim.OPEN : Claim.READY;
    }
  }

  override hasReward(): boolean {
    return this.#rewards.some(({ status }) => status === Claim.READY);
  }
}

activityType(Activity.SINGLE_RECHARGE, {
  record: (config, { mainActivityId }) => new SingleRechargeData(config, mainActivityId),
  arrives: (hall, id) => hall.getSingleRechargeOperInfo(id),
  operationPage: 'DynamicSingleRechargeView',
});

classes.register('com.SingleRechargeData', SingleRechargeData);
