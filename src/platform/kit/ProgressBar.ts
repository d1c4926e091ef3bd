import { classes } from '../core/classes';
import { Ease } from '../engine/tween/Ease';
import { Tween } from '../engine/tween/Tween';
import type { Image } from './Image';
import type { Label } from './Label';
import { Range } from './Range';
import type { SkinSpec } from './skin';
import type { FrameName } from './style';

const ProgressBarSkin: SkinSpec = {
  width: 200,
  height: 34,
  frame: 'barBack',
  parts: {
    thumb: { type: 'Image', props: { frame: 'barJade', left: 2, top: 2, bottom: 2 } },
    labelDisplay: { type: 'Label', props: { style: 'bar', horizontalCenter: 0, verticalCenter: 0 } },
  },
  layout: { box: 'layers', items: [] },
};

/** A progress bar. `value` can be less than `minimum` or greater than `maximum`. */
export class ProgressBar extends Range {
  declare thumb: Image | undefined;
  declare labelDisplay: Label | undefined;
  /** Frame of the bar, which determines its colour. */
  #style: FrameName = 'barJade';
  /**
   * Duration in milliseconds of an animation from `minimum` to `maximum`. Smaller changes take less time. With 0,
   * changes aren't animated.
   */
  slideDuration = 0;
  #labelFunction: ((value: number, maximum: number) => string) | undefined;
  #shown = 0;

  constructor() {
    super();
    this.fillsWidth = true;
    this.touchChildren = false;
  }

  get style(): FrameName {
    return this.#style;
  }
  set style(value: FrameName) {
    this.#style = value;
    if (this.thumb && !this.skinName) this.thumb.frame = value;
  }

  /** Currently shown value. Differs from `value` during an animation. */
  get shownValue(): number {
    return this.#shown;
  }
  set shownValue(value: number) {
    this.#shown = value;
    this.draw();
  }

  /**
   * Function that returns the text of the label for the shown value and the maximum. If undefined, the text is for
   * example "580 / 1000".
   */
  get labelFunction(): ((value: number, maximum: number) => string) | undefined {
    return this.#labelFunction;
  }
  set labelFunction(value: ((value: number, maximum: number) => string) | undefined | null) {
    this.#labelFunction = value ?? undefined;
    this.invalidateDisplay();
  }

  override get value(): number {
    return super.value;
  }
  override set value(value: number) {
    super.value = value;
    Tween.stop(this);
    const distance = Math.abs(value - this.#shown) / (this.maximum - this.minimum || 1);
    if (!(this.slideDuration > 0) || !this.stage || !(distance > 0)) {
      this.shownValue = value;
      return;
    }
    Tween.on(this as ProgressBar)
      .to({ shownValue: value }, this.slideDuration * Math.min(1, distance), Ease.quadOut)
      .call(() => this.dispatch('slideEnd'));
  }

  protected override defaultSkin(): SkinSpec {
    return ProgressBarSkin;
  }

  protected override childrenCreated(): void {
    if (this.thumb && !this.skinName) this.thumb.frame = this.#style;
    this.draw();
  }

  protected override resized(width: number, height: number): void {
    super.resized(width, height);
    this.draw();
  }

  override updateDisplay(): void {
    this.draw();
  }

  protected draw(): void {
    const { minimum, maximum, thumb, labelDisplay } = this;
    const share = Math.max(0, Math.min(1, (this.#shown - minimum) / (maximum - minimum))) || 0;
    if (thumb) {
      thumb.visible = share > 0;
      // The standard skin leaves 2 pixels at both ends.
      thumb.width = Math.max(thumb.shownSize.height, share * (this.shownSize.width - 4)) || 0;
    }
    if (!labelDisplay) return;
    const value = Math.round(this.#shown);
    labelDisplay.text = this.#labelFunction ? this.#labelFunction(value, maximum) : `${value} / ${maximum}`;
  }
}

declare module '../engine/events' {
  interface DisplayEvents {
    /** The animation of a progress bar has ended. */
    slideEnd: DisplayEvent;
  }
}

classes.register('ProgressBar', ProgressBar);
