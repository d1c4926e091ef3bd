import { Rectangle } from '#platform/engine/geometry';
import type { Image } from '#platform/kit/Image';
import type { Size } from '#platform/kit/layout/LayoutItem';

/** Direction in which a bar grows. */
export type Direction = 'leftToRight' | 'rightToLeft' | 'topToBottom' | 'bottomToTop';

/**
 * Shows only a part of a bar's picture, beginning at the side where the bar starts. `share` is the visible
 * fraction, `size` the size of the whole picture.
 */
export function clipTo(fill: Image, share: number, direction: Direction, size: Size = fill): void {
  const { width, height } = size;
  const isFlat = direction === 'leftToRight' || direction === 'rightToLeft';
  const shownShare = Number.isFinite(share) ? Math.min(1, share) : 0;
  const length = Math.max(0, Math.round(shownShare * (isFlat ? width : height)));
  const x = direction === 'rightToLeft' ? width - length : 0;
  const y = direction === 'bottomToTop' ? height - length : 0;
  const shown = isFlat ? { width: length, height } : { width, height: length };
  fill.clipRect = new Rectangle(x, y, shown.width, shown.height);
}
