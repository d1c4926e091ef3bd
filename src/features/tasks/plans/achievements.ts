import { Claim } from '#data/Claims';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Feature } from '#data/features';
import type { ItemLike } from '#data/items';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { RewardedTask } from './RewardedTask';
import type { AchievementData } from './tables';

/** ID of the lowest achievement level, which is shown until the player has reached a level. */
export const FIRST_LEVEL = 1;
/** Condition type of the achievements that are always at the top of the list. */
export const FIRST_OF_ALL = 114;

export class AchievementTaskInfo extends RewardedTask<AchievementData> {
  get name(): string {
    return this.row.name;
  }
  get groupId(): number {
    return this.row.groupId;
  }
  get growExp(): number {
    return this.row.growExp ?? 0;
  }
  get funcId(): number {
    return this.row.funcId ?? 0;
  }

  get isOpen(): boolean {
    return !this.funcId || NewFunction.isOpen(this.funcId);
  }

  get sort3(): number {
    return this.condType === FIRST_OF_ALL ? 1 : 0;
  }
  get sortId4(): number {
    return this.state === Claim.TAKEN ? 1 : 0;
  }
  get sortId(): number {
    return this.state === Claim.READY ? 1 : 0;
  }
  /** Progress in percent. 100 for achievements that don't require a number. */
  get sortId2(): number {
    return this.condValue ? (this.num / this.condValue) * 100 : 100;
  }
}

/** An achievement level, with its buff, attributes and rewards. */
export class AchieveLevelInfo {
  readonly bufCfg: Loaded<'BuffDataNew'> | undefined;
  #baseProps: Prop[] | undefined;
  #dailyItems: ItemLike[] | undefined;

  constructor(private readonly row: Loaded<'AchievementUpLevelData'>) {
    this.bufCfg = Data.getItem('BuffDataNew', row.buffId);
  }

  get id(): number {
    return this.row.id;
  }
  get name(): string {
    return this.row.name;
  }
  get titleIcon(): string {
    return `target_${this.row.titleIcon}`;
  }
  get growExp(): number {
    return this.row.growExp;
  }
  get buffId(): number {
    return this.row.buffId;
  }
  get buffLevel(): number {
    return this.row.buffLevel;
  }
  get reachTime(): number {
    return this.row.reachTime ?? 0;
  }

  /** Server time in seconds until which the level gives an additional reward. */
  get reachEndTime(): number {
    return (Player.in?.firstLogin ?? 0) + this.reachTime;
  }
  get remainTime(): number {
    return Math.max(0, Math.trunc(this.reachEndTime - DateUtils.serverNow / 1000));
  }

  get baseProps(): Prop[] {
    return (this.#baseProps ??= PropUtils.getPropsByRandomAttId(this.row.attId));
  }
  get dailyItems(): ItemLike[] {
    return (this.#dailyItems ??= DropGroupUtils.getAllDropItems(this.row.dailyDropId));
  }
  get isActive(): boolean {
    return this.growExp <= (Player.in?.achieveExp ?? 0);
  }

  /**
   * Items that the player gets for reaching the level. Calculated each time, because the additional reward is only
   * available for some time.
   */
  get dropItems(): ItemLike[] {
    const items = DropGroupUtils.getAllDropItems(this.row.dropId);
    if (!this.remainTime) return items;
    const extra = DropGroupUtils.getAllDropItems(this.row.limitDropId ?? 0);
    return [...items, ...extra.map(item => Object.assign(item, { limitFlag: true }))];
  }
}

/** The reward for reaching an achievement level. */
export class AchievementAwardInfo {
  /** 1 if the reward was claimed, otherwise 0. */
  state = 0;

  constructor(readonly lvData: AchieveLevelInfo) {}

  get id(): number {
    return this.lvData.id;
  }
  get canReceive(): boolean {
    const isReached = this.id <= (Player.in?.achieveLevel ?? 0);
    return NewFunction.isOpen(Feature.ACHIEVEMENTS) && isReached && !this.hasReceive;
  }
  get hasReceive(): boolean {
    return this.state === 1;
  }
  get sort1(): number {
    return this.canReceive ? 1 : 0;
  }
  get sort2(): number {
    return this.hasReceive ? 1 : 0;
  }
}

classes.register('com.AchievementTaskInfo', AchievementTaskInfo);
classes.register('com.AchieveLevelInfo', AchieveLevelInfo);
classes.register('com.AchievementAwardInfo', AchievementAwardInfo);
