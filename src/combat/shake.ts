import { ShakeEffect } from '#platform/engine/animation/ShakeEffect';
import type { Room } from './types';

/** Shakes the map as the pictures say: "kind:x:y:ms", where kind 1 is sideways, 2 up and down, 3 both. */
export function shakeMap(scene: Room | undefined, text = ''): void {
  const map = scene?.mapView;
  if (!map) return;
  const [kind, x, y, ms] = text.split(':').map(part => Number.parseFloat(part) || 0);
  const way = kind || 1;
  const [across, down] = [way === 1 || way === 3, way === 2 || way === 3];
  ShakeEffect.start(map, across ? x || 10 : 0, down ? y || 10 : 0, ms || 100);
}
