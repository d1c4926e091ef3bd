import type { Container, Texture } from 'pixi.js';
import type { Image } from '#platform/kit/Image';
import { assets } from '#platform/resources/assets';
import { Picture } from '#platform/resources/Picture';
import { needsUpload, uploadAhead } from '#platform/resources/uploads';

/** Until its picture can be seen or has failed, a control shows neither its name nor its red point, and takes no taps. */
export function showWithPicture(control: Container, { source }: Image): void {
  control.renderable = typeof source !== 'string';
  if (typeof source !== 'string') return;
  const show = () => {
    control.renderable = true;
  };
  const onPicture = (texture: Texture | undefined) => {
    const picture = texture?.source;
    if (picture instanceof Picture && needsUpload(picture)) void uploadAhead(picture).then(show);
    else show();
  };
  assets.getAsset(source, onPicture, control);
}
