import { Item, type ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import { Activity, activityType, type Config, numbersIn, rowsIn } from '../../activityTypes';
import { DynamicActivityData } from '../../DynamicActivityData';
import { hasItems, itemCostOf } from '../costs';

/** A cell of the board with its prize. */
export class HillPaintDataSub {
  readonly item: ItemLike | undefined;
  readonly rewardQuality: number;
  readonly effect: number;

  constructor(
    /** Position of the cell, from 0. Unused in this project, but kept for extensions. */
    readonly mapIndex: number,
    row: Config = {},
  ) {
    this.item = Item.getItemObject(0, Number(row.itemId), Number(row.itemNum));
    this.rewardQuality = Number(row.rewardQuality) || 0;
    this.effect = Number(row.effect) || 0;
  }
}

/** A board game. Each throw of the die wins the prize of a cell, and completed laps bring further rewards. */
export class HillPaintData extends DynamicActivityData {
  rIndexArr: readonly number[] = [];
  /** Position of the token; 0 is the start, before the first cell. */
  curPos = 0;
  /** Time in seconds from which the player can change the prizes on the board for free. */
  freeTime = 0;
  circle = 0;
  receivedArr: number[] = [];
  readonly finish: readonly Config[];
  readonly cycleNum: number;
  /** Number of changes of the prizes after which the player can't pay for further ones; 0 for no limit. */
  readonly limitNum: number;
  #rTimes = 0;
  #star = 0;
  #cells: readonly HillPaintDataSub[] = [];

  constructor(config: Config = {}) {
    super(config);
    this.finish = rowsIn(config.finish);
    this.cycleNum = Number(config.cycleNum) || 0;
    this.limitNum = Number(config.limitNum) || 0;
  }

  get rTimes(): number {
    return this.#rTimes;
  }
  set rTimes(value: number) {
    this.#rTimes = Math.max(0, Math.min(value, this.limitNum || Number.POSITIVE_INFINITY));
  }

  get star(): number {
    return this.#star;
  }
  set star(value: number) {
    this.#star = Math.min(value, Number(this.getCfg().starLimitNum) || 0);
  }

  /**
   * Sets the state from the server. The setters of `rTimes` and `star` limit their values, but values from the server
   * are kept unchanged.
   */
  setData(
    rIndexArr: readonly number[],
    curPos: number,
    rTimes: number,
    freeTime: number,
    star: number,
    circle: number,
    receivedArr: readonly number[],
  ): void {
    this.curPos = curPos;
    this.#rTimes = rTimes;
    this.freeTime = freeTime;
    this.#star = star;
    this.circle = circle;
    this.receivedArr = [...receivedArr];
    this.setRIndexArr(rIndexArr);
  }

  setRIndexArr(list: readonly number[]): void {
    this.rIndexArr = list;
    this.createSubDatas(list, this.star);
  }

  /** Creates the cells. Extensions can use the star; here, it only increases the rewards for laps. */
  createSubDatas(list: readonly number[], _star: number): void {
    this.#cells = list.map((index, mapIndex) => new HillPaintDataSub(mapIndex, this.getItemInfo(index)));
  }

  getSubDatas(): readonly HillPaintDataSub[] {
    return this.#cells;
  }

  getItemInfo(index: number): Config | undefined {
    return rowsIn(this.getCfg().datas).find(row => Number(row.index) === index);
  }

  resetCricle(): void {
    this.star++;
    this.createSubDatas(this.rIndexArr, this.star);
    this.curPos = this.circle = 0;
    this.receivedArr = [];
  }

  // Rewards for completed laps. The first reward has the number 1.

  onGetHillPaintReward(reward: number): void {
    if (!this.hasGetReward(reward)) this.receivedArr.push(reward);
  }

  hasGetReward(reward: number): boolean {
    return this.receivedArr.includes(reward);
  }

  getFinishData(target: number): Config | undefined {
    return this.finish.find(row => Number(row.target) === target);
  }

  /** Returns the number of the reward for completing `target` laps, or −1 if there is none. */
  getFinishDataIndex(target: number): number {
    const index = this.finish.findIndex(row => Number(row.target) === target);
    return index < 0 ? -1 : index + 1;
  }

  /** Returns the reward for completing `target` laps. */
  getFinishItems(target: number): ItemLike[] {
    const { itemIds, itemNums } = this.getFinishData(target) ?? {};
    const amounts = numbersIn(itemNums);
    return numbersIn(itemIds).flatMap(
      (id, index) => Item.getItemObject(0, id, this.calCount(amounts[index] ?? 0)) ?? [],
    );
  }

  /** Returns the number of items in a reward, which each star increases by the fraction `finishD`. */
  calCount(num: number): number {
    return Math.floor(num * (1 + (Number(this.getCfg().finishD) || 0) * this.star));
  }

  // Checks for possible throws and unclaimed rewards

  checkThrowEnable(times: number): boolean {
    if (this.circle >= this.cycleNum) return false;
    const cost = itemCostOf(this.getCfg().cost);
    return !cost || hasItems(cost, times);
  }

  hasUngetRewards(): boolean {
    return this.finish.some(
      ({ target }, index) => Number(target) <= this.circle && !this.hasGetReward(index + 1),
    );
  }

  override hasReward(): boolean {
    return this.checkThrowEnable(1) || this.hasUngetRewards();
  }
}

activityType(Activity.BOARD_GAME, {
  record: config => new HillPaintData(config),
  arrives: (hall, id) => hall.getHillPaintInfo(id),
  operationPage: 'HillPaintView',
});

classes.register('com.HillPaintData', HillPaintData);
