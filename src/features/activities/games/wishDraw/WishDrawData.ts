import { Item, type ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import { activityType, type Config, numbersIn, rowsIn } from '../../activityTypes';
import { DynamicActivityData } from '../../DynamicActivityData';
import { hasItems, itemCostOf } from '../costs';

/** What can be wished for. */
export class WishDrawDataSub {
  readonly index: number;
  /** 1 to 3; of each the player chooses some. */
  readonly rewardQuality: number;
  readonly item: ItemLike | undefined;
  /** He has. */
  selected = false;

  constructor(row: Config) {
    this.index = Number(row.index) || 0;
    this.rewardQuality = Number(row.rewardQuality) || 0;
    this.item = Item.getItemObject(0, Number(row.itemId), Number(row.itemNum));
  }
}

/** Draws from what the player has wished for. */
export class WishDrawData extends DynamicActivityData {
  wishCount = 0;
  /** Most draws; 0 for no end. */
  readonly maxWishCount: number;
  /** How many wishes he has. */
  readonly totalCount: number;
  #all: readonly WishDrawDataSub[] | undefined = undefined;
  #chosen: readonly WishDrawDataSub[] = [];

  constructor(config: Config = {}) {
    super(config);
    this.maxWishCount = Number(config.limitNum) || 0;
    this.totalCount = numbersIn(config.chooseLimitNum).reduce((sum, num) => sum + num, 0);
  }

  setData(wishCount: number, indexes: readonly number[]): void {
    this.wishCount = wishCount;
    this.setSetItems(indexes);
  }

  setSetItems(indexes: readonly number[]): void {
    for (const wish of this.#chosen) wish.selected = false;
    this.#chosen = indexes.flatMap(index => this.getWishDrawDataSub(index) ?? []);
    for (const wish of this.#chosen) wish.selected = true;
  }

  /** Nothing has been chosen yet. */
  get isFirst(): boolean {
    return !this.#chosen.length;
  }

  getSubData(index: number): Config | undefined {
    return rowsIn(this.getCfg().datas).find(row => Number(row.index) === index);
  }

  getWishDrawDataSub(index: number): WishDrawDataSub | undefined {
    return this.all.find(wish => wish.index === index);
  }

  private get all(): readonly WishDrawDataSub[] {
    this.#all ??= rowsIn(this.getCfg().datas).map(row => new WishDrawDataSub(row));
    return this.#all;
  }

  getSubDatas(): WishDrawDataSub[] {
    return [...this.#chosen];
  }

  getAllSubDatas(): WishDrawDataSub[] {
    return [...this.all];
  }

  getMaxCount(quality: number): number {
    return numbersIn(this.getCfg().chooseLimitNum)[quality - 1] ?? 0;
  }

  checkReward(times: number): boolean {
    const cost = itemCostOf(this.getCfg().cost);
    return !this.isFirst && !!cost && hasItems(cost, times);
  }

  override hasReward(): boolean {
    return this.isFirst || this.checkReward(1);
  }
}

activityType(22, {
  record: config => new WishDrawData(config),
  arrives: (hall, id) => hall.getWishDrawOperInfo(id),
  operationPage: 'WishDrawView',
});

classes.register('com.WishDrawData', WishDrawData);
