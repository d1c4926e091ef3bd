import type { TextureSource, WebGLRenderer } from 'pixi.js';
import { Picture } from './Picture';

const MB = 1024 * 1024;
/**
 * Number of bytes that textures may use on the graphics card. If they use more, unused pictures are removed. Phone
 * browsers close pages that use much more than 256 MB. The lower limit leaves memory for pictures that are being
 * loaded.
 */
const BUDGET = 176 * MB;
/** Devices with less memory than this, in GB, use `SMALL_BUDGET`. */
const SMALL_DEVICE = 4;
const SMALL_BUDGET = 128 * MB;
/**
 * Milliseconds after which a picture that isn't drawn can be removed from the graphics card. Characters often use a
 * picture again earlier.
 */
const UNSEEN = 3000;
/** If the textures exceed the budget by this number of bytes, pictures can already be removed after `OFF_SCREEN` ms. */
const CROWDED = 32 * MB;
const OFF_SCREEN = 300;

const bytesOf = ({ pixelWidth, pixelHeight }: TextureSource): number => 4 * pixelWidth * pixelHeight;

/** Returns all textures on the graphics card. */
function texturesOn({ texture }: WebGLRenderer): TextureSource[] {
  // The list of PixiJS has empty places.
  return texture.managedTextures.filter(Boolean);
}

const heldBy = (textures: readonly TextureSource[]) => textures.reduce((sum, each) => sum + bytesOf(each), 0);

/**
 * Returns whether there is enough memory to upload a picture before it is visible. The pictures of all characters in a
 * fight may need too much memory.
 */
export function hasMemoryFor(picture: Picture, renderer: WebGLRenderer): boolean {
  return heldBy(texturesOn(renderer)) + bytesOf(picture) <= deviceBudget() + CROWDED;
}

/** Returns the number of bytes that textures may use on this device. */
function deviceBudget(): number {
  const { deviceMemory = SMALL_DEVICE } = navigator as { deviceMemory?: number };
  return deviceMemory < SMALL_DEVICE ? SMALL_BUDGET : BUDGET;
}

/**
 * Removes pictures from the graphics card while the textures exceed the budget, starting with those that were not
 * drawn for the longest time. They stay loaded, and uploads.ts uploads them again when they are drawn.
 */
export function freeMemory(renderer: WebGLRenderer, budget = deviceBudget()): void {
  const textures = texturesOn(renderer);
  let excess = heldBy(textures) - budget;
  if (excess <= 0) return;
  const now = performance.now();
  const pictures = textures
    .filter(each => each instanceof Picture)
    .sort((a, b) => a._gcLastUsed - b._gcLastUsed);
  for (const picture of pictures) {
    const unseen = now - picture._gcLastUsed;
    const isAwaited = picture.isBackdrop && picture._gcLastUsed === picture.sentAt;
    if (picture.neverUnload || isAwaited) continue;
    if (unseen <= (excess > CROWDED ? OFF_SCREEN : UNSEEN)) continue;
    excess -= bytesOf(picture);
    picture.unload();
    if (excess <= 0) return;
  }
}
