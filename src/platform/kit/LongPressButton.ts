import { classes } from '../core/classes';
import { engineTime } from '../core/clock';
import { addTick, removeTick } from '../core/frame';
import type { Handler } from '../core/Listeners';
import { guarded } from '../core/log';
import { Button } from './Button';

const HOLD = 400;
const REPEAT = 100;

/** Calls its handler once a tap; held down, and with `longPressEnabled`, again and again. */
export class LongPressButton extends Button {
  longPressEnabled = true;
  #handler: Handler | undefined = undefined;
  #owner: unknown = undefined;
  #next = 0;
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

  /** The end of a long press is no further tap. */
  #onTap(): void {
    if (!this.#repeated) this.#call();
  }

  #call(): void {
    if (this.#handler) guarded(this.#handler, this.#owner);
  }
}

classes.register('LongPressButton', LongPressButton);
