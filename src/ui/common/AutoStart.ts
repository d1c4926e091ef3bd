import { Timer } from '#platform/core/Timer';

/**
 * Automatic challenge of a page. While the option is on and the page shows, it counts down and starts the next fight.
 *
 *     readonly auto = new AutoStart(5, () => this.challenge());
 *     addUI() { auto.open(this.#showAuto, this); }      // the page
 *     removeUI() { auto.close(this.#showAuto, this); }
 *     onPass() { auto.set(true); }                      // the room
 *     onFail() { auto.set(false); }
 */
export class AutoStart extends Timer {
  isOn = false;
  #isShown = false;

  /** `begin` returns false if the fight can't be requested, which turns the option off. */
  constructor(seconds: number, begin: () => unknown) {
    super(1000, seconds);
    this.addListener('complete', () => begin() === false && this.set(false));
  }

  /** Seconds until the next fight. */
  get left(): number {
    return this.repeatCount - this.currentCount;
  }

  set(isOn: boolean): void {
    this.isOn = isOn;
    this.reset();
    if (isOn && this.#isShown) this.start();
    this.listeners.tick.emit([]);
  }

  /** Starts the fight again in a second, unless the page has closed by then. */
  retry(): void {
    this.currentCount = this.repeatCount - 1;
    if (this.isOn && this.#isShown) this.start();
  }

  /** `show` is called for each second and each change. */
  open(show: () => void, page: object): void {
    this.#isShown = true;
    this.addListener('tick', show, page);
    this.set(this.isOn);
  }

  close(show: () => void, page: object): void {
    this.#isShown = false;
    this.removeListener('tick', show, page);
    this.set(false);
  }
}
