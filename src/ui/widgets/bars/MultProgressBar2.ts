import { classes } from '../../../platform/core/classes';
import { ValueAnimation } from '../../../platform/engine/tween/ValueAnimation';
import { Image } from '../../../platform/kit/Image';
import type { Label } from '../../../platform/kit/Label';
import { Range } from '../../../platform/kit/Range';
import { clipTo, type FillDirection, slideTime } from './clipTo';

/** Which changes slide: both, only increases, only decreases. */
type SlideDirection = 'b' | 'i' | 'd';

const rounded = (ratio: number) => Math.round(ratio * 1000) / 1000 || 0;
/** The entry of a layer; the last one stands for all above it. */
const entryAt = (names: readonly string[], layer: number) =>
  names[Math.min(Math.max(layer, 0), names.length - 1)];

/**
 * A large value in layers, each with a picture of its own: full ones lie below the one that is being emptied. A
 * second fill may follow more slowly, so that one sees how much a blow took.
 */
export class MultProgressBar2 extends Range {
  declare thumb: Image | undefined;
  declare labelDisplay: Pick<Label, 'text'> | undefined;
  declare thumbNumDisplay: Pick<Label, 'text'> | undefined;

  labelFunction: ((value: number, maximum: number) => string) | undefined = undefined;
  /** How the number of the layer in front is written, and of how many. */
  thumbNumFunction: ((layer: number, count: number) => string) | undefined = undefined;
  animationEndFunction: ((slide: ValueAnimation) => unknown) | undefined = undefined;

  slideToValue = 0;
  animationValue = 0;
  animationFadeValue = 0;
  /** Pictures from the lowest layer up. */
  thumbSrcArr: string[] = [];
  thumbFadeSrcArr: string[] = [];

