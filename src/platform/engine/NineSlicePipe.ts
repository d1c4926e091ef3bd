import { ExtensionType, extensions, NineSliceSpritePipe } from 'pixi.js';
import type { Bitmap } from './Bitmap';

/** PixiJS declares private what has to be replaced here. */
const Base = NineSliceSpritePipe as unknown as new (renderer: unknown) => object;

const LEAST = 1e-6;

/** Draws a bitmap whose middle stretches, outset included, through PixiJS's own nine-slice geometry. */
class NineSlicePipe extends Base {
  static readonly extension = { type: [ExtensionType.WebGLPipes], name: 'nineSlice' } as const;

  /** PixiJS calls this where the picture or the size has changed. */
  protected _updateBatchableSprite(bitmap: Bitmap, batchable: any): void {
    const { texture, outset, nineGrid: grid, clipRect: clip } = bitmap;
    // A clipped one is a smaller one, with its edges whole.
    const width = (clip?.width ?? bitmap.drawnWidth) + 2 * outset || LEAST;
    const height = (clip?.height ?? bitmap.drawnHeight) + 2 * outset || LEAST;
    batchable.geometry.update({
      width,
      height,
      originalWidth: texture.orig.width,
      originalHeight: texture.orig.height,
      leftWidth: grid!.left,
      topHeight: grid!.top,
      rightWidth: grid!.right,
      bottomHeight: grid!.bottom,
      anchor: { x: (outset - (clip?.x ?? 0)) / width, y: (outset - (clip?.y ?? 0)) / height },
      trim: texture.trim ?? null,
    });
    batchable.setTexture(texture);
  }
}

extensions.add(NineSlicePipe);
