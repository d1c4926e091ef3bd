import type { Container } from 'pixi.js';
import { engineTime } from '../core/clock';
import { seenAt } from '../core/frame';
import { Listeners } from '../core/Listeners';
import { handleTap, isAwaiting, runFor, type Tappable } from '../core/remote/answers';
import { type DisplayObject, isDisplayed, isWithin } from './displayed';
import { TouchEvent, type TouchType } from './events';
import { objectAt } from './objectAt';
import type { Stage } from './Stage';

/** Shortest time in milliseconds in which players react to a change. Earlier touches were meant for what was there before. */
const REACTION_MS = 150;
/** Longest time in milliseconds between the two taps of a double tap. */
export const DOUBLE_TAP_MS = 350;
/**
 * Largest distance in pixels between two taps at the same place. A touch that moves farther isn't a tap but an attempt to
 * scroll. This is about the width of a finger.
 */
const FINGER_WIDTH = 80;

/**
 * Directions in which to search for a control if there is none at the touched point. Left comes before right, where buttons
 * confirm something. Diagonals come last.
 */
const AROUND = [
  [0, -1],
  [0, 1],
  [-1, 0],
  [1, 0],
  [0.7, 0.7],
  [0.7, -0.7],
  [-0.7, 0.7],
  [-0.7, -0.7],
];

interface Tap {
  readonly control: DisplayObject;
  readonly x: number;
  readonly y: number;
  /** Engine time at which the touch has begun. */
  readonly at: number;
}

/**
 * Sends the events of one finger to the object under it. Replaces the event system of PixiJS, which doesn't support
 * `touchEnabled`, `touchChildren` and controls that receive touches on their whole rectangle. PixiJS would also call
 * listeners that were added during the event.
 *
 * Players only act on what they have seen. So touches are ignored for a moment after windows have opened or closed
 * (`ignore`), on controls that have appeared or changed (`noteChange`), and if a double tap would hit something new.
 */
export class Touch {
  x = 0;
  y = 0;
  isDown = false;
  lastTap: Tap | undefined = undefined;
  /** Engine time at which the last touch has begun. On a slow phone, the touch is handled much later. */
  touchedAt = Number.NEGATIVE_INFINITY;
  /** Engine time at which a window has last opened or closed. Touches are then ignored for `#ignoredFor` milliseconds. */
  ignoredSince = Number.NEGATIVE_INFINITY;
  #ignoredFor = 0;
  #pressed: DisplayObject | undefined = undefined;
  #pressedAt = { x: 0, y: 0 };
  /** Offset from the touched point to the nearest control. (0, 0) if the touched point is on a control. */
  #offset = { x: 0, y: 0 };

  constructor(private readonly stage: Stage) {
    // The player hasn't seen the changes that were made while the page was hidden.
    for (const type of ['activate', 'resize'] as const) stage.addListener(type, () => this.ignore());
  }

  /** Called when a window has opened or closed. Ignores touches until this has been visible for `ms` milliseconds. */
  ignore(ms = REACTION_MS): void {
    const now = engineTime();
    // The rest of an earlier pause still counts if it is longer.
    this.#ignoredFor = Math.max(ms, this.ignoredSince + this.#ignoredFor - now);
    this.ignoredSince = now;
  }

  /**
   * Starts a touch. If there is no control at the point, the nearest control within `reach` pixels is touched. `time` is
   * the engine time of the touch.
   */
  begin(x: number, y: number, reach = 0, time = engineTime()): void {
    this.touchedAt = time;
    this.#offset = this.#aim(x, y, reach);
    this.#moveTo(x, y);
    if (time < seenAt(this.ignoredSince) + this.#ignoredFor || this.#isSecondTap()) return;
    this.isDown = true;
    const pressed = this.find(this.x, this.y);
    const changed = this.#justChanged(pressed);
    this.#pressed = changed ? undefined : pressed;
    this.#pressedAt = { x: this.x, y: this.y };
    // The player can still scroll a list whose rows have changed.
    this.#send('touchBegin', (changed?.parent as DisplayObject | undefined) ?? pressed);
  }

  /** Returns whether this is the second touch of a double tap, and the first one has changed what lies here. */
  #isSecondTap(): boolean {
    const tap = this.lastTap;
    if (!tap || !isNear(tap, this) || this.touchedAt - tap.at >= DOUBLE_TAP_MS) return false;
    const target = this.find(tap.x, tap.y);
    return !isWithin(target, tap.control) || !!changedSince(tap.at, target);
  }

