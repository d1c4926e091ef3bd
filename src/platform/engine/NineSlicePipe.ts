import { ExtensionType, extensions, NineSliceSpritePipe } from 'pixi.js';
import type { Bitmap } from './Bitmap';

/** Untyped base class, because PixiJS declares the method that is overridden here as private. */
const Base = NineSliceSpritePipe as unknown as new (renderer: unknown) => object;

/** Replaces a width or height of 0, which would cause divisions by 0. */
const MIN_SIZE = 1e-6;

/** Draws bitmaps with a `nineGrid` with the nine-slice geometry of PixiJS, including their `outset`. */
class NineSlicePipe extends Base {
  static readonly extension = { type: [ExtensionType.WebGLPipes], name: 'nineSlice' } as const;

  /** Called by PixiJS when the picture or its size has changed. */
  protected _updateBatchableSprite(bitmap: Bitmap, batchable: any): void {
    const { texture, outset, nineGrid: grid, clipRect: clip } = bitmap;
    // A clipped bitmap is drawn smaller, but with complete borders.
    const width = (clip?.width ?? bitmap.drawnWidth) + 2 * outset || MIN_SIZE;
    const height = (clip?.height ?? bitmap.drawnHeight) + 2 * outset || MIN_SIZE;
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
