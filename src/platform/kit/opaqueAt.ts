import { DOMAdapter, Rectangle, Sprite, Texture, type TextureSource } from 'pixi.js';
import { screen } from '../engine/screen';

/** Lowest alpha of an opaque pixel, from 0 to 255. */
const OPAQUE = 128;

let context: CanvasRenderingContext2D | undefined;

/**
 * Returns whether a picture is opaque at a position. `across` and `down` are fractions of the picture's width and
 * height.
 */
export function opaqueAt({ orig, trim, uvs, source }: Texture, across: number, down: number): boolean {
  // Transparent borders may have been removed from the texture.
  const box = trim ?? orig;
  // Position in the texture, from 0 to 1.
  const s = trim ? (across * orig.width - trim.x) / box.width : across;
  const t = trim ? (down * orig.height - trim.y) / box.height : down;
  if (!(s >= 0 && s < 1 && t >= 0 && t < 1)) return false;
  // Uses the corners of the texture, because the picture may be rotated in its sprite sheet.
  const x = uvs.x0 + (uvs.x1 - uvs.x0) * s + (uvs.x3 - uvs.x0) * t;
  const y = uvs.y0 + (uvs.y1 - uvs.y0) * s + (uvs.y3 - uvs.y0) * t;
  const alphaAt = source.resource ? alphaOfPixels : alphaOnCard;
  return alphaAt(source, Math.floor(x * source.pixelWidth), Math.floor(y * source.pixelHeight)) >= OPAQUE;
}

function alphaOfPixels({ resource }: TextureSource, left: number, top: number): number {
  context ??= DOMAdapter.get()
    .createCanvas(1, 1)
    .getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
  context.clearRect(0, 0, 1, 1);
  context.drawImage(resource as CanvasImageSource, left, top, 1, 1, 0, 0, 1, 1);
  return context.getImageData(0, 0, 1, 1).data[3];
}

/**
 * Reads a pixel from the graphics card, because large pictures have no other copy. This is slow: use it for
 * touches, but not in each frame.
 */
function alphaOnCard(source: TextureSource, left: number, top: number): number {
  const target = new Sprite(new Texture({ source, frame: new Rectangle(left, top, 1, 1) }));
  const alpha = screen.renderer?.extract.pixels({ target, resolution: 1 }).pixels[3] ?? 0;
  target.destroy({ texture: true });
  return alpha;
}
