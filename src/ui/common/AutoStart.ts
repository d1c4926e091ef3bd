import { Timer } from '#platform/core/Timer';
import { UI } from '#ui/UI';

/**
 * A ticked box that counts down and then begins a fight by itself.
 *
 * A refusal takes the tick away, whether here, by `begin` that answers `false`, or by the server. While a fight can't
 * begin, the count stays full. Each second and each change is a "tick", to which the page listens.
 *
 * Where fight follows upon fight, the tick lasts through won ones, and ends with a lost one, with the last one, and when
 * the player leaves the page:
 *
 *     readonly auto = new AutoStart(5, () => this.challenge());
 *     onChallenge(ret) { if (ret) this.auto.set(false); else this.auto.begun(); }   // before its page closes
 *     onPass() { this.auto.won(); }                                                 // the room
 *     addUI() { auto.open(this.#showAuto, this); }                                  // the page
 *     removeUI() { auto.close(this.#showAuto, this); }
 */
export class AutoStart extends Timer {
  #isOn: boolean;
  /** It was ticked when the present fight began. */
  #lasts = false;

  constructor(
    seconds: number,
    begin: () => unknown,
    private readonly mayBegin: () => boolean = () => true,
    isOn = false,
  ) {
    super(1000, seconds);
    this.#isOn = isOn;
    this.addListener('complete', () => begin() === false && this.set(false));
  }

  get isOn(): boolean {
    return this.#isOn;
  }
  /** Seconds until it begins. */
  get left(): number {
    return this.repeatCount - this.currentCount;
  }

  set(isOn: boolean): void {
    this.#isOn = isOn;
    this.restart();
  }

  restart(): void {
    this.reset();
    if (this.#isOn) this.start();
    this.listeners.tick.emit([]);
  }

  begun(): void {
    this.#lasts = this.#isOn;
    this.set(false);
  }
  /** It goes on counting when its page opens. */
  won(): void {
    this.#isOn = this.#lasts;
  }

  open(show: () => void, page: unknown): void {
    this.addListener('tick', show, page);
    this.restart();
  }
  close(show: () => void, page: unknown): void {
    this.removeListener('tick', show, page);
    this.set(false);
  }

  protected override onTick(): void {
    if (this.mayBegin() && !UI.in.isOpen('SceneLoadingView')) super.onTick();
    else {
      this.currentCount = 0;
      this.listeners.tick.emit([]);
    }
  }
}
