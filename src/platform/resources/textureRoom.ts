import type { TextureSource, WebGLRenderer } from 'pixi.js';
import { Picture } from './Picture';

const MB = 1024 * 1024;
/** Browsers of phones end a page that holds much more than 256 MB; texts, filters and what comes next need some, too. */
const ROOM = 192 * MB;
/** Devices that tell of less than so many GB. */
const SMALL_DEVICE = 4;
const SMALL_ROOM = 128 * MB;
/** Milliseconds since it was last drawn after which a picture may go: figures come back to each of their sheets. */
const UNSEEN = 3000;
/** Beyond so much more than the room whatever isn't on the screen may go, as the city does while a fight loads. */
const CROWDED = 32 * MB;
const OFF_SCREEN = 300;

const bytesOf = ({ pixelWidth, pixelHeight }: TextureSource): number => 4 * pixelWidth * pixelHeight;

/** What is on the graphics card now. */
function texturesOn({ texture }: WebGLRenderer): TextureSource[] {
  // PixiJS leaves holes in its list.
  return texture.managedTextures.filter(Boolean) as TextureSource[];
}

const heldBy = (textures: readonly TextureSource[]) => textures.reduce((sum, each) => sum + bytesOf(each), 0);

/** Whether the picture may come before anybody sees it: a fight's many figures would be more than fits at once. */
export function hasRoomFor(picture: Picture, renderer: WebGLRenderer): boolean {
  return heldBy(texturesOn(renderer)) + bytesOf(picture) <= roomHere() + CROWDED;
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
  let excess = heldBy(textures) - room;
  if (excess <= 0) return;
  const now = performance.now();
  const pictures = textures
    .filter(each => each instanceof Picture)
    .sort((a, b) => a._gcLastUsed - b._gcLastUsed);
  for (const picture of pictures) {
    const unseen = now - picture._gcLastUsed;
    const isAwaited = picture._gcLastUsed === picture.sentAt;
    if (picture.isCurtain || (isAwaited && picture.isBackdrop)) continue;
    const mayGo = excess > CROWDED && !isAwaited ? unseen > OFF_SCREEN : unseen > UNSEEN;
    if (!mayGo) continue;
    excess -= bytesOf(picture);
    picture.unload();
    if (excess <= 0) return;
  }
}
