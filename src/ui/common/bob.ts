import type { DisplayObject } from '#platform/engine/displayed';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';

const HALF = 500;

/** Lets a control float between two heights, to draw the eye. `stopBob` ends it. */
export function bob(control: DisplayObject, from: number, to: number, ease = Ease.sineInOut): void {
  Tween.stop(control);
  Tween.on(control, { loop: true }).set({ y: from }).to({ y: to }, HALF, ease).to({ y: from }, HALF, ease);
}

export const stopBob = (control: DisplayObject): void => Tween.stop(control);
