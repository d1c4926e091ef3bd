import { classes } from '#platform/core/classes';
import type { DisplayObject } from '#platform/engine/displayed';

export interface Place {
  x: number;
  y: number;
}

/** Something on its way over the screen. */
export class FlyData {
  target: DisplayObject | undefined = undefined;
  fromPt: Place | undefined = undefined;
  /** In the control's coordinates when `toUI` names one. */
  toPt: Place | undefined = undefined;
  /** Bends the way. */
  ctrlPt: Place | undefined = undefined;
  /** The control to which it flies, by the name that guides use. */
  toUI: string | undefined = undefined;
  /** 1 and 2 an item, 3 a coin. */
  mode = 0;
  duration = 1000;
  onStart: (() => unknown) | undefined = undefined;
  onFinish: (() => unknown) | undefined = undefined;

  get factor(): number {
    return 0;
  }
  /** From 0 to 1 along the bent way. */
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
