import { Shape } from '../../platform/engine/Shape';
import type { Image } from '../../platform/kit/Image';

/** Cuts a square picture to a circle, for those that stand in a ring. */
export function cutRound(picture: Image): void {
  const half = picture.ownWidth / 2;
  const circle = new Shape();
  circle.circle(half, half, half).fill(0xffffff);
  picture.addChild(circle);
  picture.mask = circle;
}