  protected background: Image | undefined = undefined;
  protected trailLayers: Image[] = [];
  protected readonly slide = new ValueAnimation(
    value => this.#step('animationValue', value),
    () => this.animationEndFunction?.(this.slide),
  );
  protected readonly trail = new ValueAnimation(value => this.#step('animationFadeValue', value));

  #slideMs = 500;
  #trailMs = 0;
  #perLayer = Number.POSITIVE_INFINITY;
  #fills: FillDirection = 'right';
  #slides: SlideDirection = 'b';

  constructor() {
    super();
    this.touchChildren = false;
  }

  set thumbSrcStr(names: string) {
    this.thumbSrcArr = names ? names.split(',') : [];
    this.invalidateDisplay();
  }

  set thumbFadeSrcStr(names: string) {
    this.thumbFadeSrcArr = names ? names.split(',') : [];
    this.invalidateDisplay();
  }

  /** Of a slide over the whole range; 0 jumps. */
  get slideDuration(): number {
    return this.#slideMs;
  }
  set slideDuration(value: number) {
    this.#slideMs = Math.trunc(value) || 0;
  }

  /** How much longer the second fill takes; 0 for none. */
  get fadeDelay(): number {
    return this.#trailMs;
  }
  set fadeDelay(value: number) {
    this.#trailMs = Math.trunc(value) || 0;
  }

  /** What one layer holds; without a limit one holds everything. */
  get cutOffValue(): number {
    return this.#perLayer;
  }
  set cutOffValue(value: number) {
    if (typeof value !== 'number' || Number.isNaN(value)) return;
    this.#perLayer = value;
    this.invalidateDisplay();
  }

  get direction(): FillDirection {
    return this.#fills;
  }
  set direction(value: FillDirection) {
    this.#fills = value;
    this.invalidateDisplay();
  }

  get slideDirection(): SlideDirection {
    return this.#slides;
  }
  set slideDirection(value: SlideDirection) {
    this.#slides = value;
    const { slide } = this;
    if (!slide.isPlaying || this.#maySlide(slide.to, slide.from)) return;
    slide.stop();
    this.#step('animationValue', this.slideToValue);
  }

  #maySlide(to: number, from: number): boolean {
    return this.#slides === 'b' || (this.#slides === 'i' ? to > from : to < from);
  }

  override get value(): number {
    return super.value;
  }
  override set value(value: number) {
    if (value === super.value) return;
    super.value = value;
    const to = this.clamp(value);
    const shown = this.animationValue;
    this.slideToValue = to;
    if (!(this.#slideMs > 0 && this.stage && this.#maySlide(value, shown))) {
      this.slide.stop();
      this.trail.stop();
      this.animationValue = this.animationFadeValue = to;
      return;
    }
    if (to === shown) return;
    this.#play(this.slide, shown, this.#slideMs);
    if (this.#trailMs > 0) this.#play(this.trail, this.animationFadeValue, this.#slideMs + this.#trailMs);
  }

  #play(animation: ValueAnimation, from: number, ms: number): void {
    animation.from = from;
    animation.to = this.slideToValue;
    animation.duration = slideTime(ms, this.slideToValue - from, this.maximum - this.minimum);
    animation.play();
  }

  #step(which: 'animationValue' | 'animationFadeValue', value: number): void {
    this[which] = this.clamp(value);
    this.invalidateDisplay();
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    const { thumb } = this;
    if (thumb) {
      for (const type of ['resize', 'loaded']) thumb.addListener(type, this.invalidateDisplay, this);
      const own = typeof thumb.source === 'string' ? [thumb.source] : [];
      if (!this.thumbSrcArr.length) this.thumbSrcArr = own;
      if (!this.thumbFadeSrcArr.length) this.thumbFadeSrcArr = own;
    }
    this.invalidateDisplay();
  }

  override updateDisplay(): void {
    super.updateDisplay();
    const shown = this.slide.isPlaying ? this.animationValue : super.value;
    const trailing = this.trail.isPlaying ? this.animationFadeValue : shown;
    const unit = Number.isFinite(this.#perLayer) ? this.#perLayer : this.maximum;
    const ratio = rounded(shown / unit);
    const full = Math.trunc(ratio);
    if (this.thumb) {
      this.#drawLayers(this.thumb, full, ratio - full);
      this.drawTrail(this.thumb, full, trailing === shown ? undefined : rounded(trailing / unit));
    }
    if (this.labelDisplay) {
      const { maximum } = this;
      this.labelDisplay.text = this.labelFunction?.(shown, maximum) ?? `${shown} / ${maximum}`;
    }
    if (!this.thumbNumDisplay) return;
    const layer = Math.ceil(ratio);
    this.thumbNumDisplay.text = this.countText(
      this.thumbNumFunction?.(layer, Math.ceil(rounded(this.maximum / unit))) ?? String(layer),
    );
  }

  #drawLayers(thumb: Image, full: number, rest: number): void {
    if (full > 0 && !this.background) {
      this.background = this.makeLayer(thumb, false);
      this.addChildAt(this.background, this.indexOfChild(thumb));
    }
    const names = this.thumbSrcArr;
    if (names.length) {
      if (this.background) this.background.source = full > 0 ? entryAt(names, full - 1) : undefined;
      thumb.source = entryAt(names, full);
    }
    clipTo(thumb, rest, this.#fills);
  }

  /** The second fill reaches from the present layer to where the value was, or is absent. */
  protected drawTrail(thumb: Image, full: number, ratio: number | undefined): void {
    const names = this.thumbFadeSrcArr;
    const top = Math.trunc(ratio ?? 0);
    const count = ratio === undefined || !names.length ? 0 : this.trailCount(top, full);
    for (const layer of this.trailLayers.splice(Math.max(0, count))) this.dropLayer(layer);
    for (let index = 0; index < count; index++) {
      let layer = this.trailLayers[index];
      if (!layer) {
        layer = this.makeLayer(thumb, true);
        this.trailLayers.push(layer);
        this.addChildAt(layer, index ? this.childCount : this.indexOfChild(thumb));
      }
      layer.source = entryAt(names, full + index);
      clipTo(layer, index === count - 1 ? ratio! - top : 1, this.#fills);
    }
  }

  protected trailCount(top: number, full: number): number {
    return top - full + 1;
  }

  protected makeLayer(thumb: Image, _isTrail: boolean): Image {
    return placeLike(new Image(), thumb);
  }

  protected dropLayer(layer: Image): void {
    this.removeChild(layer);
  }

  protected countText(text: string): string {
    return text;
  }
}

/** Puts a layer where the thumb stands. */
export function placeLike(layer: Image, thumb: Image): Image {
  const { left, right, top, bottom, ownWidth, ownHeight } = thumb;
  return Object.assign(layer, { left, right, top, bottom, width: ownWidth, height: ownHeight });
}

classes.register('MultProgressBar2', MultProgressBar2);
declare module '../../../platform/core/classes' {
  interface Classes {
    MultProgressBar2: typeof MultProgressBar2;
  }
}
