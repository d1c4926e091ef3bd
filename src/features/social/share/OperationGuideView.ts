/*
 * Shows two pictures side by side, slides between them, and holds back the gift's button until a
 * countdown has ended. Opening the window starts a timer that turns to the second page, and
 * arriving there calls `setGuideState`. A `followAwardChanged` event for the guide then makes the
 * button appear after a delay. The button follows the player's `guideAwardState`, and the window
 * closes once the gift is taken.
 */
import { Claim } from '#data/Claims';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';
import { Gift, giftOf } from './gifts';
import { GUIDE_WIDTH, type OperationGuideViewSkin } from './skins';

const RED_GUIDE = 12_400;
/**
 * Also the unit for the other delays: a page that the player turned back stays twice as long, 3000
 * ms, and the button appears 1500 ms after the event.
 */
const PAGE_DELAY = 1500;
const TURN_MS = 400;

export interface OperationGuideView extends PartsOf<typeof OperationGuideViewSkin> {}

/** Guide to the game with two pages, which change automatically. The player gets a gift for reading it. */
export class OperationGuideView extends DialogView {
  static override skin = 'OperationGuideViewSkin';
  /**
   * Seconds until the player can claim the gift. Starts at 6, because the first second is subtracted immediately.
   * Static, so that the countdown continues when the window is opened again.
   */
  static #wait = 6;
  override autoDestroy = true;
  override commands = [Events.followAwardChanged];
  /**
   * Timer of the next automatic turn. It is cleared before a new one is set, so at most one turn
   * is pending.
   */
  #timer = 0;

  protected override addUI(): void {
    super.addUI();
    this.addL(this.leftBtn, 'tap', this.#turnLeft);
    this.addL(this.rightBtn, 'tap', this.#turnRight);
    this.addL(this.getBtn, 'tap', this.#onGet);
    this.scroller.stopScroll();
    // The pages move by their own `x`, so the scroll position must stay at 0, or it would be added
    // to their offset.
    this.scroller.viewport!.scrollH = 0;
    this.#showPage(0);
    this.#turnAfter(PAGE_DELAY);
  }

  override update(): void {
    this.itemList.collection = giftOf('GUIDE_AWARD');
    this.#showButton();
  }

  override command(...[, { type }]: Heard<this>): void {
    if (type === Gift.GUIDE) this.after(PAGE_DELAY, this.#showButton);
  }

  /**
   * Updates only the dots and the arrows. The pictures are moved separately by `#slide`.
   */
  #showPage(page: number): void {
    this.pageList.selectedIndex = page;
    this.leftBtn.visible = page > 0;
    this.rightBtn.visible = !page;
  }

  #turnAfter(ms: number): void {
    clearTimeout(this.#timer);
    this.#timer = this.after(ms, this.#turnRight);
  }

  #turnRight(): void {
    // A tap can come before the timer, whose turn is then no longer needed.
    clearTimeout(this.#timer);
    if (this.pageList.selectedIndex === 1) return;
    this.#showPage(1);
    this.picAni1();
    use('GameShareManager')?.setGuideState();
  }

  #turnLeft(): void {
    if (!this.pageList.selectedIndex) return;
    this.#showPage(0);
    this.picAni2();
    this.#turnAfter(2 * PAGE_DELAY);
  }

  private picAni1(): void {
    this.#slide(1);
  }
  private picAni2(): void {
    this.#slide(0);
  }

  /** Moves the page into the window with an animation. */
  #slide(page: number): void {
    // For page 1, the first picture goes from 0 to -550 and the second from 550 to 0. For page 0,
    // they go from -550 to 0 and from 0 to 550. Any running animation is stopped first, because it
    // would change the same `x`.
    for (const [place, picture] of [this.pc1, this.pc2].entries()) {
      Tween.stop(picture);
      picture.x = (place - 1 + page) * GUIDE_WIDTH;
      Tween.on(picture).to({ x: (place - page) * GUIDE_WIDTH }, TURN_MS, Ease.quadOut);
    }
  }

  #showButton(): void {
    const state = Player.in?.guideAwardState;
    if (state === Claim.TAKEN) {
      this.close();
      return;
    }
    show(this.getBtn, state === Claim.READY);
    this.bindItem(this.getBtn, RED_GUIDE);
    if (state === Claim.READY) {
      this.addCycle(1000, this.#countDown);
      // Shows the label at once instead of after a second: 6 becomes 5 here, and the button works
      // five seconds later.
      this.#countDown();
    } else this.getBtn.filters = FiltersUtils.GRAY_FILTER;
  }

  #countDown(): void {
    const wait = (OperationGuideView.#wait = Math.max(0, OperationGuideView.#wait - 1));
    if (!wait) this.removeTask(this.hashCode);
    this.getBtn.filters = wait ? FiltersUtils.GRAY_FILTER : null;
    this.getBtn.label = wait
      ? Msg.getPHE('get_item_and_quit_count_down', wait)
      : Msg.getContent('get_item_and_quit');
  }

  #onGet(): void {
    const state = Player.in?.guideAwardState;
    // The button is visible during the countdown, so early taps must be ignored here.
    if (OperationGuideView.#wait) return;
    if (state === Claim.TAKEN) Prompt.msgId('peerage_has_get_reward');
    if (state !== Claim.READY) return;
    use('GameShareManager')?.getGuideAward();
    this.close();
  }

  protected override removeUI(): void {
    // Ends a slide that is still running when the window goes away.
    for (const picture of [this.pc1, this.pc2]) Tween.stop(picture);
  }
}

classes.register('OperationGuideView', OperationGuideView);
