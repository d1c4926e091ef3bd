import { Timer } from '#platform/core/Timer';

/**
 * Option of a page to start the next fight automatically. While the option is on and the page is open, a countdown runs.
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
    if (isOn && this.#isShown) this.start();
    this.listeners.tick.emit([]);
  }

  /** Requests the fight again after a second, if the option is on and the page is open. */
  retry(): void {
    this.currentCount = this.repeatCount - 1;
    if (this.isOn && this.#isShown) this.start();
  }

  /** Called when the page opens. `show` is called each second and after each change of the option. */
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
