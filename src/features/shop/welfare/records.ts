import { Claim, type Claimable } from '#data/Claims';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { Loaded } from '#data/rows';
import { use } from '#platform/core/classes';

const itemsOf = (reward: number | undefined): ItemLike[] => DropGroupUtils.getAllDropItems(reward ?? 0);

/** Base class of rewards that the player can claim once. */
export class Prize implements Claimable {
  state: number = Claim.OPEN;

  constructor(
    readonly id: number,
    readonly name = '',
    readonly reward = 0,
  ) {}

  get status(): number {
    return this.state;
  }
  get itemArr(): ItemLike[] {
    return itemsOf(this.reward);
  }
}

/** Reward for being online for a certain time on one day. */
export class OnlineRewardItemInfo extends Prize {
  readonly time: number;

  constructor({ id, name, reward, time = 0 }: Loaded<'OnLineRewardData'>) {
    super(id, name, reward);
    this.time = time;
  }
}

/** Reward that the player can only claim at a certain time of day. */
export class DailySupplyItemInfo extends Prize {
  readonly cycleId: number;

  constructor({ id, name, rewardId, cycleId = 0 }: Loaded<'SupplyData'>) {
    super(id, name, rewardId);
    this.cycleId = cycleId;
  }

  get rewardId(): number {
    return this.reward;
  }
}

/** Reward for logging in on a number of days. */
export class DailyLoginItemInfo extends Prize {
  constructor({ id, reward }: Loaded<'SevenDaysLoginData'>) {
    super(id, '', reward);
  }

  get isHaveGot(): boolean {
    return this.state === Claim.TAKEN;
  }
  /** Number of login days that are still needed. */
  get remainingTime(): number {
    return Math.max(0, this.id - (use('Player')?.loginDay ?? 0));
  }
}

/** Gift for reaching a grade. If `grade` is 0, the gift is for reaching a level. */
export class LevelGiftInfo extends Prize {
  readonly level: number;
  readonly grade: number;

  constructor({ id, name, reward, lv = 0, grade = 0 }: Loaded<'LevelGiftData'>) {
    super(id, name, reward);
    this.level = lv;
    this.grade = grade;
  }

  get dropId(): number {
    return this.reward;
  }
  get isClaim(): boolean {
    return this.state === Claim.TAKEN;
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
    { name, reward = 0, vipLv = 0 }: Loaded<'SignData'>['data'][number],
  ) {
    this.day = name?.[0] ?? 0;
    this.reward = reward;
    this.vipLv = vipLv;
  }

  get status(): number {
    const { signDay = 0, signFlag = true } = use('Player') ?? {};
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

  constructor({ id, data }: Loaded<'SignData'>) {
    this.id = id;
    this.dayInfoArr = (data ?? []).map(entry => new SignInDayInfo(id, entry));
  }

  getDayInfoByDay(day: number): SignInDayInfo | undefined {
    return this.dayInfoArr.find(info => info.day === day);
  }
}

/** Reward for a number of sign-ins in one month. */
export class CumulativeSignInfo {
  readonly id: number;
  readonly addNum: number;
  readonly rewardId: number;

  constructor({ id, addNum = 0, reward = 0 }: Loaded<'AddSignData'>) {
    this.id = id;
    this.addNum = addNum;
    this.rewardId = reward;
  }

  get isGetReward(): boolean {
    return this.id <= (use('Player')?.pileReward ?? 0);
  }
  get itemArr(): ItemLike[] {
    return itemsOf(this.rewardId);
  }
}
