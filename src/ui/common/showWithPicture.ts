import type { Container, Texture } from 'pixi.js';
import type { Image } from '#platform/kit/Image';
import { assets } from '#platform/resources/assets';
import { Picture } from '#platform/resources/Picture';
import { needsUpload, uploadAhead } from '#platform/resources/uploads';

/** For each hidden control, the parts that aren't loaded yet. */
const awaited = new WeakMap<Container, Set<object>>();

/**
 * Hides a control, including its red point, and blocks taps on it. The control appears when each of its
 * awaited parts has loaded or has failed to load.
 */
function showWith(control: Container, part: object, load: (come: () => void) => unknown): void {
  const parts = awaited.get(control) ?? new Set();
  awaited.set(control, parts.add(part));
  control.renderable = false;
  load(() => {
    parts.delete(part);
    control.renderable = !parts.size;
  });
}

/** Hides a control until its picture can be drawn, then calls `begin`. */
export function showWithPicture(control: Container, image: Image, begin?: () => void): void {
  const { source } = image;
  showWith(control, image, show => {
    const come = () => {
      show();
      begin?.();
    };
    if (typeof source !== 'string') {
      come();
      return;
    }
    const onPicture = (texture: Texture | undefined) => {
      const picture = texture?.source;
      if (picture instanceof Picture && needsUpload(picture)) void uploadAhead(picture).then(come);
      else come();
    };
    assets.getAsset(source, onPicture, control);
  });
}
