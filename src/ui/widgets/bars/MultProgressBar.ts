import { classes } from '#platform/core/classes';
import { ValueAnimation } from '#platform/engine/tween/ValueAnimation';
import type { Image } from '#platform/kit/Image';
import { clipTo } from './clipTo';
import { SlidingBar } from './SlidingBar';

/**
 * Bar with a second value behind the normal one. The second value is pending, for example experience that
 * isn't used yet.
 */
export class MultProgressBar extends SlidingBar {
  declare readonly tempThumb: Image | undefined;
  override fillsWidth = true;
  #pending = 0;
  #exceeds = true;
  #total = 0;
  #slideTime = 500;
  #shown = 0;
  readonly #slide = new ValueAnimation(value => {
    this.#shown = this.clamp(value);
    this.invalidateDisplay();
  });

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
    if (!(this.#slideTime > 0) || !this.stage || target === this.#shown) {
      this.#shown = target;
      return;
    }
    this.slide(this.#slide, this.#shown, target, this.#slideTime);
  }

  /** Pending value, which is added to the normal value. */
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

  /** Whether the sum of both values can be above the maximum. */
  get isOverToplimit(): boolean {
    return this.#exceeds;
  }
  set isOverToplimit(value: boolean) {
    this.#exceeds = value;
    this.invalidateDisplay();
  }

  /** Unused in this project, but kept for extensions. */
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

  protected override partAdded(name: string, part: any): void {
    super.partAdded(name, part);
    if (name === 'thumb' || name === 'tempThumb') part.addListener('resize', this.invalidateDisplay, this);
  }

  protected override onRemovedFromStage(): void {
    super.onRemovedFromStage();
    this.#slide.stop();
    this.#shown = this.clamp(super.value);
  }

  /** Doesn't call the method of the base class, because that method would limit `value` to the maximum. */
  override updateDisplay(): void {
    const { thumb, tempThumb, maximum } = this;
    // Uses the current maximum, which may have changed since the value was set.
    if (!this.#slide.isPlaying) this.#shown = this.clamp(super.value);
    if (thumb) clipTo(thumb, this.#shown / maximum, this.direction);
    if (tempThumb) clipTo(tempThumb, (this.#shown + this.#pending) / maximum, this.direction);
    this.writeLabel(Math.round(this.#exceeds ? this.#total : this.#shown + this.#pending));
  }
}

classes.register('MultProgressBar', MultProgressBar);
