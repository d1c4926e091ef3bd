import { classes } from '#platform/core/classes';
import type { DisplayObject } from '#platform/engine/displayed';

export interface Place {
  x: number;
  y: number;
}

/** Kinds of flying objects. The icon of an item flies along a high or a low curve. */
export const Flight = { PLAIN: 0, HIGH_ITEM: 1, LOW_ITEM: 2, COIN: 3 } as const;

/** Flight of an object to another place on the screen. */
export class FlyData {
  target: DisplayObject | undefined;
  fromPt: Place | undefined;
  /** End position. If `toUI` contains the name of a control, the position is relative to this control. */
  toPt: Place | undefined;
  /** Control point of the Bézier curve between start and end. */
  ctrlPt: Place | undefined;
  /** Name of the control to which the object flies. */
  toUI: string | undefined;
  /** Kind of object, as in `Flight`. */
  mode: number = Flight.PLAIN;
  duration = 1000;
  onStart: (() => unknown) | undefined;
  onFinish: (() => unknown) | undefined;

  get factor(): number {
    return 0;
  }
  /** Moves the object to a position on the curve. 0 is the start, 1 the end. */
  set factor(at: number) {
    const { target, fromPt, ctrlPt, toPt } = this;
    if (!target || !fromPt || !ctrlPt || !toPt) return;
    const left = 1 - at;
    const along = (axis: keyof Place) =>
      left * left * fromPt[axis] + 2 * at * left * ctrlPt[axis] + at * at * toPt[axis];
    target.x = along('x');
    target.y = along('y');
  }

  /** Unused in this project, but kept for extensions. */
  clear(): void {
    this.target = this.onStart = this.onFinish = undefined;
  }
}

classes.register('FlyData', FlyData);
