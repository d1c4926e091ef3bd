/*
 * Shows the multipliers for the idle experience, lets the player select and start one, and counts
 * down its time. The data comes from HangUpExp, and the multiplier in use from the player's
 * `expMultiple`. The selection of the list is the state that the methods share: `#choose` or a tap
 * sets it, `#showState` moves it back to a running multiplier, and `#showChosen` writes it into
 * the texts. The time is updated every second and after each event.
 */
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { showPrice } from '../prices';
import { bindDailyRed } from './bindDailyRed';
import { DURING_TIME, HangUpExp, type HangUpExpInfo, Use } from './HangUpExp';
import { Red } from './redPoints';
import type { DailyExpItemSkin, DailyExpStackViewSkin } from './skins';

export interface DailyExpStackView extends PartsOf<typeof DailyExpStackViewSkin> {}

/** Page on which the player multiplies the idle experience for some time. Shows the remaining time. */
export class DailyExpStackView extends StackViewBase {
  static override skin = 'DailyExpStackViewSkin';
  override commands = [Events.idleExpKnown, Events.idleExpChanged, Events.expMultipleChanged];

  protected override addUI(): void {
    super.addUI();
    this.updateImage(this.bg, ConstD.getDailyActivityBg('ww_bg_3'));
    this.expBar.maximum = DURING_TIME;
    this.expBar.labelFunction = () => '';
    this.addL(this.oneKeyBtn, 'tap', () => HangUpExp.instance?.hangUpExpOneClick());
    // Reads the selection at the time of the tap. If no multiplier is selected, for instance
    // because none is free or running, the tap does nothing, although the texts still show a
    // number.
    this.addL(this.receiveBtn, 'tap', () => {
      const chosen = this.#chosen;
      if (chosen) HangUpExp.instance?.startSpeedUpExp(chosen.multiple);
    });
    this.addL(this.helpBtn, 'tap', () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.addL(this.itemList, 'change', this.#showChosen);
    this.addCycle(SECOND, this.#showTime);
  }

  get #chosen(): HangUpExpInfo | undefined {
    return this.itemList.selectedItem;
  }
  /**
   * Entry for the player's current multiplier, looked up with 0 if there is no player. Callers
   * that need a multiplier in use also check that its status is `RUNNING`.
   */
  get #running(): HangUpExpInfo | undefined {
    return HangUpExp.instance?.getExpInfo(Player.in?.expMultiple ?? 0);
  }

  /**
   * The list must be filled before `#choose` selects one of its items, and `#choose` must come
   * before `#showState`, which shows the selected multiplier at its end.
   */
  override update(): void {
    this.#showList();
    this.#showTime();
    this.#choose();
    this.#showState();
    bindDailyRed(this, this.receiveBtn, Red.START_EXP, Red.HANG_UP);
  }

  /**
   * A change of one entry only redraws its row, so the player's selection isn't chosen anew. The
   * other events choose again, and a new list must be in place before that.
   */
  override command(...[code, info]: Heard<this>): void {
    if (code === Events.idleExpChanged) this.itemList.collection?.refreshItem(info);
    else {
      if (code === Events.idleExpKnown) this.#showList();
      this.#choose();
    }
    this.#showState();
    this.#showTime();
  }

  #showList(): void {
    this.itemList.collection = HangUpExp.instance?.hangUpExpList ?? [];
  }

  /**
   * The bar shows the elapsed time and the text the remaining time. For example, if DURING_TIME
   * were 3600 and 600 were left, the bar would stand at 3000. With no entry, the whole time is
   * left and the bar is at 0.
   */
  #showTime(): void {
    const running = this.#running;
    const left = running ? running.remainTime() : DURING_TIME;
    this.expBar.value = DURING_TIME - left;
    this.timeTxt.text = DateUtils.formatDigitTimespan(left);
  }

  /** Updates the state of the page. While a multiplier is in use, the player can't select another one. */
  #showState(): void {
    this.currentState = HangUpExp.instance?.isAllUseUp() ? '2' : '1';
    const running = this.#running;
    const isRunning = running?.status === Use.RUNNING;
    // `command` doesn't call `#choose` when a single entry changes, so a multiplier that has just
    // started is selected here.
    if (isRunning) this.itemList.selectedItem = running;
    const { oneClickPrice } = HangUpExp.instance ?? {};
    showPrice(this.costView, oneClickPrice, HangUpExp.instance?.remainCount() ?? 0);
    this.itemList.touchChildren = !isRunning;
    // Called directly, so the texts don't depend on a 'change' event from the list.
    this.#showChosen();
  }

  /** Selects the multiplier in use, or the first one that can be used. */
  #choose(): void {
    const running = this.#running;
    const free = HangUpExp.instance?.hangUpExpList?.find(({ status }) => status === Use.FREE);
    this.itemList.selectedItem = running?.status === Use.RUNNING ? running : free;
  }

  #showChosen(): void {
    // If all multipliers are used up, the last one is shown.
    const { multiple = 0 } = this.#chosen ?? HangUpExp.instance?.hangUpExpList?.at(-1) ?? {};
    this.timesTxt1.text = this.timesTxt2.text = String(multiple);
  }
}

export interface DailyExpItem extends PartsOf<typeof DailyExpItemSkin> {}

export class DailyExpItem extends ItemView<HangUpExpInfo> {
  static override skin = 'DailyExpItemSkin';

  /**
   * A row that is used up turns gray and is disabled. Both are set again on each update, so a row
   * that gets other data doesn't keep the old look.
   */
  override update(): void {
    const { data } = this;
    if (!data) return;
    const isUsedUp = data.status === Use.USED_UP;
    this.icon.source = data.icon;
    this.usingImg.visible = data.status === Use.RUNNING;
    this.runOutImg.visible = isUsedUp;
    this.iconGrp.filters = isUsedUp ? FiltersUtils.GRAY_FILTER : null;
    this.enabled = !isUsedUp;
  }
}

classes.register('DailyExpStackView', DailyExpStackView);
classes.register('DailyExpItem', DailyExpItem);
