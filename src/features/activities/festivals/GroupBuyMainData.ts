import { Claim } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { Activity, type ActivityRecord, activityType, type Config, rowsIn } from '../activityTypes';
import type { FestivalDayState, GroupBuyState } from './calls';

/** Values of `subIndex`, which identifies a reward of a tier. */
const REWARDS = [1, 2, 3] as const;
/** Value of `subIndex` for the reward that requires a certain recharge. */
const FOR_RECHARGE = 3;
/** Columns with the drop group of each reward. */
const DROPS = { 1: 'dropId', 2: 'dropId1', 3: 'dropId2' } as const;

/**
 * A reward of a tier in a group purchase. Each tier has three rewards: for all players, for players who have recharged
 * any amount, and for players who have recharged a certain amount.
 */
export class GroupBuySubData {
  #status: number = Claim.OPEN;
  #buyers = 0;

  constructor(
    readonly mainActivityId: number,
    /** Position of the activity in its group. */
    readonly activityId: number,
    /** Number that identifies the tier in requests. */
    readonly itemIndex: number,
    private readonly config: Config,
    readonly subIndex: (typeof REWARDS)[number],
  ) {}

  get num(): number {
    return Number(this.config.num) || 0;
  }

  get status(): number {
    return this.#status;
  }

  get canClaim(): boolean {
    return this.#status === Claim.READY;
  }

  get titile(): string {
    const amount =
      this.subIndex === FOR_RECHARGE ? [PlatformUtils.transformToRMB(Number(this.config.ingot) || 0)] : [];
    return Msg.getPHE(`time_limit_group_buy_title_${this.subIndex}`, this.num, ...amount);
  }

  get progress() {
    const { num } = this;
    const buyers = this.#buyers;
    const text = `time_limit_group_buy_progress_${buyers >= num ? 'green' : 'red'}`;
    return StringUtils.textToRichText(Msg.getPHE(text, Math.min(buyers, num), num));
  }

  get dropItems(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(Number(this.config[DROPS[this.subIndex]]) || 0);
  }

  setServerData(status: number): void {
    this.#status = status;
  }

  setNumber(buyers: number): void {
    this.#buyers = buyers;
  }

  hasReward(): boolean {
    return this.canClaim;
  }
}

/** A tier of a group purchase. The tier is unlocked when enough players have recharged. */
export class GroupBuyData {
  readonly index: number;
  readonly num: number;
  readonly bannerRes: string;
  readonly list: readonly GroupBuySubData[];
  #recharge = 0;

  constructor(config: Config, ownerId: number, activityId: number, itemIndex: number) {
    this.index = Number(config.index);
    this.num = Number(config.num) || 0;
    this.bannerRes = config.bannerRes ? ConstD.getTimeLimitBanner(config.bannerRes) : '';
    this.list = REWARDS.map(reward => new GroupBuySubData(ownerId, activityId, itemIndex, config, reward));
  }

  /** Value of the ingots that the player has bought, in real money. */
  get ingot(): string {
    return String(PlatformUtils.transformToRMB(this.#recharge));
  }

  get tabName(): string {
    return Msg.getPHE('time_limit_group_buy_tab_name', this.num);
  }

  getItemById(subIndex: number): GroupBuySubData | undefined {
    return this.list.find(reward => reward.subIndex === subIndex);
  }

  setServerData(states: readonly FestivalDayState[] = []): void {
    for (const { index, status } of states) this.getItemById(index)?.setServerData(status);
  }

  setNumber(buyers: number, recharge: number): void {
    this.#recharge = recharge;
    for (const reward of this.list) reward.setNumber(buyers);
  }

  hasReward(): boolean {
    return this.list.some(reward => reward.hasReward());
  }

  /** Unused in this project, but kept for extensions. */
  hasSubReward(subIndex: number): boolean {
    return !!this.getItemById(subIndex)?.hasReward();
  }
}

/** A group purchase. The more players recharge, the more tiers of rewards are unlocked. */
export class GroupBuyMainData implements ActivityRecord {
  readonly list: readonly GroupBuyData[];

  constructor(config: Config, ownerId = 0, activityId = 0) {
    this.list = rowsIn(config.items)
      .filter(({ index }) => index)
      .map((row, index) => new GroupBuyData(row, ownerId, activityId, index + 1));
  }

  getItemById(index: number): GroupBuyData | undefined {
    return this.list.find(tier => tier.index === index);
  }

  setServerData(tiers: readonly GroupBuyState[]): void {
    for (const { index, items } of tiers) this.getItemById(index)?.setServerData(items);
  }

  setNumber(buyers: number, recharge: number): void {
    for (const tier of this.list) tier.setNumber(buyers, recharge);
  }

  hasReward(): boolean {
    return this.list.some(tier => tier.hasReward());
  }

  hasSubReward(index: number): boolean {
    return !!this.getItemById(index)?.hasReward();
  }
}

activityType(Activity.GROUP_PURCHASE, {
  record: (config, { mainActivityId, index }) => new GroupBuyMainData(config, mainActivityId, index),
  table: 'GroupBuyData',
});

classes.register('com.GroupBuyMainData', GroupBuyMainData);
