/*
 * Moves a display object up and down with an endless eased tween, which takes one second for each
 * round trip.
 */
import type { DisplayObject } from '#platform/engine/displayed';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';

const HALF = 500;

/** Lets something hover between two heights, until `Tween.stop`. */
export function float(target: DisplayObject, low: number, high: number): void {
  // Ends an earlier tween, so that two of them don't compete for `y`.
  Tween.stop(target);
  target.y = low;
  Tween.on(target, { loop: true }).to({ y: high }, HALF, Ease.quadInOut).to({ y: low }, HALF, Ease.quadInOut);
}
