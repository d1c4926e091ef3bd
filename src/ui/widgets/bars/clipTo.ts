import { Rectangle } from '../../../platform/engine/geometry';
import type { Image } from '../../../platform/kit/Image';

/** From where a bar fills. */
export type FillDirection = 'right' | 'left' | 'down' | 'up';

/** Shows a share of a bar's picture: the part at the edge from which the bar fills. */
export function clipTo(layer: Image, share: number, direction: FillDirection): void {
  const { drawnWidth: width, drawnHeight: height } = layer;
  const isAcross = direction === 'right' || direction === 'left';
  const whole = isAcross ? width : height;
  const length = Math.min(whole, Math.max(0, Math.round(share * whole))) || 0;
  const clip = layer.clipRect ?? new Rectangle();
  clip.x = direction === 'left' ? width - length : 0;
  clip.y = direction === 'up' ? height - length : 0;
  clip.width = isAcross ? length : width;
  clip.height = isAcross ? height : length;
  layer.clipRect = clip;
}

/** How long a slide takes over a part of the range, when the whole range takes `ms`. */
export function slideTime(ms: number, way: number, range: number): number {
  const time = (ms * Math.abs(way)) / range;
  return Number.isFinite(time) ? time : 0;
}
