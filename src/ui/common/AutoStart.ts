import { Timer } from '#platform/core/Timer';
import type { DisplayObject } from '#platform/engine/displayed';
import { DisplayObjectUtils } from '#platform/views/DisplayObjectUtils';

/**
 * Countdown of a page. The menu hides a full-screen window without closing it. Then the countdown begins again, so that
 * nothing starts unseen.
 */
export class PageTimer extends Timer {
  page: DisplayObject | undefined;

  protected override onTick(): void {
    if (DisplayObjectUtils.isVisible(this.page)) super.onTick();
    else this.currentCount = 0;
  }
}

/**
 * Option of a page to start the next fight automatically. While the option is on and the page is open, a countdown runs.
 *
 *     readonly auto = new AutoStart(5, () => this.challenge());
 *     addUI() { auto.open(this.#showAuto, this); }      // the page
 *     removeUI() { auto.close(this.#showAuto, this); }
 *     onPass() { auto.set(true); }                      // the room
 *     onFail() { auto.set(false); }
 */
export class AutoStart extends PageTimer {
  isOn = false;

  /** `begin` requests the fight. It returns false if this isn't possible, which turns the option off. */
  constructor(seconds: number, begin: () => unknown) {
    super(1000, seconds);
    this.addListener('complete', () => {
      if (begin() === false) this.set(false);
    });
  }

  /** Seconds until the next fight. */
  get left(): number {
    return this.repeatCount - this.currentCount;
  }

  set(isOn: boolean): void {
    this.isOn = isOn;
    this.reset();
    if (isOn && this.page) this.start();
    this.listeners.tick.emit([]);
  }

  /** Requests the fight again after a second, if the option is on and the page is open. */
  retry(): void {
    this.currentCount = this.repeatCount - 1;
    if (this.isOn && this.page) this.start();
  }

  /** Called when the page opens. `show` is called each second and after each change of the option. */
  open(show: () => void, page: DisplayObject): void {
    this.page = page;
    this.addListener('tick', show, page);
    this.set(this.isOn);
  }

  close(show: () => void, page: object): void {
    this.page = undefined;
    this.removeListener('tick', show, page);
    this.set(false);
  }
}
