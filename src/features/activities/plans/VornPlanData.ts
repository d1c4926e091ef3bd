import { inOrder } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { ItemUtils } from '#data/ItemUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { VipManager } from '#player/vip/VipManager';
import {
  Activity,
  type ActivityRecord,
  activityType,
  type Config,
  numbersIn,
  rowsIn,
} from '../activityTypes';
import type { PlanRewardState, PlanTaskState } from './calls';
import type { PlanKillTaskData } from './tables';

/** A reward of a level. The flags determine whether its cell has a lock, a grey cover or a check mark. */
export interface PlanItem extends ItemLike {
  needLock: boolean;
  needGrayMask: boolean;
  needCheckmark: boolean;
}

// Number of items that the page shows for each level: `NORMAL` for the reward of all players, `PROMOTED` for the
// reward of the promoted tier.
const NORMAL = 1;
const PROMOTED = 2;

/** Combines equal items into one with the total number, and sorts the items by quality. */
function merged(items: readonly ItemLike[]): ItemLike[] {
  return ItemUtils.addItemToList([], {}, items).sort(inOrder(item => -(item.quality ?? 0)));
}

export class VornPlanSubData {
  readonly level: number;
  readonly isSpecial: boolean;
  readonly lvRewardCost: number;
  readonly advancedRewardCost: number;
  readonly maxExp: number;
  normalReceived = false;
  specialReceived = false;

  constructor(
    readonly config: Config,
    readonly parent: VornPlanData,
  ) {
    this.level = Number(config.lv) || 0;
    this.isSpecial = !!config.awards;
    this.lvRewardCost = Number(config.lvRewardCost) || 0;
    this.advancedRewardCost = Number(config.advancedRewardCost) || 0;
    this.maxExp = Number(config.exp) || 0;
  }

  get isReached(): boolean {
    return this.parent.level >= this.level;
  }

  /** Tells whether the player can claim a reward of this level. */
  get isReady(): boolean {
    return this.isReached && (!this.normalReceived || (this.parent.hasBuyPromote && !this.specialReceived));
  }

  #rewards(dropId: unknown, count: number, marks: Omit<PlanItem, keyof ItemLike>): PlanItem[] {
    const items = DropGroupUtils.getAllDropItems(Number(dropId) || 0).slice(0, count);
    return items.map(item => Object.assign(item, marks));
  }

  getNormalReward(): PlanItem[] {
    return this.#rewards(this.config.lvReward, NORMAL, {
      needLock: false,
      needGrayMask: !this.isReached,
      needCheckmark: this.normalReceived,
    });
  }

  getPromoteReward(): PlanItem[] {
    const { hasBuyPromote } = this.parent;
    return this.#rewards(this.config.advancedReward, PROMOTED, {
      needLock: !hasBuyPromote,
      needGrayMask: !this.isReached || !hasBuyPromote,
      needCheckmark: this.specialReceived,
    });
  }
}

/** A task that gives experience. The player can complete it `max` times. */
export class VornPlanTaskInfo {
  times = 0;
  kill = 0;
  /** Today's experience from this task. Unused in this project, but kept for extensions. */
  totalExp = 0;

  constructor(
    readonly config: PlanKillTaskData,
    readonly exp: number,
    readonly max: number,
  ) {}

  get groupNum(): number {
    return this.config.condValue ?? 0;
  }

  get name(): string {
    return this.config.describe ?? '';
  }

  get linkType(): number {
    return this.config.linkType ?? 0;
  }

  get linkProcess(): string {
    return this.config.linkProcess ?? '';
  }
}

/** Result of buying some levels: the price and the rewards. */
interface PlanPurchase {
  readonly rewardMsg: string;
  readonly levelMsg: string;
  /** Price in ingots. */
  readonly money: number;
  readonly exp: number;
  /** Total value of the rewards in ingots, as the window shows it. */
  readonly price: number;
  readonly resultItems: readonly ItemLike[];
}

/** A plan with levels. Each level has a reward for all players, and another one for buyers of the promoted tier. */
export class VornPlanData implements ActivityRecord {
  readonly shopLink: string;
  readonly bgUrl: string;
  readonly dayMaxExp: number;
  readonly consumeItemId: number;
  /** Experience that one item of the type `consumeItemId` gives. */
  readonly addExpNum: number;
  readonly maxLevel: number;
  readonly itemList: readonly VornPlanSubData[];
  readonly taskList: readonly VornPlanTaskInfo[];
  /** Levels by their number. */
  readonly items: Readonly<Record<number, VornPlanSubData | undefined>>;
  /** Tasks by their ID. Unused in this project, but kept for extensions. */
  readonly taskItems: Readonly<Record<number, VornPlanTaskInfo | undefined>>;
  level = 0;
  exp = 0;
  dayExp: number | undefined;
  hasBuyPromote = false;

  constructor(readonly config: Config = {}) {
    this.shopLink = String(config.shopLink ?? '');
    this.bgUrl = ConstD.getDynamicPlanRes(config.res ?? '');
    this.dayMaxExp = Number(config.expMax) || 0;
    this.consumeItemId = Number(config.consumeItemId) || 0;
    this.addExpNum = Number(config.addExpNum) || 0;
    this.taskList = rowsIn(config.task)
      .flatMap(({ id, exp, max }) => {
        const row = id && exp && max && Data.getItem('PlanKillTaskData', id);
        return row ? new VornPlanTaskInfo(row, exp, max) : [];
      })
      .sort(inOrder(task => -task.exp));
    this.itemList = rowsIn(config.datas)
      .map(row => new VornPlanSubData(row, this))
      .sort(inOrder(({ level }) => level));
    this.items = Object.fromEntries(this.itemList.map(item => [item.level, item]));
    this.taskItems = Object.fromEntries(this.taskList.map(task => [task.config.id, task]));
    this.maxLevel = Math.max(0, ...this.itemList.map(({ level }) => level));
  }

