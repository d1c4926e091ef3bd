import { Claim } from '#data/Claims';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item, type ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import { DateUtils, serverSeconds } from '#platform/core/DateUtils';
import { StringUtils } from '#platform/core/StringUtils';
import { BagItems } from '#player/bag/BagItems';
import { Player } from '#player/Player';
import {
  Activity,
  type ActivityRecord,
  type ActivityType,
  activityType,
  type Config,
  numbersIn,
  rowsIn,
} from '../activityTypes';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import { priceOf } from './prices';

/** A reward for reaching a number of spins. `id` is the turntable's ID, `idx` the position among its rewards. */
export interface FinishReward {
  readonly id: number;
  readonly idx: number;
  readonly num: number;
  readonly icon: string;
  readonly dropId: number;
  readonly linkType: number;
  readonly linkProcess: string;
}

/** Returns the operator's ranking that uses the points in the player's property `pointName`. */
export const rankingOf = (pointName: string): TimeLimitSubData | undefined =>
  DynamicActivityCon.in?.infoArrMapByRankName[pointName]?.[Activity.RANKING]?.[0];

export function tagsIn(tag: unknown): Readonly<Record<string, unknown>> {
  const tags: unknown = typeof tag === 'string' ? StringUtils.parseJson(tag) : tag;
  return tags && typeof tags === 'object' ? { ...tags } : {};
}

/** A prize that the player can select on a page with a wheel, to see a large picture of it. */
export class TurntableSubData {
  /** Position of the prize, from 1. Unused in this project, but kept for extensions. */
  readonly index: number;
  readonly picId: string;
  readonly ability: number;
  readonly dropId: number;
  /** Unused in this project, but kept for extensions. */
  readonly tag: string;
  #item: ItemLike | undefined;

  constructor(
    /** ID of the turntable. Unused in this project, but kept for extensions. */
    readonly parentId: number,
    config: Config,
    index: number,
  ) {
    this.index = index + 1;
    this.picId = String(config.picId ?? '');
    this.ability = Number(config.patchAbility) || 0;
    this.dropId = Number(config.dropId) || 0;
    this.tag = String(config.tag ?? '');
  }

  /** Unused in this project, but kept for extensions. */
  get rewardItem(): ItemLike | undefined {
    return (this.#item ??= DropGroupUtils.getAllDropItems(this.dropId)[0]);
  }

  getEffectRes(): string {
    return this.picId;
  }
}

/** State of a turntable on the server. Times are in seconds. */
export interface TurntableState {
  readonly num: number;
  readonly freeTime: number;
  readonly excludes?: readonly number[];
  readonly startTime: number;
  readonly stopTime: number;
  readonly resetTimes?: number;
  readonly total?: number;
  readonly finishList?: readonly number[];
}

/** A turntable. Each spin wins the prize of a cell. */
export class TurntableData implements ActivityRecord {
  isDynamic = false;

  id = 0;
  consumeItem: ItemLike | undefined;
  consumeNumberArr: readonly number[] = [];
  moneyType = 0;
  moneyNumArr: readonly number[] = [];
  columns = 0;
  resetNum = 0;
  resetNumLimit = 0;
  isExclude = 0;
  rule = '';
  info = '';
  banner = '';
  funcId = 0;
  viewClass = '';
  finish: readonly FinishReward[] = [];
  pointPropName = '';
  cycleId = 0;
  datas: readonly TurntableSubData[] = [];
  tagMap: Readonly<Record<string, unknown>> = {};
  private rewardItemIds: readonly number[] = [];
  private rewardItemNums: readonly number[] = [];
  /** Server time in seconds when the activity ends; 0 if the turntable has no schedule or isn't open. */
  activityEndTime = 0;

  /** Number of spins in the current round. */
  num = 0;
  /** Number of spins in all rounds. */
  total = 0;
  /** Number of finished rounds. */
  resetTimes = 0;
  /** Numbers of the cells that can't be hit again in the current round. */
  excludes: number[] = [];
  /** Time from which the next spin is free, in milliseconds; 0 if there is no free spin. */
  freeTime = 0;
  /** Unused in this project, but kept for extensions. */
  startTime = 0;
  /** Unused in this project, but kept for extensions. */
  stopTime = 0;
  finishList: number[] = [];

