/*
 * Shows a sign-in activity and its turntable on one page: the recharge it needs, its days, and the
 * turntable's cells, log, price and remaining time. `update` draws everything, but only if both
 * records are known. Afterwards `command` refreshes just the part that an event concerns. The
 * sign-in record leads to the turntable through its `actId`, and requests to the server go through
 * `DynamicActivityCon`.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { scrollToIndex } from '#ui/common/lists';
import { FontMerge } from '#ui/FontMerge';
import { UI } from '#ui/UI';
import { Activity } from '../activityTypes';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import { LampPage } from '../turntables/LampPage';
import type { TurntableData } from '../turntables/TurntableData';
import type { ContinuousLoginInfo } from './ContinuousLoginInfo';
import type { DynSignInStackSkin } from './skins';

const SHORT = '#F95555';
const ENOUGH = '#14DD18';

/**
 * Distance in pixels from one cell of the turntable to the next. The cells are on the edge of a grid with six columns.
 */
const STEP = 114;
const across = [0, 1, 2, 3, 4, 5].map(column => column * STEP);
/**
 * Positions run clockwise from the top left corner: 6 cells along the top, 1 on the right, 6 along
 * the bottom from right to left, and 1 on the left, 14 in all.
 */
const ring = [
  ...across.map(x => ({ x, y: 0 })),
  { x: 570, y: 113 },
  ...across.toReversed().map(x => ({ x, y: 226 })),
  { x: 0, y: 113 },
];

type Page = LampPage<TurntableData, TimeLimitSubData<ContinuousLoginInfo>>;
/**
 * Leaves out the names that `LampPage` already has, so that this merged interface can't declare
 * them again with another type.
 */
export interface DynSignInStack extends Omit<PartsOf<typeof DynSignInStackSkin>, keyof Page> {}

/** Page of an operator's sign-in activity that has a turntable. */
export class DynSignInStack extends LampPage<TurntableData, TimeLimitSubData<ContinuousLoginInfo>> {
  static override skin = 'DynSignInStackSkin';
  protected readonly ring = () => new AbsoluteLayout(ring, 112, 112);
  protected readonly logLines = 5;
  override commands = [
    Events.turntablesKnown,
    Events.turntableSpun,
    Events.turntableLogKnown,
    Events.signInDayChanged,
    Events.signInPaid,
  ];

  /**
   * Current record of the sign-in activity. Looked up on each use, because a new list of activities replaces all
   * records.
   */
  get #record(): ContinuousLoginInfo | undefined {
    const { mainActivityId = 0, data } = this.viewData ?? {};
    // If the controller has no record for the ID, the one in `viewData` is used.
    return DynamicActivityCon.in?.recordOf(mainActivityId) ?? data;
  }

  /**
   * Found by the turntable's own ID, which is the `actId` of the sign-in record. It is undefined
   * as long as either of the two is unknown.
   */
  get #wheel(): TimeLimitSubData<TurntableData> | undefined {
    return DynamicActivityCon.in?.getInfoByTypeAndActId(Activity.TURNTABLE, this.#record?.actId ?? 0);
  }

  protected get turntable(): TurntableData | undefined {
    return this.#wheel?.data;
  }

  protected get logs() {
    return DynamicActivityCon.in?.getLogs(this.#wheel?.mainActivityId ?? 0) ?? [];
  }

  /**
   * Like `spin`, this needs a known turntable, because `#wheel!` is not checked here.
   */
  protected request(): void {
    DynamicActivityCon.in?.getTurntableOperHistory(this.#wheel!.mainActivityId);
  }

  protected spin(times: number): void {
    DynamicActivityCon.in?.startTurnOper(this.#wheel!.mainActivityId, times);
  }

  protected openLog(): void {
    if (this.#wheel) UI.in.openUI('DynamicRouletteLogWindow', this.#wheel.mainActivityId);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.chargeBtn, 'tap', () => PlatformUtils.openPay());
  }

  override update(): void {
    const { turntable } = this;
    const record = this.#record;
    if (!record || !turntable) return;
    this.updateImage(this.typeImg, record.bg);
    // `neededMoney` is the price in real money, converted from the ingots in `value`.
    this.openNum.text = FontMerge.getKey('price_1', Msg.getPHE('common_unit_1', record.neededMoney));
    this.#showThreshold(record);
    this.#showDays(record);
    this.showCells();
    this.showLog();
    this.showPrice(this.costView1, turntable);
    this.#showTime();
  }

  override command(...[code, data]: Heard<this>): void {
    const record = this.#record;
    const wheel = this.#wheel;
    if (!record || !wheel) return;
    // The page deals with two IDs. Events of the turntable carry its `mainActivityId`, while
    // `signInPaid` carries the ID of the sign-in record, so each is compared with its own.
    const isOfWheel = data?.id === wheel.mainActivityId;
    if (code === Events.turntableSpun && isOfWheel) {
      this.run(data);
      if (this.turntable) this.showPrice(this.costView1, this.turntable);
    } else if (code === Events.turntableLogKnown) this.showLog();
    else if (code === Events.turntablesKnown) this.#showTime();
    else if (code === Events.signInDayChanged)
      this.tweenList.collection?.refreshItem(record.getDayInfoByDay(data.day));
    else if (code === Events.signInPaid && data.id === record.id) this.#showThreshold(record);
  }

  /**
   * With 30 needed and 10 recharged, the progress has the colour `SHORT` and the mark is hidden.
   * Exactly 30 is already enough.
   */
  #showThreshold(record: ContinuousLoginInfo): void {
    const { rechargeMoney, neededMoney } = record;
    const isOpen = record.get_isOpen();
    const progress = Msg.getPHE('common_progress_2', isOpen ? ENOUGH : SHORT, rechargeMoney, neededMoney);
    this.mark.visible = isOpen;
    this.rechargeNum.markup = Msg.getPHE('turntable_sign_in_value', progress);
  }

  /** Shows the days, and scrolls to the one that `get_lastDay` returns. */
  #showDays(record: ContinuousLoginInfo): void {
    // The collection has to be set before `selectedItem`, because `selectedIndex` then gives that
    // item's position for scrolling. If the first two days are done and the third is ready, the
    // list scrolls to index 2.
    const { tweenList } = this;
    const day = record.get_lastDay();
    tweenList.collection = record.dayInfoArr;
    tweenList.selectedIndex = -1;
    tweenList.selectedItem = day;
    scrollToIndex(this.tweenScroller, tweenList.selectedIndex, 'H');
  }

  /** Shows the remaining time of the turntable. */
  #showTime(): void {
    // `update`, an event and the timer itself all lead here. Without removing the earlier task,
    // each call would add another timer.
    this.removeTask(this.hashCode);
    // `endTime` is in seconds but the server's clock is in milliseconds, hence the division. Once
    // the time is over, 0 is shown and no new timer starts.
    const left = Math.max(0, (this.#wheel?.endTime ?? 0) - DateUtils.serverNow / 1000);
    if (left > 0) this.addCycle(1000, this.#showTime);
    const time = DateUtils.formatFirstChineseTimespan(left);
    this.remainTimeTxt.markup = Msg.getPHE('common_remaining_time_1', time);
  }
}

// `activityType` refers to the page by this name, as `operationPage` of `SIGN_IN_WITH_TURNTABLE`,
// so both have to change together.
classes.register('DynSignInStack', DynSignInStack);
