/*
 * Holds what the animated bars share: the direction, the label's format and the timing of
 * animations. The setters only request a redraw, and the subclasses read the direction and call
 * writeLabel in their updateDisplay. They also own the ValueAnimation objects that they pass to
 * slide.
 */
import type { ValueAnimation } from '#platform/engine/tween/ValueAnimation';
import type { Image } from '#platform/kit/Image';
import type { Label } from '#platform/kit/Label';
import { Range } from '#platform/kit/Range';
import { findSkin } from '#platform/kit/skin';
import type { Direction } from './clipTo';

type Write = (value: number, maximum: number) => string;

/** Base class of animated bars that show more than one value. */
export abstract class SlidingBar extends Range {
  declare readonly thumb: Image | undefined;
  declare readonly labelDisplay: Label | undefined;
  #direction: Direction = 'leftToRight';
  #write: Write | undefined;

  constructor() {
    super();
    this.touchChildren = false;
  }

  protected override defaultSkin() {
    return findSkin('MultProgressBarSkin');
  }

  get direction(): Direction {
    return this.#direction;
  }
  set direction(value: Direction) {
    this.#direction = value;
    this.invalidateDisplay();
  }

  get labelFunction(): Write | undefined {
    return this.#write;
  }
  set labelFunction(value: Write | undefined) {
    this.#write = value;
    this.invalidateDisplay();
  }

  /**
   * Starts an animation. `wholeTime` is the duration for the whole range in milliseconds. Smaller changes
   * take proportionally less time.
   */
  protected slide(animation: ValueAnimation, from: number, to: number, wholeTime: number): void {
    // With a range of 0 to 1000 and a wholeTime of 500, going from 800 to 600 takes 100 ms. An
    // empty range divides by zero, which the check below turns into duration 0.
    const time = (wholeTime * Math.abs(from - to)) / (this.maximum - this.minimum);
    animation.from = from;
    animation.to = to;
    animation.duration = Number.isFinite(time) ? time : 0;
    animation.play();
  }

  protected writeLabel(value: number): void {
    const { labelDisplay, maximum } = this;
    // An empty string from the label function is kept and clears the label. Only null or undefined
    // leads to the default, such as "600 / 1000".
    if (labelDisplay) labelDisplay.text = this.#write?.(value, maximum) ?? `${value} / ${maximum}`;
  }

  protected override onAddedToStage(): void {
    super.onAddedToStage();
    // The subclasses jump to their final value when they leave the stage without requesting a
    // redraw, so it is requested here.
    this.invalidateDisplay();
  }
}