  setTemplate(config: Config): this {
    const number = (name: string) => Number(config[name]) || 0;
    const text = (name: string) => String(config[name] ?? '');
    this.id = number('id');
    this.consumeItem = number('consumeItemId') ? Item.getItemObject(0, number('consumeItemId')) : undefined;
    this.consumeNumberArr = numbersIn(config.consumeNumberArr);
    this.moneyType = number('moneyType');
    this.moneyNumArr = numbersIn(config.moneyNumArr);
    this.columns = number('columns');
    this.resetNum = number('resetNum');
    this.resetNumLimit = number('resetNumLimit');
    this.isExclude = number('isExclude');
    this.rule = text('rule');
    this.info = text('info');
    this.banner = text('banner');
    this.funcId = number('funcId');
    this.viewClass = text('viewClass');
    this.finish = rowsIn(config.finish).map((row, idx) => ({ ...row, id: this.id, idx }) as FinishReward);
    this.rewardItemIds = numbersIn(config.rewardItemIds);
    this.rewardItemNums = numbersIn(config.rewardItemNums);
    this.tagMap = tagsIn(config.tag);
    this.pointPropName = text('pointPropName');
    this.cycleId = number('cycleId');
    this.datas = rowsIn(config.data).map((row, index) => new TurntableSubData(this.id, row, index));

    const start = this.cycleId ? CronUtils.instance.getDefaultStartTime(this.cycleId) : 0;
    const { duration = 0 } = Data.getItem('CycleData', this.cycleId) ?? {};
    this.activityEndTime = start ? Math.trunc(start / 1000) + duration : 0;
    return this;
  }

  setStruct(state: TurntableState): void {
    this.num = state.num;
    this.excludes = [...(state.excludes ?? [])];
    this.freeTime = 1000 * state.freeTime;
    this.startTime = 1000 * state.startTime;
    this.stopTime = 1000 * state.stopTime;
    this.resetTimes = state.resetTimes ?? 0;
    this.total = state.total ?? 0;
    this.finishList = [...(state.finishList ?? [])];
  }

  /** Tells whether the next spin is free. */
  get isFree(): boolean {
    return !!this.freeTime && this.freeTime <= DateUtils.serverNow;
  }

  get isOver(): boolean {
    return this.resetNumLimit > 0 && this.resetTimes >= this.resetNumLimit;
  }

  get_cost(times = 1): number {
    return priceOf(this.consumeNumberArr, this, times);
  }

  get_moneyCost(times = 1): number {
    return priceOf(this.moneyNumArr, this, times);
  }

  /** Returns how many of the next spins the player has to pay for. */
  paidOf(times: number): number {
    return this.isFree ? times - 1 : times;
  }

  /** Returns the price of the next spins, as `pay` expects it. */
  costOf(times: number) {
    const { consumeItem, moneyType } = this;
    const paid = this.paidOf(times);
    return {
      ...(consumeItem && { itemArr: { itemId: consumeItem.id, num: this.get_cost(paid) } }),
      ...(moneyType && { currencyArr: { moneyType, num: this.get_moneyCost(paid) } }),
    };
  }

  /** Counts finished spins. If the current round is complete, starts the next one. `freeTime` is in seconds. */
  count(cells: readonly number[], freeTime: number): void {
    this.num += cells.length;
    this.total += cells.length;
    if (this.isExclude === 1) this.excludes.push(...cells);
    this.freeTime = 1000 * freeTime;
    if (!this.resetNum || this.num < this.resetNum) return;
    this.resetTimes++;
    if (this.isOver) return;
    this.num = 0;
    if (this.isExclude === 1) this.excludes = [];
  }

  /** Returns the prize of each cell. The cell of an unknown item stays empty. */
  get_showItemArr(): (ItemLike | undefined)[] {
    return this.rewardItemIds.map((id, index) => Item.getItemObject(0, id, this.rewardItemNums[index]));
  }

  getTagByIndex(cell: number): string {
    return String(this.tagMap[cell] ?? '');
  }

  /** Seconds until the activity ends; 0 if `activityEndTime` is 0. */
  get remainTime(): number {
    return this.activityEndTime > 0 ? this.activityEndTime - serverSeconds() : 0;
  }

  hasReward(): boolean {
    if (!this.isDynamic) return false;
    if (this.isFree) return true;
    const ranking = rankingOf(this.pointPropName);
    if (ranking) {
      const reward = DynamicActivityCon.in?.getCurRewardInfo(ranking.activityId);
      // If the ranking has no rewards for points, only free spins count.
      if (!reward) return false;
      if (reward.get_status() === Claim.READY) return true;
    }
    return this.hasItems || this.hasMoney;
  }

  /** Tells whether the player has enough items for one spin. */
  get hasItems(): boolean {
    const { consumeItem } = this;
    if (!consumeItem) return false;
    return (BagItems.in?.getItemNumByItemId(consumeItem.id) ?? 0) >= this.get_cost();
  }

  get hasMoney(): boolean {
    const { moneyType } = this;
    return !!moneyType && (Player.in?.ownCurrencyNum(moneyType) ?? 0) >= this.get_moneyCost();
  }

  hasSubReward(): boolean {
    return false;
  }
}

const arrives: ActivityType['arrives'] = (hall, id) => hall.getTurntableOperInfo(id);
activityType(Activity.TURNTABLE, {
  record: config => new TurntableData().setTemplate(config),
  arrives,
  realType: ({ viewClass }: TurntableData) =>
    viewClass === 'DynamicTurntableStack' ? Activity.WHEEL : undefined,
  operationPage: 'DynamicRouletteStackView',
});
activityType(Activity.WHEEL, { arrives, operationPage: 'DynamicTurntableStack' });

classes.register('com.TurntableData', TurntableData);
