import type { DisplayObject } from './displayed';
import type { Point } from './geometry';

/** Event passed to the listeners of display objects. */
export class DisplayEvent<D = unknown> {
  /** The object whose listeners are being called. `target` is the object on which the event was raised. */
  currentTarget: DisplayObject;
  /** True after `stop` or `stopNow`. */
  stopped = false;
  /** True after `stopNow`. */
  stoppedNow = false;
  /** True after `refuse`. */
  refused = false;

  constructor(
    readonly type: string,
    readonly target: DisplayObject,
    readonly data: D = undefined as D,
  ) {
    this.currentTarget = target;
  }

  /** Stops the event, so that parents don't receive it. */
  stop(): void {
    this.stopped = true;
  }

  /** Works like `stop`, and also skips the remaining listeners of the current object. */
  stopNow(): void {
    this.stopped = true;
    this.stoppedNow = true;
  }

  /** Cancels a change that the event announces. */
  refuse(): void {
    this.refused = true;
  }
}

export class TouchEvent extends DisplayEvent<undefined> {
  constructor(
    type: TouchType,
    target: DisplayObject,
    readonly stageX: number,
    readonly stageY: number,
  ) {
    super(type, target);
  }

  /** Horizontal position of the touch in the coordinates of `target`. */
  get x(): number {
    return this.localTo(this.target).x;
  }

  /** Vertical position of the touch in the coordinates of `target`. */
  get y(): number {
    return this.localTo(this.target).y;
  }

  localTo(object: DisplayObject): Point {
    return object.toLocal({ x: this.stageX, y: this.stageY });
  }
}

export type TouchType =
  | 'touchBegin'
  | 'touchMove'
  | 'touchEnd'
  | 'touchCancel'
  /** Raised on the pressed object when the finger was released outside of it. */
  | 'touchOutside'
  /** Raised on the pressed object after "touchEnd", if the finger was released on this object. */
  | 'tap';

/** Types of the events by name. Components add their own by declaration merging. */
export interface DisplayEvents extends Record<TouchType, TouchEvent> {
  /** The object, or an ancestor, was added to the stage. */
  added: DisplayEvent;
  /** The object, or an ancestor, was removed from the stage. */
  removed: DisplayEvent;
  /** The position has changed. */
  move: DisplayEvent;
  resize: DisplayEvent;
  /** Raised in each frame while the object is on the stage. */
  frame: DisplayEvent;
}
