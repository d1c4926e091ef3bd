import { classes } from '../../../platform/core/classes';
import { ValueAnimation } from '../../../platform/engine/tween/ValueAnimation';
import type { Image } from '../../../platform/kit/Image';
import type { Label } from '../../../platform/kit/Label';
import { Range } from '../../../platform/kit/Range';
import { findSkin } from '../../../platform/kit/skin';
import { clipTo, type Direction } from './clipTo';

/** A value, and behind it what will be added to it, such as experience that is stored up. */
export class MultProgressBar extends Range {
  declare readonly thumb: Image | undefined;
  declare readonly tempThumb: Image | undefined;
  declare readonly labelDisplay: Label | undefined;
  #pending = 0;
  #exceeds = true;
  #total = 0;
  #slideTime = 500;
  #way: Direction = 'leftToRight';
  #write: ((value: number, maximum: number) => string) | undefined = undefined;
  #shown = 0;
  readonly #slide = new ValueAnimation(value => {
    this.#shown = Math.max(this.minimum, Math.min(this.maximum, this.clamp(value)));
    this.invalidateDisplay();
  });

  constructor() {
    super();
    this.fillsWidth = true;
    this.touchChildren = false;
  }

  protected override defaultSkin() {
    return findSkin('MultProgressBarSkin');
  }

  override get value(): number {
    return super.value;
  }
  override set value(value: number) {
    const next = Number(value) || 0;
    this.#total = next + this.#pending;
    this.invalidateDisplay();
    if (next === super.value) return;
    super.value = next;
    if (this.#slide.isPlaying) {
      this.#slide.stop();
      this.#shown = this.#slide.to;
    }
    const target = this.clamp(next);
    const time = (this.#slideTime * Math.abs(this.#shown - target)) / (this.maximum - this.minimum);
    if (!(this.#slideTime > 0) || !this.stage || target === this.#shown) {
      this.#shown = target;
      return;
    }
    Object.assign(this.#slide, { from: this.#shown, to: target, duration: Number.isFinite(time) ? time : 0 });
    this.#slide.play();
  }

  /** What is still to come. */
  get tempValue(): number {
    return this.#pending;
  }
  set tempValue(value: number) {
    if (value === this.#pending) return;
    const room = this.#exceeds ? Number.POSITIVE_INFINITY : this.maximum - super.value;
    const next = Math.min(Math.max(0, value || 0), room);
    this.#total += next - this.#pending;
    this.#pending = next;
    this.invalidateDisplay();
  }

  /** The label tells the whole, also above the maximum. */
  get isOverToplimit(): boolean {
    return this.#exceeds;
  }
  set isOverToplimit(value: boolean) {
    this.#exceeds = value;
    this.invalidateDisplay();
  }

  get valueDisplay(): number {
    return this.#total;
  }
  set valueDisplay(value: number) {
    this.#total = value;
    this.invalidateDisplay();
  }

  get slideDuration(): number {
    return this.#slideTime;
  }
  set slideDuration(value: number) {
    this.#slideTime = value;
    if (!this.#slide.isPlaying) return;
    this.#slide.stop();
    this.#shown = this.#slide.to;
    this.invalidateDisplay();
  }

  get direction(): Direction {
    return this.#way;
  }
  set direction(value: Direction) {
    this.#way = value;
    this.invalidateDisplay();
  }

  get labelFunction(): ((value: number, maximum: number) => string) | undefined {
    return this.#write;
  }
  set labelFunction(value: ((value: number, maximum: number) => string) | undefined) {
    this.#write = value;
    this.invalidateDisplay();
  }

  protected override partAdded(name: string, part: any): void {
    super.partAdded(name, part);
    if (name === 'thumb' || name === 'tempThumb') part.addListener('resize', this.invalidateDisplay, this);
  }

  protected override onAddedToStage(): void {
    super.onAddedToStage();
    this.invalidateDisplay();
  }

  protected override onRemovedFromStage(): void {
    super.onRemovedFromStage();
    this.#slide.stop();
    this.#shown = this.clamp(super.value);
  }

  /** The range itself is left as it is: the label shows what lies above it. */
  override updateDisplay(): void {
    const { thumb, tempThumb, labelDisplay, maximum } = this;
    if (thumb) clipTo(thumb, this.#shown / maximum, this.#way);
    if (tempThumb) clipTo(tempThumb, (this.#shown + this.#pending) / maximum, this.#way);
    if (!labelDisplay) return;
    const total = this.#exceeds ? this.#total : this.#shown + this.#pending;
    labelDisplay.text = this.#write?.(total, maximum) ?? `${total} / ${maximum}`;
  }
}

classes.register('MultProgressBar', MultProgressBar);
declare module '../../../platform/core/classes' {
  interface Classes {
    MultProgressBar: typeof MultProgressBar;
  }
}
