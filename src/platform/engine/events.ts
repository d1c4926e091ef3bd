import type { DisplayObject } from './displayed';
import type { Point } from './geometry';

/** What a listener of a display object gets. */
export class DisplayEvent<D = unknown> {
  /** The object that is being visited on the event's way; `target` is where it happened. */
  currentTarget: DisplayObject;
  stopped = false;
  stoppedNow = false;
  refused = false;

  constructor(
    readonly type: string,
    readonly target: DisplayObject,
    readonly data: D = undefined as D,
  ) {
    this.currentTarget = target;
  }

  /** Parents do not hear it. */
  stop(): void {
    this.stopped = true;
  }

  /** Nor do further listeners of this object. */
  stopNow(): void {
    this.stopped = true;
    this.stoppedNow = true;
  }

  /** Keeps what was, where an event asks before something changes. */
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

  /** The place in the target's own coordinates. */
  get x(): number {
    return this.localTo(this.target).x;
  }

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
  /** Released outside the object that was pressed. */
  | 'touchOutside'
  /** After "touchEnd", on the object that was pressed. */
  | 'tap';

/** Event names and what comes with them. Controls add their own by declaration merging. */
export interface DisplayEvents extends Record<TouchType, TouchEvent> {
  /** Arrival on the stage, of the object itself or of what it hangs on. */
  added: DisplayEvent;
  removed: DisplayEvent;
  move: DisplayEvent;
  resize: DisplayEvent;
  /** Once per stage frame, while the object is on the stage. */
  frame: DisplayEvent;
}
