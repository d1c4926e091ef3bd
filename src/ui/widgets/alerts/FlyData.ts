import { classes } from '#platform/core/classes';
import type { DisplayObject } from '#platform/engine/displayed';

export interface Place {
  x: number;
  y: number;
}

/** Object that flies over the screen. */
export class FlyData {
  target: DisplayObject | undefined = undefined;
  fromPt: Place | undefined = undefined;
  /** Target, in the control's coordinates if `toUI` is set. */
  toPt: Place | undefined = undefined;
  /** Control point of the curve. */
  ctrlPt: Place | undefined = undefined;
  /** Name of the target control, as used by guides. */
  toUI: string | undefined = undefined;
  /** 1 and 2 item, 3 coin. */
  mode = 0;
  duration = 1000;
  onStart: (() => unknown) | undefined = undefined;
  onFinish: (() => unknown) | undefined = undefined;

  get factor(): number {
    return 0;
  }
  /** Position on the curve, from 0 to 1. */
  set factor(at: number) {
    const { target, fromPt, ctrlPt, toPt } = this;
    if (!target || !fromPt || !ctrlPt || !toPt) return;
    const left = 1 - at;
    const along = (axis: keyof Place) =>
      left * left * fromPt[axis] + 2 * at * left * ctrlPt[axis] + at * at * toPt[axis];
    target.x = along('x');
    target.y = along('y');
  }

  clear(): void {
    this.target = this.onStart = this.onFinish = undefined;
  }
}

classes.register('FlyData', FlyData);
