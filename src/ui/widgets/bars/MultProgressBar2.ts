import { classes } from '#platform/core/classes';
import { ValueAnimation } from '#platform/engine/tween/ValueAnimation';
import type { Image } from '#platform/kit/Image';
import { clipTo } from './clipTo';
import { SlidingBar } from './SlidingBar';

/** Changes of the value that are animated: "b" all, "i" increases, "d" decreases. */
type Slides = 'b' | 'i' | 'd';

type Names = readonly string[];

/** `full` is the number of completely filled layers, `part` the filled fraction of the layer above them. */
interface Fill {
  readonly full: number;
  readonly part: number;
}

const round = (share: number): number => Math.round(share * 1000) / 1000 || 0;

const fillOf = (value: number, unit: number): Fill => {
  const ratio = round(value / unit);
  const full = Math.floor(ratio);
  return { full, part: ratio - full };
};

/**
 * Returns the picture of a layer. If there are more layers than pictures, the last picture is used for the
 * rest.
 */
const pictureOf = (names: Names, layer: number): string =>
  names[Math.max(0, Math.min(layer, names.length - 1))];

/**
 * Bar with several layers on top of each other, for large values such as a boss's health. Changes are
 * animated. A trail shows the previous value and follows more slowly.
 */
export class MultProgressBar2 extends SlidingBar {
  /** Label that shows the number of remaining layers. */
  declare readonly thumbNumDisplay: { text: string | number } | undefined;

  /** Names of the pictures for the layers, lowest layer first. */
  thumbSrcArr: Names = [];
  thumbFadeSrcArr: Names = [];
  thumbNumFunction: ((layer: number, layers: number) => string) | undefined;
  animationEndFunction: ((slide: ValueAnimation) => unknown) | undefined;

  protected slideToValue = 0;
  protected animationValue = 0;
  protected animationFadeValue = 0;
  protected readonly fadeLayers: Image[] = [];
  #under: Image | undefined;
  #slideTime = 500;
  #fadeTime = 0;
  #layerValue = Number.POSITIVE_INFINITY;
  #slides: Slides = 'b';
  readonly #slide = new ValueAnimation(
    value => {
      this.animationValue = this.clamp(value);
      this.invalidateDisplay();
    },
    () => {
      this.invalidateDisplay();
      this.animationEndFunction?.(this.#slide);
    },
  );
  protected readonly fade = new ValueAnimation(
    value => {
      this.animationFadeValue = this.clamp(value);
      this.invalidateDisplay();
    },
    () => this.invalidateDisplay(),
  );

