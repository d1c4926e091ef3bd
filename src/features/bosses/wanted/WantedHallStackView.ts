/*
 * Fills the hall page from the `Wanted` component and keeps its times up to date. `update` draws
 * everything once. After that, `ordersChanged` redraws only the player's own orders, and tasks
 * that run every second redraw the cooldown and the time left with double rewards.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { formatCycleTimeStr } from '#ui/common/texts';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import type { WantedHallStackViewSkin } from './skins';
import { Wanted } from './Wanted';
import { secondsUntil } from './WantedToken';

export interface WantedHallStackView extends PartsOf<typeof WantedHallStackViewSkin> {}

/** Page with the wanted orders that the player can buy, and those that the player owns. */
export class WantedHallStackView extends StackViewBase {
  static override skin = 'WantedHallStackViewSkin';
  override commands = [Events.ordersChanged];

  protected override initUI(): void {
    this.orderList.layout = new RowLayout({ gap: 8 });
  }

  protected override addUI(): void {
    super.addUI();
    this.regUI(this, 'XS-XSDT');
    this.onTap(this.helpBtn, () => {
      const content = Msg.getContent('common_introduction_WantedPublishViewSkin');
      UI.in.openUI('IntroductionView', { content });
    });
    // This button plays no sound.
    this.addL(this.timesBtn, 'tap', () => UI.in.openUI('WantedTimesItemTip'));
    this.addCycle(1000, this.#showCoolDown);
  }

  override update(): void {
    // Without the component there is nothing to show, so the page is left as it is.
    if (!Wanted.instance) return;
    this.orderList.collection = Wanted.instance.wantedList;
    this.#showOwn();
    this.#showCoolDown();
    this.#showDouble();
  }

  override command(): void {
    this.#showOwn();
  }

  #showOwn(): void {
    this.myList.collection = Wanted.instance?.wantedTokeList;
  }

  #showCoolDown(): void {
    // A time in the past would give a negative number, so it is raised to 0, which also hides the
    // group.
    const seconds = Math.max(0, secondsUntil(Player.in?.offerRewardCD ?? 0));
    show(this.cdGroup, seconds > 0);
    this.cdTxt.text = DateUtils.formatShortDigitTimespan(seconds);
  }

  /**
   * An arrow function in a field, so that it keeps `this` when it is passed to `addCycle`. It
   * schedules itself while the period lasts.
   */
  readonly #showDouble = () => {
    const end = Wanted.get_isInDoubleDropCyCle();
    // `end` is in seconds and `serverNow` in milliseconds. An `end` of 0 means that there is no
    // period.
    const seconds = end - DateUtils.serverNow / 1000;
    const isDouble = end > 0 && seconds > 0;
    show(this.markGroup, isDouble);
    if (isDouble) {
      this.doubleTimeTxt.text = Msg.getPHE('wanted_double_drop_time', formatCycleTimeStr(seconds));
      // The hash code serves as the key of this task, so that the removal below ends only this
      // countdown and not the cooldown's cycle.
      this.addCycle(1000, this.#showDouble, this.markGroup.hashCode);
    } else this.removeTask(this.markGroup.hashCode);
  };
}

classes.register('WantedHallStackView', WantedHallStackView);