  get levelList(): readonly VornPlanSubData[] {
    return this.itemList;
  }

  get maxExp(): number {
    return this.items[this.level]?.maxExp ?? 0;
  }

  // Rewards

  hasReward(): boolean {
    return this.itemList.some(({ isReady }) => isReady);
  }

  hasSubReward(): boolean {
    return false;
  }

  /**
   * Returns the index of the first level that has a reward to claim or isn't reached yet. If there is none, returns the
   * index of the last level.
   */
  getCanClaimIndex(): number {
    const index = this.itemList.findIndex(({ isReached, isReady }) => !isReached || isReady);
    return index < 0 ? this.itemList.length - 1 : index;
  }

  get #special(): VornPlanSubData[] {
    return this.itemList.filter(({ isSpecial }) => isSpecial);
  }

  getNextSpecialReward(): { readonly level: number; readonly itemList: readonly PlanItem[] } {
    const special = this.#special;
    const next = special.find(({ normalReceived }) => !normalReceived) ?? special.at(-1);
    if (!next) return { level: 0, itemList: [] };
    const itemList = [...next.getNormalReward(), ...next.getPromoteReward()];
    for (const item of itemList) item.needGrayMask = false;
    return { level: next.level, itemList };
  }

  getNextSpecialBuyLevel(): number {
    const special = this.#special;
    return (special.find(({ level }) => level > this.level) ?? special.at(-1))?.level ?? 0;
  }

  getAllSpecial(): ItemLike[] {
    return merged(this.#special.flatMap(each => [...each.getPromoteReward(), ...each.getNormalReward()]));
  }

  // Purchases

  getIngotNum(exp: number): number {
    return (Number(this.config.ingot) || 0) * exp;
  }

  /** Returns the price and the rewards of the next levels. `levels` is the number of levels to buy. */
  getBuyInfo(levels: number): Partial<PlanPurchase> {
    if (levels < 0) return {};
    const isFull = this.level >= this.maxLevel;
    const full = { rewardMsg: Msg.getContent('common_max_lv'), levelMsg: '' };
    if (!levels) return { ...full, money: 0, exp: 0, price: 0, resultItems: [] };

    const target = this.level + levels;
    const passed = this.itemList.filter(({ level }) => level >= this.level && level < target);
    const gained = this.itemList.filter(({ level }) => level > this.level && level <= target);
    const exp = passed.reduce(
      (sum, { level, maxExp }) => sum + maxExp - (level === this.level ? this.exp : 0),
      0,
    );
    const price = gained.reduce(
      (sum, each) => sum + each.lvRewardCost + (this.hasBuyPromote ? each.advancedRewardCost : 0),
      0,
    );
    const resultItems = merged(
      gained.flatMap(each => [
        ...each.getNormalReward(),
        ...(this.hasBuyPromote ? each.getPromoteReward() : []),
      ]),
    );
    const texts = isFull
      ? full
      : {
          rewardMsg: Msg.getPHE('time_limit_buy_and_reward', target, resultItems.length),
          levelMsg: Msg.getPHE('time_limit_buy_and_level', levels, target),
        };
    return { ...texts, money: this.getIngotNum(exp), exp, price, resultItems };
  }

  /** Number of experience items that the player needs to reach the last level. */
  get usefulItems(): number {
    const { exp = 0 } = this.getBuyInfo(this.maxLevel - this.level);
    return Math.ceil(exp / this.addExpNum);
  }

  /** Returns the recharge ID that buys the promoted tier; 0 if the tier isn't for sale. */
  getRechargeId(): number {
    return numbersIn(this.config.rechargeId).find(id => VipManager.instance?.rechargeListMap.has(id)) ?? 0;
  }

  /** Price of the promoted tier in real money. */
  get promotePrice(): number {
    const price = Data.getItem('ChargeData', this.getRechargeId())?.price ?? 0;
    return PlatformUtils.transformToRMB(price);
  }

  // Tasks and claimed rewards

  getTaskList(): readonly VornPlanTaskInfo[] {
    return this.taskList;
  }

  setTaskInfo(states: readonly PlanTaskState[]): void {
    for (const task of this.taskList) {
      const { times = 0, num = 0, exp = 0 } = states.findLast(({ index }) => index === task.config.id) ?? {};
      task.times = times;
      task.kill = num;
      task.totalExp = exp;
    }
  }

  setRewardInfo(states: readonly PlanRewardState[]): void {
    for (const { level, reward, advance } of states) {
      const found = this.items[level];
      if (found) {
        found.normalReceived = !!reward;
        found.specialReceived = !!advance;
      }
    }
  }
}

activityType(Activity.PLAN, {
  record: config => new VornPlanData(config),
  arrives(hall, id) {
    hall.getPlanKillOperAwardInfo(id);
    hall.getPlanKillOperInfo(id);
  },
  operationPage: 'DynamicPlanView',
});

classes.register('com.VornPlanData', VornPlanData);
