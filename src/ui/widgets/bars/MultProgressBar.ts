import { classes } from '../../../platform/core/classes';
import { ValueAnimation } from '../../../platform/engine/tween/ValueAnimation';
import type { Image } from '../../../platform/kit/Image';
import type { Label } from '../../../platform/kit/Label';
import { Range } from '../../../platform/kit/Range';
import { clipTo, type FillDirection, slideTime } from './clipTo';

type LabelFunction = (value: number, maximum: number) => string;

/** A value, and behind it what is about to be added: experience that waits, for example. */
export class MultProgressBar extends Range {
  declare thumb: Image | undefined;
  declare tempThumb: Image | undefined;
  declare labelDisplay: Pick<Label, 'text'> | undefined;
  direction: FillDirection = 'right';
  /** The total as the label tells it, which may lie above the maximum. */
  valueDisplay = 0;
  #label: LabelFunction | undefined = undefined;
  #pending = 0;
  #mayExceed = true;
  #slideMs = 500;
  #shown = 0;
  readonly #slide = new ValueAnimation(value => this.#show(value));

  constructor() {
    super();
    this.touchChildren = false;
  }

  get labelFunction(): LabelFunction | undefined {
    return this.#label;
  }
  set labelFunction(value: LabelFunction | undefined) {
    this.#label = value;
    this.invalidateDisplay();
  }

  /** Off, neither the label nor what is pending goes beyond the maximum. */
  get isOverToplimit(): boolean {
    return this.#mayExceed;
  }
  set isOverToplimit(value: boolean) {
    this.#mayExceed = value;
    this.invalidateDisplay();
  }

  /** For the whole range; a slide that runs has ended with it. */
  get slideDuration(): number {
    return this.#slideMs;
  }
  set slideDuration(value: number) {
    this.#slideMs = Math.trunc(value) || 0;
    this.#endSlide();
  }

  get tempValue(): number {
    return this.#pending;
  }
  set tempValue(value: number) {
    const room = this.#mayExceed ? Number.POSITIVE_INFINITY : this.maximum - super.value;
    const next = Math.max(0, Math.min(value, room)) || 0;
    if (next === this.#pending) return;
    this.valueDisplay += next - this.#pending;
    this.#pending = next;
    this.invalidateDisplay();
  }

  override get value(): number {
    return super.value;
  }
  override set value(value: number) {
    const next = Number(value) || 0;
    this.valueDisplay = next + this.#pending;
    this.invalidateDisplay();
    if (next === super.value) return;
    super.value = next;
    this.#endSlide();
    const to = this.clamp(next);
    if (!(this.#slideMs > 0 && this.stage)) this.#shown = to;
    else if (to !== this.#shown) {
      this.#slide.from = this.#shown;
      this.#slide.to = to;
      this.#slide.duration = slideTime(this.#slideMs, to - this.#shown, this.maximum - this.minimum);
      this.#slide.play();
    }
  }

  #endSlide(): void {
    if (!this.#slide.isPlaying) return;
    this.#slide.stop();
    this.#show(this.#slide.to);
  }

  #show(value: number): void {
    this.#shown = this.clamp(value);
    this.invalidateDisplay();
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const fill of [this.thumb, this.tempThumb]) {
      for (const type of ['resize', 'loaded']) fill?.addListener(type, this.invalidateDisplay, this);
    }
    this.invalidateDisplay();
  }

  override updateDisplay(): void {
    super.updateDisplay();
    const { maximum, direction } = this;
    const total = this.#shown + this.#pending;
    if (this.thumb) clipTo(this.thumb, this.#shown / maximum, direction);
    if (this.tempThumb) clipTo(this.tempThumb, total / maximum, direction);
    if (!this.labelDisplay) return;
    const told = this.#mayExceed ? this.valueDisplay : total;
    this.labelDisplay.text = this.#label?.(told, maximum) ?? `${told} / ${maximum}`;
  }
}

classes.register('MultProgressBar', MultProgressBar);
declare module '../../../platform/core/classes' {
  interface Classes {
    MultProgressBar: typeof MultProgressBar;
  }
}
