import type { TextureSource, WebGLRenderer } from 'pixi.js';
import { Picture } from './Picture';

const MB = 1024 * 1024;
/** Browsers of phones end a page that holds much more than 256 MB; texts, filters and what comes next need some, too. */
const ROOM = 192 * MB;
/** Devices that tell of less than so many GB. */
const SMALL_DEVICE = 4;
const SMALL_ROOM = 128 * MB;
/** Milliseconds since it was last drawn after which a picture may go. */
const UNSEEN = 3000;

export const bytesOf = ({ pixelWidth, pixelHeight }: TextureSource): number => 4 * pixelWidth * pixelHeight;

/** What is on the graphics card now. */
export function texturesOn({ texture }: WebGLRenderer): TextureSource[] {
  // PixiJS leaves holes in its list.
  return texture.managedTextures.filter(Boolean) as TextureSource[];
}

function roomHere(): number {
  const { deviceMemory = SMALL_DEVICE } = navigator as { deviceMemory?: number };
  return deviceMemory < SMALL_DEVICE ? SMALL_ROOM : ROOM;
}

/**
 * When the graphics card holds too much, the pictures that were not drawn for longest leave it. They stay loaded:
 * uploads.ts brings them back as they are drawn again.
 */
export function makeRoom(renderer: WebGLRenderer, room = roomHere()): void {
  const textures = texturesOn(renderer);
  let excess = textures.reduce((sum, each) => sum + bytesOf(each), -room);
  if (excess <= 0) return;
  const since = performance.now() - UNSEEN;
  const unseen = textures
    .filter(each => each instanceof Picture && each._gcLastUsed < since)
    .sort((a, b) => a._gcLastUsed - b._gcLastUsed);
  for (const picture of unseen) {
    if (excess <= 0) return;
    excess -= bytesOf(picture);
    picture.unload();
  }
}
