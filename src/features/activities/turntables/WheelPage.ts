/*
 * Runs a page with a prize wheel, from the tap on the start button to the display of the prize.
 * The tap only sends a request through `spin`; the event `turntableSpun` brings the cell and the
 * items, `command` starts the pointer, and `#showWon` reveals the result when it stops. Until
 * then, `#won` holds the items and `#wheel.isRunning` holds back the log. The base class does all
 * the drawing, while its subclasses supply the record, the log, the remaining time and the calls
 * for operators' turntables or those from the game's tables.
 */
import { FiltersUtils } from '#data/FiltersUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { RingLayout } from '#platform/kit/layout/RingLayout';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { lackOf } from '../games/costs';
import { showGains } from '../showGains';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import type { TurntableBestListItemSkin, TurntableBestStackViewSkin } from './skins';
import { SPIN_RED, Turntable } from './Turntable';
import type { TurntableData } from './TurntableData';
import type { TurntableLogInfo } from './TurntableLogInfo';
import { WheelSpin } from './WheelSpin';

const RADIUS = 162;
const LOG_LINES = 3;

export interface WheelPage<D> extends PartsOf<typeof TurntableBestStackViewSkin> {
  viewData: D | undefined;
}

/** Page of a turntable with eight prizes on a wheel. A pointer turns, slows down and stops on the prize. */
export abstract class WheelPage<D> extends StackViewBase<D> {
  static override skin = 'TurntableBestStackViewSkin';
  override commands = [Events.turntablesKnown, Events.turntableSpun, Events.turntableLogKnown];
  #wheel!: WheelSpin;
  readonly #figure = new FigureSlot();
  /** Number of the prize that is shown in large size, from 1. */
  #shownPrize = 1;
  /** Items that the current spin has won. */
  #won: readonly ItemLike[] = [];

  /**
   * Undefined as long as the record isn't known. `update`, `command` and the start button then do
   * nothing.
   */
  protected abstract get turntable(): TurntableData | undefined;
  protected abstract get id(): number;
  protected abstract get logs(): readonly TurntableLogInfo[] | undefined;
  /** Number of seconds until the activity ends. */
  protected abstract get secondsLeft(): number;
  /**
   * Asks for the log. The page redraws it when `turntableLogKnown` arrives with its `id`.
   */
  protected abstract request(): void;
  /**
   * Requests a spin. The pointer doesn't move before `turntableSpun` arrives with the page's `id`.
   */
  protected abstract spin(): void;
  protected abstract openLog(): void;

  protected override initUI(): void {
    this.cellList.layout = new RingLayout(0, RADIUS);
    // The callback runs at every stop, also when the spin is skipped or the page closes.
    this.#wheel = new WheelSpin(this.pointerGrp, () => this.#showWon());
  }

