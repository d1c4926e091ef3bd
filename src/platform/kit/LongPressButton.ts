import { classes } from '../core/classes';
import { engineTime } from '../core/clock';
import { addTick, removeTick } from '../core/frame';
import type { Handler } from '../core/Listeners';
import { guarded } from '../core/log';
import { Button } from './Button';

/** Milliseconds that the button has to be held down before it calls its handler repeatedly. */
const HOLD = 400;
/** Milliseconds between two calls of the handler while the button is held down. */
const REPEAT = 100;

/** A button that changes a number. Calls its handler repeatedly while it is held down, if `longPressEnabled` is set. */
export class LongPressButton extends Button {
  longPressEnabled = true;
  #handler: Handler | undefined;
  #owner: unknown = undefined;
  /** Engine time at which the handler is called again, if the button is still held down. */
  #next = 0;
  /**
   * True if the handler was already called while the button was held down. The tap at the end then doesn't call the
   * handler again.
   */
  #repeated = false;

  constructor() {
    super();
    this.addListener('tap', this.#onTap, this);
  }

  setOnceHandler(fn: Handler, owner?: unknown): void {
    this.#handler = fn;
    this.#owner = owner;
  }

  removeHandler(): void {
    this.#handler = undefined;
    removeTick(this.#repeat, this);
  }

  protected override onPress(): void {
    super.onPress();
    this.#repeated = false;
    this.#next = engineTime() + HOLD;
    if (this.longPressEnabled) addTick(this.#repeat, this);
  }

  protected override onRelease(): void {
    super.onRelease();
    removeTick(this.#repeat, this);
  }

  protected override onRemovedFromStage(): void {
    super.onRemovedFromStage();
    removeTick(this.#repeat, this);
  }

  #repeat(now: number): void {
    if (now < this.#next) return;
    this.#next = now + REPEAT;
    this.#repeated = true;
    this.#call();
  }

  /** Calls the handler, unless the tap is the end of a long press. */
  #onTap(): void {
    if (!this.#repeated) this.#call();
  }

  #call(): void {
    if (this.#handler) guarded(this.#handler, this.#owner);
  }
}

classes.register('LongPressButton', LongPressButton);
