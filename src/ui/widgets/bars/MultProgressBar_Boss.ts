/*
 * Adapts the layered bar by taking its extra layers from an object pool, masking them and keeping
 * the trail short. The base class's redraw asks allowsTrail first and then calls drawTrail, whose
 * result false makes it skip the labels.
 */
import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { Image } from '#platform/kit/Image';
import { FontMerge } from '#ui/FontMerge';
import { MultProgressBar2, placeOf } from './MultProgressBar2';

const POOL = 'BossHpBar';
/** Maximum number of layers that the trail covers when it appears. */
const LONGEST_TRAIL = 3;

/** Health bar of a boss. If the trail covers more than one layer, it disappears with the next redraw. */
export class MultProgressBar_Boss extends MultProgressBar2 {
  declare readonly thumbMask: Image | undefined;
  declare readonly thumbBgMask: Image | undefined;
  declare readonly thumbFadeMask: Image | undefined;

  override updateDisplay(): void {
    if (this.thumb && this.thumbMask) this.thumb.mask = this.thumbMask;
    super.updateDisplay();
  }

  protected override allowsTrail(full: number): boolean {
    // A trailing value inside the lowest layer gets no trail: with 100 per layer, 80 gives full 0,
    // but 250 gives 2.
    return full > 0;
  }

  protected override drawTrail(
    thumb: Image,
    full: number,
    trail: { readonly full: number; readonly part: number },
  ): boolean {
    // More than one layer here means that an earlier redraw has already shown the long trail. Once
    // the fade is stopped, the next redraw sets the trailing value to the shown one.
    if (this.fadeLayers.length > 1) {
      this.animationFadeValue = this.slideToValue;
      this.fade.stop();
      this.dropTrail(0);
      // The next redraw updates the labels.
      this.invalidateDisplay();
      return false;
    }
    // With full 2 and trail.full 7, the limit is 4, so the base class draws 4 - 2 + 1 = 3 layers.
    return super.drawTrail(thumb, full, { ...trail, full: Math.min(trail.full, full + LONGEST_TRAIL - 1) });
  }

  protected override makeLayer(thumb: Image, isTrail: boolean): Image {
    const layer = Object.assign(ObjectPool.pop(Image, POOL), placeOf(thumb));
    const mask = isTrail ? this.thumbFadeMask : this.thumbBgMask;
    if (mask) layer.mask = mask;
    return layer;
  }

  protected override dropLayer(layer: Image): void {
    super.dropLayer(layer);
    // makeLayer sets a mask only if the skin has one, so a mask left here would stay on the pooled
    // image.
    layer.mask = null;
    layer.source = undefined;
    ObjectPool.push(layer);
  }

  protected override countText(text: string): string {
    return FontMerge.getKey('bossBar_num_1', text);
  }
}

classes.register('MultProgressBar_Boss', MultProgressBar_Boss);