  /** Returns the offset of the nearest control within `reach` pixels, or (0, 0). */
  #aim(x: number, y: number, reach: number): Point {
    const hasControl = (offset: Point) => this.#isTappable(this.find(x + offset.x, y + offset.y));
    const exact = { x: 0, y: 0 };
    if (!reach || hasControl(exact)) return exact;
    const offsets = [reach / 4, reach / 2, reach].flatMap(far =>
      AROUND.map(([across, down]) => ({ x: across * far, y: down * far })),
    );
    return offsets.find(hasControl) ?? exact;
  }

  /** Returns whether the target or one of its ancestors listens to taps. */
  #isTappable(target: DisplayObject): boolean {
    for (let at: Container | null = target; at && at !== this.stage; at = at.parent)
      if (isDisplayed(at) && at.hasListener('tap')) return true;
    return false;
  }

  #justChanged(control: DisplayObject): DisplayObject | undefined {
    return changedSince(this.touchedAt - REACTION_MS, control);
  }

  move(x: number, y: number): void {
    const { x: formerX, y: formerY } = this;
    if (!this.isDown) return;
    this.#moveTo(x, y);
    if (this.x !== formerX || this.y !== formerY) this.#send('touchMove', this.find(this.x, this.y));
  }

  end(x: number, y: number): void {
    if (!this.isDown) return;
    this.#moveTo(x, y);
    this.isDown = false;
    const released = this.find(this.x, this.y);
    this.#send('touchEnd', released);
    const pressed = this.#pressed;
    this.#pressed = undefined;
    if (!pressed?.stage) return;
    if (isNear(this.#pressedAt, this) && this.#isReleased(pressed, released)) this.#tap(pressed);
    else this.#send('touchOutside', pressed);
  }

  /** Returns whether the finger was lifted from the pressed control, and the control hasn't changed in the meantime. */
  #isReleased(pressed: DisplayObject, released: DisplayObject): boolean {
    // The finger may slip from the text of a row to its background.
    return !this.#justChanged(pressed) && isWithin(released, controlOf(pressed));
  }

  #tap(control: DisplayObject): void {
    const tap = { control, ...this.#pressedAt, at: this.touchedAt };
    this.lastTap = tap;
    const awaiting = pathTo(control).find(isAwaiting) ?? control;
    handleTap(awaiting, () => this.#isValid(tap) && this.#send('tap', control, tap.x, tap.y));
  }

  /**
   * Returns whether a tap is still valid after it has waited for the server's answer to an earlier tap. It isn't valid
   * if the control has changed or is covered.
   */
  #isValid({ control, x, y, at }: Tap): boolean {
    // `find` updates the layout first, which can give the row another record.
    return isWithin(this.find(x, y), control) && !changedSince(at, control);
  }

  /** Ends the touch because the system has taken it over. */
  cancel(): void {
    const isDragged = this.isDown && !this.#pressed;
    this.isDown = false;
    // A scroller that has taken over the touch needs "touchEnd" to finish the drag.
    if (isDragged) this.#send('touchEnd', this.find(this.x, this.y));
    else this.takeOver();
  }

  /** Ends the press without a tap, because a scroller has started to drag. */
  takeOver(): void {
    const pressed = this.#pressed;
    this.#pressed = undefined;
    if (pressed) this.#send('touchCancel', pressed);
  }

  /**
   * Called when a mouse wheel turns. Scrolls the innermost scroller under the pointer. If its content can't move
   * further, scrolls the next outer one.
   */
  scroll(x: number, y: number, distance: number): void {
    for (let at: Container | null = this.find(x, y); at; at = at.parent) {
      if ((at as { scrollBy?(distance: number): boolean }).scrollBy?.(distance)) return;
    }
  }

  /** Returns the object that would receive a touch at this position. */
  find(x: number, y: number): DisplayObject {
    return objectAt(this.stage, x, y) ?? this.stage;
  }

  #moveTo(x: number, y: number): void {
    this.x = x + this.#offset.x;
    this.y = y + this.#offset.y;
  }

  /** Sends an event from the stage down to the target, then up again. */
  #send(type: TouchType, target: DisplayObject, x = this.x, y = this.y): void {
    const event = new TouchEvent(type, target, x, y);
    const path = pathTo(target);
    const begun = Listeners.beginEvent();
    for (let i = path.length - 1; i >= 0 && !event.stopped; i--) path[i].deliver(event, true, begun);
    for (let i = 0; i < path.length && !event.stopped; i++) {
      const deliver = () => path[i].deliver(event, false, begun);
      if (type === 'tap') runFor(controlIn(path, i), deliver);
      else deliver();
    }
  }
}

type Point = { readonly x: number; readonly y: number };

const isNear = (a: Point, b: Point): boolean => Math.hypot(a.x - b.x, a.y - b.y) <= FINGER_WIDTH;

/** An object that can be a control or list row. */
type Changeable = DisplayObject & {
  /** Position of a row in its list. */
  readonly itemIndex?: number;
  /** See `noteChange`. */
  readonly replacedAt?: number;
};

/** Returns whether an object is a list row or listens to taps. */
const isControl = (object: Changeable): boolean =>
  object.itemIndex !== undefined || object.hasListener('tap');

/** Returns the innermost control or list row that contains an object, or the object itself if there is none. */
const controlOf = (object: DisplayObject): DisplayObject => pathTo(object).find(isControl) ?? object;

/** Returns an object and its ancestors, up to the stage. */
function pathTo(target: DisplayObject): DisplayObject[] {
  const path: DisplayObject[] = [];
  for (let at: Container | null = target; at; at = at.parent) if (isDisplayed(at)) path.push(at);
  return path;
}

/**
 * Returns the touched control, or the row or group that contains it, if the player has only seen it change after this engine
 * time.
 */
function changedSince(time: number, touched: DisplayObject): DisplayObject | undefined {
  const path = pathTo(touched);
  const isNew = ({ replacedAt }: Changeable) => !!replacedAt && seenAt(replacedAt) > time;
  // Parts of a control or row, such as the mark of a selected row, aren't new content.
  return path.slice(path.findIndex(isControl)).find(isNew);
}

/**
 * Returns the control that waits for the server if a listener of `path[index]` sends a request: the object with the
 * listener. A list listens for its rows, and the stage for everything, so their requests belong to the touched row or
 * object.
 */
function controlIn(path: readonly DisplayObject[], index: number): DisplayObject {
  if (index === path.length - 1) return path[0];
  const isOfRow = 'collection' in path[index] && !(path[index] as Tappable).neverWaits;
  return isOfRow ? path[Math.max(0, index - 1)] : path[index];
}
