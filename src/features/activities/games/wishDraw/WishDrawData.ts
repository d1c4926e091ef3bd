import { Item, type ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import { Activity, activityType, type Config, numbersIn, rowsIn } from '../../activityTypes';
import { DynamicActivityData } from '../../DynamicActivityData';
import { hasItems, itemCostOf } from '../costs';

/** A prize that the player can choose as a wish. */
export class WishDrawDataSub {
  readonly index: number;
  /** Quality of the prize, from 1 to 3. The number of wishes is limited for each quality. */
  readonly rewardQuality: number;
  readonly item: ItemLike | undefined;
  /** Whether the player has chosen this prize. */
  selected = false;

  constructor(row: Config) {
    this.index = Number(row.index) || 0;
    this.rewardQuality = Number(row.rewardQuality) || 0;
    this.item = Item.getItemObject(0, Number(row.itemId), Number(row.itemNum));
  }
}

/** An activity in which the player chooses prizes as wishes, and then draws from them. */
export class WishDrawData extends DynamicActivityData {
  wishCount = 0;
  /** Maximum number of draws; 0 for no limit. */
  readonly maxWishCount: number;
  /** Number of wishes that the player must choose. */
  readonly totalCount: number;
  #all: readonly WishDrawDataSub[] | undefined;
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

  /** Tells whether the player hasn't chosen any wishes yet. */
  get isFirst(): boolean {
    return !this.#chosen.length;
  }

  /** Unused in this project, but kept for extensions. */
  getSubData(index: number): Config | undefined {
    return rowsIn(this.getCfg().datas).find(row => Number(row.index) === index);
  }

  getWishDrawDataSub(index: number): WishDrawDataSub | undefined {
    return this.#wishes.find(wish => wish.index === index);
  }

  get #wishes(): readonly WishDrawDataSub[] {
    this.#all ??= rowsIn(this.getCfg().datas).map(row => new WishDrawDataSub(row));
    return this.#all;
  }

  getSubDatas(): WishDrawDataSub[] {
    return [...this.#chosen];
  }

  getAllSubDatas(): WishDrawDataSub[] {
    return [...this.#wishes];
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

activityType(Activity.WISH_DRAW, {
  record: config => new WishDrawData(config),
  arrives: (hall, id) => hall.getWishDrawOperInfo(id),
  operationPage: 'WishDrawView',
});

classes.register('com.WishDrawData', WishDrawData);
