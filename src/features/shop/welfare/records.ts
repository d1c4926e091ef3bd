import { Claim } from '#data/Claims';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { Player } from '#player/Player';

const itemsOf = (reward: number | undefined): ItemLike[] => DropGroupUtils.getAllDropItems(reward ?? 0);

/** Base class of rewards that the player can claim once. */
export abstract class Prize {
  /** One of the values in `Claim`. */
  status: number = Claim.OPEN;

  constructor(
    readonly id: number,
    readonly name = '',
    readonly reward = 0,
  ) {}

  get itemArr(): ItemLike[] {
    return itemsOf(this.reward);
  }

  set_status(status: number): void {
    if (status === this.status) return;
    this.status = status;
    this.report();
  }
  /** Raises the event for a changed status. Raises no event until the server has sent the first list of rewards. */
  protected abstract report(): void;
}

/** Reward for being online for a certain time on one day. */
export class OnlineRewardItemInfo extends Prize {
  readonly time: number;

  constructor({ id, name, reward, time = 0 }: Loaded<'OnLineRewardData'>) {
    super(id, name, reward);
    this.time = time;
  }

  protected report(): void {
    if (use('Welfarehall')?.isFinishedInit_onlineReward)
      App.dispatch(Events.onlineGiftTaken, { id: this.id });
  }
}

/** Reward that the player can only claim at a certain time of day. */
export class DailySupplyItemInfo extends Prize {
  readonly cycleId: number;

  constructor({ id, name, rewardId, cycleId = 0 }: Loaded<'SupplyData'>) {
    super(id, name, rewardId);
    this.cycleId = cycleId;
  }

  /** Unused in this project, but kept for extensions. */
  get rewardId(): number {
    return this.reward;
  }

  protected report(): void {
    if (use('Welfarehall')?.isFinishedInit_dailySupply) App.dispatch(Events.timedGiftTaken, { id: this.id });
  }
}

/** Reward for logging in on a number of days. */
export class DailyLoginItemInfo extends Prize {
  constructor({ id, reward }: Loaded<'SevenDaysLoginData'>) {
    super(id, '', reward);
  }

  get isHaveGot(): boolean {
    return this.status === Claim.TAKEN;
  }
  /** Number of login days that are still needed. */
  get remainingTime(): number {
    return Math.max(0, this.id - (Player.in?.loginDay ?? 0));
  }

  protected report(): void {
    if (use('Welfarehall')?.isFinishedInit_dailyLogin) App.dispatch(Events.sevenDaysTaken, { id: this.id });
  }
}

/** Gift for reaching a grade. If `grade` is 0, the gift is for reaching a level. */
export class LevelGiftInfo {
  id = 0;
  name = '';
  level = 0;
  grade = 0;
  dropId = 0;
  moneyNumber = 0;
  /** One of the values in `Claim`. */
  status: number = Claim.OPEN;

  setCfgData({
    id,
    name = '',
    lv = 0,
    grade = 0,
    reward = 0,
    moneyNumber = 0,
  }: Loaded<'LevelGiftData'>): void {
    this.id = id;
    this.name = name;
    this.level = lv;
    this.grade = grade;
    this.dropId = reward;
    this.moneyNumber = moneyNumber;
  }
  setServerData({ status }: Struct<'PrizeStatus'>): void {
    this.status = status || Claim.OPEN;
  }

  get isClaim(): boolean {
    return this.status === Claim.TAKEN;
  }
  get itemArr(): ItemLike[] {
    return itemsOf(this.dropId);
  }
}

// Rewards for signing in. Their status is read from the player's properties.

export class SignInDayInfo {
  readonly day: number;
  readonly reward: number;
  /** VIP level from which the reward is doubled; −1 if it is never doubled. */
  readonly vipLv: number;

  constructor(
    readonly month: number,
    { name: [day = 0] = [], reward = 0, vipLv = 0 }: Partial<Loaded<'SignData'>['data'][number]>,
  ) {
    this.day = day;
    this.reward = reward;
    this.vipLv = vipLv;
  }

  get status(): number {
    const { signDay = 0, signFlag = true } = Player.in ?? {};
    if (this.day <= signDay) return Claim.TAKEN;
    return !signFlag && this.day === signDay + 1 ? Claim.READY : Claim.OPEN;
  }
  get isHaveGet(): boolean {
    return this.status === Claim.TAKEN;
  }
  get itemArr(): ItemLike[] {
    return itemsOf(this.reward);
  }
}

export class SignInMonthInfo {
  readonly id: number;
  readonly dayInfoArr: readonly SignInDayInfo[];

  constructor({ id, data = [] }: Loaded<'SignData'>) {
    this.id = id;
    this.dayInfoArr = data.map(entry => new SignInDayInfo(id, entry));
  }

  getDayInfoByDay(day: number): SignInDayInfo | undefined {
    return this.dayInfoArr.find(info => info.day === day);
  }
}

/** Reward for a number of sign-ins in one month. */
export class CumulativeSignInfo {
  id = 0;
  addNum = 0;
  rewardId = 0;

  setData(id: number): void {
    const { addNum = 0, reward = 0 } = Data.getItem('AddSignData', id) ?? {};
    this.id = id;
    this.addNum = addNum;
    this.rewardId = reward;
  }

  get isGetReward(): boolean {
    return this.id <= (Player.in?.pileReward ?? 0);
  }
  get itemArr(): ItemLike[] {
    return itemsOf(this.rewardId);
  }
}
