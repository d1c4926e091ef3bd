import { classes } from '../../../platform/core/classes';
import { ObjectPool } from '../../../platform/core/ObjectPool';
import { Image } from '../../../platform/kit/Image';
import { FontMerge } from '../../FontMerge';
import { MultProgressBar2, placeLike } from './MultProgressBar2';

const POOL = 'BossHpBar';
const MOST_TRAIL_LAYERS = 3;

/** The health of a boss. It changes many times a second, so its layers come from a pool. */
export class MultProgressBar_Boss extends MultProgressBar2 {
  // A skin may give the pictures their outline.
  declare thumbMask: Image | undefined;
  declare thumbBgMask: Image | undefined;
  declare thumbFadeMask: Image | undefined;

  protected override drawTrail(thumb: Image, full: number, ratio: number | undefined): void {
    if (this.thumbMask) thumb.mask = this.thumbMask;
    if (ratio !== undefined && this.trailLayers.length > 1) {
      // A blow through several layers: the second fill has been seen, and gives up.
      this.trail.stop();
      this.animationFadeValue = this.slideToValue;
      super.drawTrail(thumb, full, undefined);
      this.invalidateDisplay();
      return;
    }
    super.drawTrail(thumb, full, ratio);
  }

  protected override trailCount(top: number, full: number): number {
    return top > 0 ? Math.min(MOST_TRAIL_LAYERS, super.trailCount(top, full)) : 0;
  }

  protected override makeLayer(thumb: Image, isTrail: boolean): Image {
    const layer = placeLike(ObjectPool.pop(Image, POOL), thumb);
    if (thumb.nineGrid) layer.nineGrid = thumb.nineGrid;
    const mask = isTrail ? this.thumbFadeMask : this.thumbBgMask;
    if (mask) layer.mask = mask;
    return layer;
  }

  protected override dropLayer(layer: Image): void {
    super.dropLayer(layer);
    layer.source = layer.mask = undefined;
    ObjectPool.push(layer);
  }

  protected override countText(text: string): string {
    return FontMerge.getKey('bossBar_num_1', text);
  }
}

classes.register('MultProgressBar_Boss', MultProgressBar_Boss);
declare module '../../../platform/core/classes' {
  interface Classes {
    MultProgressBar_Boss: typeof MultProgressBar_Boss;
  }
}
