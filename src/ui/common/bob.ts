import type { DisplayObject } from '#platform/engine/displayed';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';

/** Milliseconds for each movement up or down. */
const HALF = 500;

/** Moves a control up and down to attract attention. `stopBob` ends the movement. */
export function bob(control: DisplayObject, from: number, to: number, ease = Ease.sineInOut): void {
  Tween.stop(control);
  Tween.on(control, { loop: true }).set({ y: from }).to({ y: to }, HALF, ease).to({ y: from }, HALF, ease);
}

export const stopBob = (control: DisplayObject): void => Tween.stop(control);
