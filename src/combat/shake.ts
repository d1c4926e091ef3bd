import { ShakeEffect } from '#platform/engine/animation/ShakeEffect';
import type { Room } from '#scene/Room';

/**
 * Shakes the map. `text` has the form "kind:x:y:ms". The kind is 1 for horizontal, 2 for vertical, and 3 for
 * both. `x` and `y` are distances in pixels.
 */
export function shakeMap(scene: Room | undefined, text = ''): void {
  const map = scene?.mapView;
  if (!map) return;
  const [kind, x, y, ms] = text.split(':').map(part => Number.parseFloat(part) || 0);
  const direction = kind || 1;
  const across = direction === 1 || direction === 3;
  const down = direction === 2 || direction === 3;
  ShakeEffect.start(map, across ? x || 10 : 0, down ? y || 10 : 0, ms || 100);
}
