import type { Container } from 'pixi.js';
import type { Image } from '#platform/kit/Image';
import { assets } from '#platform/resources/assets';

/** Until its picture has come or failed, a control shows neither its name nor its red point, and takes no taps. */
export function showWithPicture(control: Container, { source }: Image): void {
  control.renderable = typeof source !== 'string';
  if (typeof source !== 'string') return;
  const show = () => {
    control.renderable = true;
  };
  assets.getAsset(source, show, control);
}