  protected override addUI(): void {
    super.addUI();
    const { startBtn, helpBtn, leftBtn, rightBtn, getMaterialBtn, skipBox } = this;
    this.addL(startBtn, 'tap', () => {
      if (this.#wheel.isRunning) Prompt.msgId('turntable_playing');
      else if (this.turntable) this.spin();
    });
    this.addL(helpBtn, 'tap', () =>
      UI.in.openUI('IntroductionView', { content: this.turntable?.rule ?? '' }),
    );
    this.addL(leftBtn, 'tap', () => this.#preview(this.#shownPrize - 1));
    this.addL(rightBtn, 'tap', () => this.#preview(this.#shownPrize + 1));
    this.addL(this.logList, 'tap', () => this.openLog());
    // The highlighted cell follows `#shownPrize` through `isChosen`, so the list must not select
    // cells itself.
    this.addL(this.cellList, 'changing', event => event.refuse());
    this.addL(getMaterialBtn, 'tap', this.#getMaterial);
    // Ticking the box during a spin ends it at once. Otherwise the box only takes effect at the
    // next `start`.
    this.addL(skipBox, 'change', () => {
      if (skipBox.selected && this.#wheel.isRunning) this.#wheel.finish();
    });
    this.addCycle(1000, this.#showTime);
  }

  protected override onShow(): void {
    if (this.turntable) this.request();
  }

  /**
   * Only a price in items can be topped up here. For a turntable that costs only currency, the
   * button does nothing.
   */
  #getMaterial(): void {
    const { consumeItem: item } = this.turntable ?? {};
    if (!item) return;
    const num = lackOf({ id: item.id, num: this.turntable!.get_cost() });
    UI.in.openUI('BuyMaterialWindow', { item, num });
  }

  override update(): void {
    const { turntable } = this;
    if (!turntable) return;
    this.#showCost();
    this.leftBtn.visible = this.rightBtn.visible = turntable.columns > 1;
    this.#preview(this.#shownPrize);
    // `count` appends hit cells to `excludes`, so the pointer rests on the latest: with [3, 5] it
    // points to cell 5, at 180 degrees. An empty list gives 0, which is the eighth cell. During a
    // spin `rest` must not be called, because it would overwrite the cell on which the pointer has
    // to stop.
    if (!this.#wheel.isRunning) this.#wheel.rest(turntable.excludes.at(-1) ?? 0);
    this.#showLog();
    this.#showTime();
  }

  override command(...[code, data]: Heard<this>): void {
    if (!this.turntable) return;
    // This event concerns all turntables, so it is handled before the check of `data.id`, which
    // drops results and logs of other turntables.
    if (code === Events.turntablesKnown) this.update();
    else if (data.id !== this.id) return;
    else if (code === Events.turntableLogKnown) this.#showLog();
    else {
      // Must be set before `start`. With the skip box ticked, or a cell outside 1 to 8, `start`
      // finishes immediately and calls `#showWon`, which would find no items.
      this.#won = data.items;
      this.#showCost();
      this.#wheel.start(data.indexArr[0], this.skipBox.selected);
    }
  }

  #showWon(): void {
    const won = this.#won;
    this.#won = [];
    // Impatient players tap until the wheel stops. They must see the prize before the next tap counts.
    this.startBtn.noteChange();
    // `WheelSpin` clears `isRunning` before it calls back, so the log held back during the spin
    // can appear now.
    this.#showLog();
    this.#showCells();
    showGains(won);
  }

  /** Shows the log. During a spin the log isn't updated, because it would reveal the prize. */
  #showLog(): void {
    if (!this.#wheel.isRunning) this.logList.collection = (this.logs ?? []).slice(0, LOG_LINES);
  }

  #showCells(): void {
    const { turntable } = this;
    // Places count from 0 and cell numbers from 1: an entry 3 in `excludes` greys the cell at
    // place 2. When an operator's turntable has used up its rounds, every cell is grey.
    this.cellList.collection =
      turntable?.get_showItemArr().map((item, place) => ({
        item,
        isOut: turntable.excludes.includes(place + 1) || (turntable.isDynamic && turntable.isOver),
        isChosen: place + 1 === this.#shownPrize,
      })) ?? [];
  }

  /**
   * If a turntable costs both an item and currency, only the price in items is shown.
   */
  #showCost(): void {
    const { consumeItem, moneyType = 0 } = this.turntable ?? {};
    if (consumeItem) this.costView.itemId_1 = consumeItem.id;
    else this.costView.currencyId_1 = moneyType;
    this.costView.costNum_1 =
      (consumeItem ? this.turntable?.get_cost() : this.turntable?.get_moneyCost()) ?? 0;
  }

  #showTime(): void {
    // Rounded down before the check, so the time disappears during the last second. After the end
    // the value is negative, and the text is limited to 0.
    const seconds = Math.floor(this.secondsLeft);
    this.timeGrp.visible = seconds > 0;
    this.timeTxt.text =
      Msg.getContent('scene_activity_remaining_time') + DateUtils.formatDigitTimespan(Math.max(0, seconds));
  }

  /**
   * Wraps around at both ends: with 4 columns, position 5 becomes 1 and position 0 becomes 4.
   * `update` passes the current position again, so a prize beyond a reduced number of columns
   * falls back to 1. Without an entry in `datas`, the power is 0.
   */
  #preview(position: number): void {
    const { turntable } = this;
    if (!turntable) return;
    const last = Math.max(1, turntable.columns);
    this.#shownPrize = position > last ? 1 : position || last;
    this.#showCells();
    const prize = turntable.datas[this.#shownPrize - 1];
    this.powerNumView.text = prize?.ability ?? 0;
    this.#figure.show(this.figureGrp, prize?.getEffectRes());
  }

  protected override removeUI(): void {
    // Finishing instead of just stopping calls `#showWon`, so a player who leaves during a spin
    // still sees the prize. It also removes the frame task.
    if (this.#wheel.isRunning) this.#wheel.finish();
    this.#figure.dispose();
  }
}

/** Page of an operator's turntable with a wheel. */
export class DynamicTurntableStack extends WheelPage<TimeLimitSubData<TurntableData>> {
  protected get id() {
    return this.viewData?.mainActivityId ?? 0;
  }

  protected get turntable(): TurntableData | undefined {
    // Prefers the controller's record; the one in `viewData` is the fallback.
    return DynamicActivityCon.in?.recordOf(this.id) ?? this.viewData?.data;
  }

  protected get logs() {
    return DynamicActivityCon.in?.getLogs(this.id);
  }

  protected get secondsLeft() {
    // `endTime` is in seconds, `serverNow` in milliseconds.
    return (this.viewData?.endTime ?? 0) - DateUtils.serverNow / 1000;
  }

  protected request(): void {
    DynamicActivityCon.in?.getTurntableOperHistory(this.id);
  }

  protected spin(): void {
    // Requests one spin, which fits `command`: it uses only the first entry of `indexArr`.
    DynamicActivityCon.in?.startTurnOper(this.id, 1);
  }

  protected openLog(): void {
    UI.in.openUI('DynamicTurntableRecordTips', this.id);
  }
}

/** Page with a wheel, for a turntable from the game's tables. `viewData` is the turntable's ID. */
export class TurntableBestStack extends WheelPage<number> {
  override commands = [Events.turntableSpun, Events.turntableLogKnown];

  protected get id() {
    return this.viewData ?? 0;
  }

  protected get turntable() {
    return Turntable.instance?.getTurntableByType(this.id);
  }

  protected get logs() {
    return Turntable.instance?.getLogsByType(this.id);
  }

  protected get secondsLeft() {
    // A turntable without a schedule gives 0, which hides the time.
    return this.turntable?.remainTime ?? 0;
  }

  protected override addUI(): void {
    super.addUI();
    // The function ID is read once, when the listeners are added, so `viewData` has to be set by
    // then.
    this.bindItem(this.startBtn, SPIN_RED, [Turntable.instance?.getFuncId(this.id) ?? 0]);
  }

  protected request(): void {
    Turntable.instance?.getTurntableHistory(this.id);
  }

  protected spin(): void {
    Turntable.instance?.startTurn(this.id);
  }

  protected openLog(): void {
    UI.in.openUI('TurntableRecordTips', this.id);
  }
}

interface Cell {
  readonly item: ItemLike | undefined;
  readonly isOut: boolean;
  readonly isChosen: boolean;
}

export interface TurntableBestListItem extends PartsOf<typeof TurntableBestListItemSkin> {}

/** A prize on the wheel. It is grey if it can't be won again. */
export class TurntableBestListItem extends ItemView<Cell> {
  static override skin = 'TurntableBestListItemSkin';

  override update(): void {
    if (!this.data) return;
    const { item, isChosen, isOut } = this.data;
    this.singleItemView.data = item;
    // A reused cell would still show the prize of another turntable.
    this.singleItemView.visible = !!item;
    this.chosenBg.visible = isChosen;
    // `null` removes the grey that a reused cell may still have from its previous prize.
    this.filters = isOut ? FiltersUtils.GRAY_FILTER : null;
  }
}

// TurntableData.ts refers to this name as the `operationPage` of `Activity.WHEEL` and compares
// `viewClass` with it, so a new name has to be changed there too.
classes.register('DynamicTurntableStack', DynamicTurntableStack);
classes.register('TurntableBestStack', TurntableBestStack);
classes.register('TurntableBestListItem', TurntableBestListItem);
