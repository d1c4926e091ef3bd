import type { DisplayObject } from '#platform/engine/displayed';
import { Texture } from '#platform/engine/Texture';
import { Image } from '#platform/kit/Image';
import type { ProgressBar } from '#platform/kit/ProgressBar';

export function drawToBitmap(object: DisplayObject): Texture {
  return Texture.fromObject(object);
}

export function drawImg(object?: DisplayObject | null): Image | undefined {
  if (!object) return undefined;
  const image = new Image();
  image.source = drawToBitmap(object);
  return image;
}

/** Shows a full bar without numbers for the highest level. Unused in this project, but kept for extensions. */
export function setFullProgressBar(bar: ProgressBar): void {
  bar.maximum = bar.value = 1;
  if (bar.labelDisplay) bar.labelDisplay.visible = false;
}

/** Unused in this project, but kept for extensions. */
export function unsetFullProgressBar(bar: ProgressBar): void {
  if (bar.labelDisplay) bar.labelDisplay.visible = true;
}