  /** Duration of an animation over the whole range, in milliseconds. 0 switches the animation off. */
  get slideDuration(): number {
    return this.#slideTime;
  }
  set slideDuration(value: number) {
    this.#slideTime = Math.trunc(value) || 0;
    if (this.#slide.isPlaying) this.#run(this.#slide, this.animationValue, this.#slideTime);
  }

  /** Additional duration for the trail, in milliseconds. 0 switches the trail off. */
  get fadeDelay(): number {
    return this.#fadeTime;
  }
  set fadeDelay(value: number) {
    this.#fadeTime = Math.trunc(value) || 0;
    if (this.fade.isPlaying) this.#run(this.fade, this.animationFadeValue, this.#slideTime + this.#fadeTime);
  }

  /** Value that fills one layer. By default, the bar has a single layer. */
  get cutOffValue(): number {
    return this.#layerValue;
  }
  set cutOffValue(value: number) {
    if (typeof value !== 'number' || Number.isNaN(value)) return;
    this.#layerValue = value;
    this.invalidateDisplay();
  }

  get slideDirection(): Slides {
    return this.#slides;
  }
  set slideDirection(value: Slides) {
    this.#slides = value;
    const rises = this.slideToValue > this.animationValue;
    if (!this.#slide.isPlaying || value === 'b' || rises === (value === 'i')) return;
    this.#slide.stop();
    this.animationValue = this.slideToValue;
    this.invalidateDisplay();
  }

  set thumbSrcStr(value: string) {
    this.thumbSrcArr = value.split(',');
    this.invalidateDisplay();
  }

  set thumbFadeSrcStr(value: string) {
    this.thumbFadeSrcArr = value.split(',');
    this.invalidateDisplay();
  }

  override get value(): number {
    return super.value;
  }
  override set value(value: number) {
    if (value === super.value) return;
    super.value = value;
    const target = this.clamp(value);
    const shown = this.animationValue;
    const fits = this.#slides === 'b' || (this.#slides === 'i' ? value > shown : value < shown);
    if (!(this.#slideTime > 0 && this.stage && fits)) {
      this.#slide.stop();
      this.fade.stop();
      this.animationValue = this.animationFadeValue = this.slideToValue = target;
      this.invalidateDisplay();
      return;
    }
    this.slideToValue = target;
    if (target === shown) return;
    this.#run(this.#slide, shown, this.#slideTime);
    if (this.#fadeTime > 0) this.#run(this.fade, this.animationFadeValue, this.#slideTime + this.#fadeTime);
  }

  /** Starts an animation to `slideToValue`. Its duration is proportional to the difference. */
  #run(animation: ValueAnimation, from: number, wholeTime: number): void {
    this.slide(animation, from, this.slideToValue, wholeTime);
  }

  protected override partAdded(name: string, part: any): void {
    super.partAdded(name, part);
    if (name !== 'thumb') return;
    part.addListener('resize', this.invalidateDisplay, this);
    const own = typeof part.source === 'string' ? [part.source] : [];
    if (!this.thumbSrcArr.length) this.thumbSrcArr = own;
    if (!this.thumbFadeSrcArr.length) this.thumbFadeSrcArr = own;
  }

  protected override onRemovedFromStage(): void {
    super.onRemovedFromStage();
    this.#slide.stop();
    this.fade.stop();
    this.animationValue = this.animationFadeValue = this.slideToValue = this.clamp(super.value);
  }

  override updateDisplay(): void {
    super.updateDisplay();
    // Uses the current maximum, which may have changed since the value was set.
    if (!this.#slide.isPlaying) this.animationValue = super.value;
    if (!this.fade.isPlaying) this.animationFadeValue = this.animationValue;
    const shown = this.animationValue;
    const trailing = this.animationFadeValue;
    const unit = this.#layerValue === Number.POSITIVE_INFINITY ? this.maximum : this.#layerValue;
    const now = fillOf(shown, unit);
    if (this.thumb && !this.#drawLayers(this.thumb, now, fillOf(trailing, unit), trailing !== shown)) return;
    this.#writeLabels(shown, unit);
  }

  /** Draws the layers and the trail. Returns false if the labels must stay unchanged. */
  #drawLayers(thumb: Image, now: Fill, trail: Fill, hasTrail: boolean): boolean {
    const names = this.thumbSrcArr;
    if (now.full > 0 && !this.#under) {
      this.#under = this.makeLayer(thumb, false);
      this.addChildAt(this.#under, this.indexOfChild(thumb));
    }
    if (names.length) {
      if (this.#under) this.#under.source = now.full > 0 ? pictureOf(names, now.full - 1) : undefined;
      thumb.source = pictureOf(names, now.full);
    }
    clipTo(thumb, now.part, this.direction);
    if (hasTrail && this.thumbFadeSrcArr.length && this.allowsTrail(trail.full)) {
      return this.drawTrail(thumb, now.full, trail);
    }
    this.dropTrail(0);
    return true;
  }

  protected allowsTrail(_full: number): boolean {
    return true;
  }

  /**
   * Draws the trail. The trail's first layer is below the current layer of the bar, all others are above it.
   */
  protected drawTrail(thumb: Image, full: number, trail: Fill): boolean {
    const needed = trail.full - full + 1;
    this.dropTrail(needed);
    while (this.fadeLayers.length < needed) {
      const layer = this.makeLayer(thumb, true);
      this.addChildAt(layer, this.fadeLayers.length ? this.childCount : this.indexOfChild(thumb));
      this.fadeLayers.push(layer);
    }
    for (const [index, layer] of this.fadeLayers.entries()) {
      layer.source = pictureOf(this.thumbFadeSrcArr, full + index);
      clipTo(layer, index === needed - 1 ? trail.part : 1, this.direction, thumb);
    }
    return true;
  }

  /** Removes the layers of the trail from the top, until `count` layers are left. */
  protected dropTrail(count: number): void {
    while (this.fadeLayers.length > Math.max(0, count)) this.dropLayer(this.fadeLayers.pop()!);
  }

  protected makeLayer(thumb: Image, _isTrail: boolean): Image {
    return Object.assign(new (thumb.constructor as new () => Image)(), placeOf(thumb));
  }

  protected dropLayer(layer: Image): void {
    this.removeChild(layer);
  }

  #writeLabels(shown: number, unit: number): void {
    const { thumbNumDisplay, maximum } = this;
    this.writeLabel(shown);
    if (!thumbNumDisplay) return;
    const layer = Math.ceil(round(shown / unit));
    const layers = Math.ceil(round(maximum / unit));
    thumbNumDisplay.text = this.countText(this.thumbNumFunction?.(layer, layers) ?? String(layer));
  }

  protected countText(text: string): string {
    return text;
  }
}

/** Returns the position and the scaling grid of a picture, to create a second picture at the same place. */
export function placeOf({ left, right, top, bottom, nineGrid }: Image): Partial<Image> {
  return { left, right, top, bottom, ...(nineGrid && { nineGrid }) };
}

classes.register('MultProgressBar2', MultProgressBar2);
