/*
 * Turns the configuration of wishes, sign-ins and picture activities into records for their pages.
 * Missing or unusable values become 0 or an empty string when a record is built, so the pages
 * needn't check them. Wishes take their state from the bag whenever they are asked, while sign-ins
 * keep the statuses that the server sends. The registrations at the end tie each record class to
 * its activity type and table.
 */
import { Claim } from '#data/Claims';
import { enoughColor } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { BagItems } from '#player/bag/BagItems';
import { LinkUtils } from '#ui/links/LinkUtils';
import { Activity, type ActivityRecord, activityType, type Config, rowsIn } from '../activityTypes';
import type { FestivalDayState } from './calls';

/**
 * Without the fallback, a missing name would become the text 'undefined' or 'null'.
 */
const picture = (name: unknown) => ConstD.getTimeLimitRes(String(name ?? ''), true);
const banner = (name: unknown) => ConstD.getTimeLimitBanner(String(name ?? ''));

/** An activity in which the player makes a wish: exchanges items for a reward. */
export class FestivalPromiseData implements ActivityRecord {
  readonly bannerRes: string;
  readonly treeRes: string;
  readonly detailText: string;
  readonly costItemId: number;
  readonly costItemNum: number;
  readonly #dropId: number;

  constructor(config: Config) {
    this.bannerRes = banner(config.bannerRes);
    this.treeRes = picture(config.tree);
    this.detailText = String(config.des ?? '');
    // `cost` or its `item` may be absent. Both numbers are then 0, and the wish costs nothing.
    const { id, num } = config.cost?.item ?? {};
    this.costItemId = Number(id) || 0;
    this.costItemNum = Number(num) || 0;
    this.#dropId = Number(config.dropid) || 0;
  }

  get dropItems(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.#dropId);
  }

  /**
   * Counted anew on each access, so a change in the bag shows without any update of this record.
   * While there is no bag, the count is 0.
   */
  get itemNum(): number {
    return BagItems.in?.getItemNumByItemId(this.costItemId) ?? 0;
  }

  /**
   * With a cost of 3, a player who holds 3 items can make a wish, and one who holds 2 can't. A
   * cost of 0 is always met.
   */
  get canPromise(): boolean {
    return this.itemNum >= this.costItemNum;
  }

  get itemNumDesc(): string {
    return Msg.getPHE('common_progress_2', enoughColor(this.canPromise), this.itemNum, this.costItemNum);
  }

  hasReward(): boolean {
    return this.canPromise;
  }

  hasSubReward(): boolean {
    return false;
  }
}

/** A day of a sign-in activity, with its reward. */
export class FestivalAttendanceSubData {
  readonly index: number;
  readonly name: string;
  readonly dropId: number;
  /**
   * 0 if the day hasn't come yet, 1 if the player can sign in, 2 if the player has signed in, 3 if the day was missed.
   */
  status = 0;

  constructor(config: Config) {
    this.index = Number(config.index) || 0;
    this.name = String(config.name ?? '');
    this.dropId = Number(config.dropId) || 0;
  }
}

/** Value of `canSign` if the player can't sign in now. */
export const NO_DAY = -1;

/** An activity with rewards for signing in. It has up to eight days. */
export class FestivalAttendanceData implements ActivityRecord {
  /**
   * Top left corners of the cells along the path, in the order of the days. With cells of 122 by
   * 96, the largest values give 304 + 122 = 426 and 266 + 96 = 362, which fits the list of 430 by
   * 366 in the skin.
   */
  static readonly LAYOUT_CONST = [
    { x: 16, y: 224 },
    { x: 153, y: 266 },
    { x: 278, y: 223 },
    { x: 304, y: 100 },
    { x: 154, y: 120 },
    { x: 0, y: 101 },
    { x: 220, y: 0 },
    { x: 91, y: 2 },
  ] as const;

  readonly bannerRes: string;
  readonly bgRes: string;
  readonly detailText: string;
  readonly items: readonly FestivalAttendanceSubData[];
  /** `index` of the day for which the player can sign in. */
  canSign = NO_DAY;

  constructor(config: Config) {
    this.bannerRes = banner(config.bannerRes);
    this.bgRes = picture(config.bgRes);
    this.detailText = String(config.des ?? '');
    // The order matters, because `layoutPosition` pairs days and positions by their place in the
    // list. `map` makes a new array, so sorting leaves the configuration as it is.
    this.items = rowsIn(config.items)
      .map(row => new FestivalAttendanceSubData(row))
      .sort((a, b) => a.index - b.index);
  }

  get layoutPosition() {
    return FestivalAttendanceData.LAYOUT_CONST.slice(0, this.items.length);
  }

  #dayOf(index: number): FestivalAttendanceSubData | undefined {
    return this.items.find(day => day.index === index);
  }

  /**
   * Takes over the statuses and finds the day to sign. For the statuses 2, 1, 0 of days 1 to 3,
   * `canSign` becomes 2. Without a list, the old state stays; days that the list doesn't mention
   * keep their status.
   */
  setServerData(days: readonly FestivalDayState[] | undefined): void {
    if (!days) return;
    // Reset first, since the list may contain no day that can be signed.
    this.canSign = NO_DAY;
    for (const { index, status = 0 } of days) {
      const day = this.#dayOf(index);
      // Skipped before `canSign` is set, so that it only names a day that exists here.
      if (!day) continue;
      day.status = status;
      if (day.status === Claim.READY) this.canSign = index;
    }
  }

  /**
   * Marks a day as signed after the server has confirmed it. `canSign` is cleared too, which turns
   * the button grey and ends `hasReward`. An unknown day changes nothing.
   */
  changeStatus(index: number): void {
    const day = this.#dayOf(index);
    if (!day) return;
    this.canSign = NO_DAY;
    day.status = Claim.TAKEN;
  }

  hasReward(): boolean {
    return this.canSign !== NO_DAY;
  }

  hasSubReward(index: number): boolean {
    return this.#dayOf(index)?.status === Claim.READY;
  }
}

/** An activity that only shows a picture, a text and a link. */
export class FestivalDispalyData implements ActivityRecord {
  readonly bannerRes: string;
  readonly bgRes: string;
  readonly detailText: string;
  readonly link: string;
  readonly buttonText: string;

  constructor(config: Config) {
    this.bannerRes = banner(config.bannerRes);
    this.bgRes = picture(config.bgRes);
    this.detailText = String(config.des ?? '');
    // The link is built once, together with the record, and the page opens it as it is.
    this.link = LinkUtils.makeLink(Number(config.linkType) || 0, config.linkProcess);
    this.buttonText = String(config.linknote ?? '');
  }

  hasReward(): boolean {
    return false;
  }

  hasSubReward(): boolean {
    return false;
  }
}

activityType(Activity.WISHES, { record: config => new FestivalPromiseData(config), table: 'WishData' });
activityType(Activity.ATTENDANCE, {
  record: config => new FestivalAttendanceData(config),
  table: 'DailySignData',
  // Leads to the same method as the answer `onGetSignInList`, so both ways give the same state.
  applyState: (attendance: FestivalAttendanceData, days) => attendance.setServerData(days),
});
activityType(Activity.DISPLAY, { record: config => new FestivalDispalyData(config), table: 'ShowResData' });

classes.register('com.FestivalPromiseData', FestivalPromiseData);
classes.register('com.FestivalAttendanceData', FestivalAttendanceData);
classes.register('com.FestivalDispalyData', FestivalDispalyData);
