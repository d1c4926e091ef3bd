import { Claim } from '#data/Claims';
import { ColorUtils } from '#data/ColorUtils';
import { CurrencyConstD } from '#data/CurrencyConstD';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { Player } from '#player/Player';
import { RedManager } from '#ui/red/RedManager';
import { Activity, type Config, numbersIn } from '../activityTypes';
import { itemsOf, rewardsAt, type SparseItems } from '../itemsOf';
import type { RankActivityData } from './RankActivityData';

/** Code of the red point on the rewards for the recruiting score. */
export const SCORE_RED = 13_900;

const own = (name: string): number => Number(Player.in?.[name as keyof Player]) || 0;

/** A reward that the player can claim after collecting `integral` points. */
abstract class PointReward {
  readonly id: number;
  readonly integral: number;
  readonly rewardId: number;
  protected value: number | undefined;
  protected state: number = Claim.OPEN;

  constructor(config: Config) {
    this.id = Number(config.id) || 0;
    this.integral = Number(config.integral) || 0;
    this.rewardId = Number(config.rewardId) || 0;
  }

  /** Sets the points and updates the status. A reward that was claimed stays claimed. */
  set_curVal(value: number): void {
    if (!isNewNumber(value, this.value)) return;
    this.value = value;
    App.dispatch(Events.pointsChanged);
    if (this.state === Claim.OPEN && value >= this.integral) this.set_status(Claim.READY);
    else if (this.state === Claim.READY && value < this.integral) this.set_status(Claim.OPEN);
  }

  set_status(status: number): void {
    if (!isNewNumber(status, this.state)) return;
    this.state = status;
    this.onStatus();
    App.dispatch(Events.pointRewardChanged);
  }

  protected onStatus(): void {}
}

/** A reward for points in an operator's ranking. */
export class RankTargetRewardInfo2 extends PointReward {
  readonly itemIds: readonly number[];
  readonly itemNums: readonly number[];
  /** Position among the point rewards of the ranking, from 1. */
  readonly times: number;
  readonly rankId: number;

  constructor(config: Config) {
    super(config);
    this.itemIds = numbersIn(config.itemIds);
    this.itemNums = numbersIn(config.itemNums);
    this.times = Number(config.times) || 0;
    this.rankId = Number(config.rankId) || 0;
  }

  get_rankInfo(): RankActivityData | undefined {
    return use('DynamicActivityCon')?.getInfoByTypeAndActId(Activity.RANKING, this.rankId)?.data;
  }

  /** Returns the player's points. If no points are known yet, reads them from the player, which can raise events. */
  get_curVal(): number {
    const ranking = this.value ? undefined : this.get_rankInfo();
    if (ranking) this.count(ranking);
    return this.value ?? 0;
  }
  /**
   * Reads the player's points, and how many rewards the player has claimed. Both numbers are reset when the ranking
   * starts again, so the reward can be claimed again.
   */
  count({ pointPropName, rewardNumPropName }: RankActivityData): void {
    this.set_curVal(own(pointPropName));
    if (this.times <= own(rewardNumPropName)) this.set_status(Claim.TAKEN);
    else if (this.state === Claim.TAKEN)
      this.set_status((this.value ?? 0) >= this.integral ? Claim.READY : Claim.OPEN);
  }

  /** Returns the current and the required points as markup. */
  get progress(): string {
    const points = this.get_curVal();
    const needed = CurrencyConstD.formatMoney(this.integral);
    const color = ColorUtils.getProgressColor(points, this.integral, false);
    return Msg.getPHE('common_progress_5', CurrencyConstD.formatMoney(points), needed, color);
  }

  get_status(): number {
    return this.state;
  }

  get_rewardItems(): SparseItems {
    const { rewardId: dropId, itemIds, itemNums } = this;
    return rewardsAt({ dropId, itemIds, itemNums });
  }
}

/** A reward for reaching a certain recruiting score. */
export class RankTargetRewardInfo extends PointReward {
  readonly sortNum: number;

  constructor(config: Config) {
    super(config);
    this.sortNum = Number(config.sortNum) || 0;
  }

  /** The player's score. If no score is known yet, it is read from the player, which can raise events. */
  get curVal(): number {
    if (!this.value) this.set_curVal(own('recruitScore'));
    return this.value ?? 0;
  }

  get status(): number {
    return this.state;
  }

  get rewardItems(): ItemLike[] {
    return itemsOf({ dropId: this.rewardId });
  }

  protected override onStatus(): void {
    RedManager.addCheckType(SCORE_RED);
  }
}

classes.register('com.RankTargetRewardInfo', RankTargetRewardInfo);
classes.register('com.RankTargetRewardInfo2', RankTargetRewardInfo2);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.pointRewardChanged]: undefined;
    [Events.pointsChanged]: undefined;
  }
}
