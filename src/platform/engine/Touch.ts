import type { Container } from 'pixi.js';
import { engineTime } from '../core/clock';
import { seenAt } from '../core/frame';
import { Listeners } from '../core/Listeners';
import {
  handleTap,
  harmlessControls,
  isAwaiting,
  isTapped,
  runFor,
  tapHandledAt,
} from '../core/remote/answers';
import { type DisplayObject, isDisplayed, isWithin } from './displayed';
import { TouchEvent, type TouchType } from './events';
import { objectAt } from './objectAt';
import type { Stage } from './Stage';

/**
 * Largest distance in pixels between the taps of a double or triple tap. A touch that moves farther isn't a tap but an
 * attempt to scroll. This is about the width of a finger.
 */
const FINGER_WIDTH = 80;
/**
 * Longest time in milliseconds between the touches of a double or triple tap. A change must be visible for the same time
 * before a touch counts.
 */
export const QUICK_MS = 580;
/**
 * Longest duration of a triple tap in milliseconds. If the player goes on tapping quickly, a change must be visible for
 * this time before a touch counts.
 */
const TRIPLE_MS = 1000;
/**
 * Time in milliseconds for which the buttons of a window with a decision ignore quick taps, if the window has opened while the
 * player was tapping at the same place.
 */
const UNNOTICED_MS = 2000;
/**
 * Shortest time in milliseconds in which a player reacts to a change. If a tap has closed a window, an earlier touch was still
 * meant for the window.
 */
export const REACTION_MS = 250;
/**
 * Longest time in milliseconds between the touches of a double tap on a list row, if the first tap has changed the row's
 * data. This time is short, because players quickly claim one reward after the other.
 */
const RECORD_MS = 300;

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

/** An object that can be a control or list row; see `noteChange`. */
type Changeable = DisplayObject & {
  /** Record of a row. It has a `rid` if it is about a player, and an `idx` if it is about an item in the bag. */
  readonly data?: { readonly rid?: number; readonly idx?: number };
  /** Position of a row in its list. */
  readonly itemIndex?: number;
  readonly selected?: boolean;
  readonly replacedAt?: number;
  readonly isReplacedByTap?: boolean;
  /** See `UIViewBase`. */
  readonly isDecision?: boolean;
};

interface Tap {
  readonly control: DisplayObject;
  /** Label of the control. If the label changes before the tap is handled, the tap is ignored. */
  readonly label: string;
  /**
   * Value of `data` in the list row or view that contains the control. If this value changes before the tap is handled,
   * the tap is ignored.
   */
  readonly record: unknown;
  /** Whether the check box was ticked, or the row was selected. */
  readonly wasSelected: boolean;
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
 * Players only act on what they have seen. `begin` therefore ignores a touch in these cases, and checks them in this order:
 *
 * 1. The page has just moved, or a window or panel has just opened or closed: `#isTooEarly`.
 * 2. The last tap has changed what is at its place: `#isOfLastTap`.
 * 3. The touch probably relies on an earlier one that was ignored: `#reliesOnMissed`.
 * 4. The touched control or its row has just changed: `#justChanged`.
 */
export class Touch {
  x = 0;
  y = 0;
  isDown = false;
  /** True while a tap is handled. */
  #isTapping = false;
  lastTap: Tap | undefined = undefined;
  /** Engine time of the last change after which touches are ignored for at least `#ignoredFor` milliseconds. */
  ignoredSince = Number.NEGATIVE_INFINITY;
  #ignoredFor = 0;
  /** Engine time at which a tap has last closed a window. */
  closedAt = Number.NEGATIVE_INFINITY;
  /** Engine time at which the window that a tap has last closed had opened. */
  #coveredSince = Number.NEGATIVE_INFINITY;
  /** Areas of the controls in the window that a tap has last closed. */
  #closedControls: readonly Area[] = [];
  /** Whether a tap outside would also have closed this window. */
  #hadAutoClose = false;
  /** Engine time at which everything has last moved; see `noteMoved`. */
  #movedAt = Number.NEGATIVE_INFINITY;
  /**
   * Engine time at which the last touch has begun, even if it was ignored. On a slow phone, the touch is handled much
   * later.
   */
  touchedAt = Number.NEGATIVE_INFINITY;
  /** Milliseconds between the beginnings of the last two touches. */
  #msSinceTouch = Number.POSITIVE_INFINITY;
  /** Engine time at which the current series of quick touches has begun. */
  #quickSince = Number.NEGATIVE_INFINITY;
  /**
   * True if the touch is at the place of the last tap. Slow players also tap twice, and could confirm a question that they
   * haven't read. Always false on a harmless control, and on an object as wide as the stage, such as a story or the ground.
   */
  #isAtLastTap = false;
  /** True if a tap has caused the last change after which touches are ignored. */
  #isExpected = false;
  /** Last ignored touch on which the player's next tap probably relies. */
  missed = { x: 0, y: 0, at: Number.NEGATIVE_INFINITY, isSure: false };
  #pressed: DisplayObject | undefined = undefined;
  #pressedAt = { x: 0, y: 0 };
  /** True if the touch has begun on a harmless control, for example on a row that the player wants to select. */
  #isChoice = false;
  /** Value of `data` in the pressed list row or view at the start of the touch. */
  #pressedRecord: unknown = undefined;
  /** Offset from the touched point to the nearest control. (0, 0) if the touched point is on a control. */
  #offset = { x: 0, y: 0 };

  constructor(private readonly stage: Stage) {
    // The player hasn't seen the changes that were made while the page was hidden.
    stage.addListener('activate', () => this.ignore());
    stage.addListener('resize', () => this.noteMoved());
  }

  /**
   * Called when the stage has been resized, or the page has moved because a keyboard has opened or closed. The next touches
   * are ignored for a moment, but the touch that has closed the keyboard still counts. `time` is the earliest engine time at
   * which this can have happened.
   */
  noteMoved(time = engineTime()): void {
    this.#movedAt = Math.max(this.#movedAt, time);
  }

  /**
   * Called when the screen has changed, for example because a window has opened. Ignores touches until the change has
   * been visible for `ms` milliseconds, and for longer if the player goes on tapping quickly. `isByTap` is false if the
   * player doesn't expect the change, for example a new proposal. Then `harmlessControls` such as × ignore touches, too.
   */
  ignore(ms = QUICK_MS, isByTap = isTapped()): void {
    const now = engineTime();
    const isRecent = now < this.ignoredSince + this.#ignoredFor;
    // The rest of an earlier pause still counts if it is longer.
    this.#ignoredFor = Math.max(ms, this.#ignoredFor + this.ignoredSince - now);
    this.ignoredSince = now;
    // An unexpected window may still be new.
    this.#isExpected = isByTap && (this.#isExpected || !isRecent);
  }

  /**
   * Called when a window closes. If a tap has closed it, touches count as soon as the player can have noticed this. But where
   * the window reacted to taps, they are ignored for longer. Many windows have two buttons that close them, for example × and
   * 取消, or also close by a tap outside. A second tap there must not hit what lies behind.
   */
  noteClosed(window: DisplayObject & { readonly autoClose?: boolean }): void {
    if (!this.#isTapping) {
      this.ignore();
      return;
    }
    // If the window has replaced another one, what lies behind was already covered.
    const isNext = window.arrivedAt < this.closedAt + QUICK_MS;
    this.#coveredSince = isNext ? Math.min(window.arrivedAt, this.#coveredSince) : window.arrivedAt;
    this.closedAt = engineTime();
    this.#closedControls = window.children.flatMap(controlAreas);
    this.#hadAutoClose = !!window.autoClose;
  }

  #isIgnored(time: number): boolean {
    return time < seenAt(this.ignoredSince) + Math.max(this.#ignoredFor, this.#pause());
  }

  /**
   * Returns whether the player has probably not noticed a window with a decision, because it has opened while the player was
   * tapping quickly at the same place.
   */
  #isUnnoticed(pressed: DisplayObject): boolean {
    const openedAt = seenAt(this.ignoredSince);
    const goesOn = this.#isAtLastTap && this.#quickSince < openedAt;
    const isRecent = this.touchedAt < openedAt + UNNOTICED_MS;
    return goesOn && isRecent && pathTo(pressed).some((at: Changeable) => at.isDecision);
  }

  /**
   * Returns whether a tap elsewhere has just opened a window, and the window was visible when the finger came down.
   */
  #hasOpenedWindow(): boolean {
    const { lastTap: tap } = this;
    const visibleFor = this.touchedAt - seenAt(this.ignoredSince);
    return this.#isExpected && visibleFor >= 0 && visibleFor < TRIPLE_MS && !!tap && !isNear(tap, this);
  }

  /** Returns whether a tap elsewhere has just selected a tab or list row, and no window has opened or closed since then. */
  #hasTurnedPage(): boolean {
    const { lastTap: tap } = this;
    const since = Math.max(this.closedAt, this.ignoredSince, this.touchedAt - TRIPLE_MS);
    return !!tap && tap.at > since && isHarmless(tap.control) && !isNear(tap, this);
  }

  /**
   * Starts a touch. If there is no control at the point, the nearest control within `reach` pixels is touched. `time` is
   * the engine time of the touch.
   */
  begin(x: number, y: number, reach = 0, time = engineTime()): void {
    this.#msSinceTouch = time - this.touchedAt;
    this.touchedAt = time;
    if (this.#msSinceTouch > QUICK_MS) this.#quickSince = time;
    this.#offset = this.#aim(x, y, reach);
    this.#moveTo(x, y);
    const pressed = this.find(this.x, this.y);
    const isSafe = isHarmless(pressed) || pressed.width >= this.stage.stageWidth;
    this.#isAtLastTap = !isSafe && !!this.lastTap && isNear(this.lastTap, this);
    // If a window has closed or has opened by itself, the touch was probably meant for something else.
    const touch = {
      x: this.x,
      y: this.y,
      at: time,
      isSure: (this.closedAt < this.ignoredSince && this.#hasOpenedWindow()) || this.#hasTurnedPage(),
    };
    if (this.#isTooEarly(pressed, { x, y }, reach)) {
      // The next tap relies on a choice, unless the touch has only repeated the last tap.
      const isChoice = isHarmless(pressed) && !(this.lastTap && isNear(this.lastTap, this));
      if (touch.isSure || isChoice) this.missed = touch;
      return;
    }
    if (this.#isOfLastTap(pressed)) return;
    this.isDown = true;
    const isInVain = this.#reliesOnMissed(pressed);
    const changed = isInVain ? pressed : this.#justChanged(pressed);
    this.#isChoice = !changed && isHarmless(pressed);
    if (changed) {
      if (!isInVain) this.missed = touch;
      // A list or map still gets the touch, so that the player can scroll. A control doesn't, because it would look pressed.
      this.#send('touchBegin', this.#isTappable(changed) ? (changed.parent as DisplayObject) : changed);
      return;
    }
    this.#pressed = pressed;
    this.#pressedAt = { x: this.x, y: this.y };
    this.#pressedRecord = recordOf(pressed);
    this.#send('touchBegin', pressed);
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

  /** Returns whether the page or its windows have changed so recently that the touch was meant for the previous screen. */
  #isTooEarly(pressed: DisplayObject, finger: Point, reach: number): boolean {
    const time = this.touchedAt;
    const hasMoved = time < seenAt(this.#movedAt) + this.#pause();
    const isBehindWindow = time < seenAt(this.closedAt) + this.#pauseBehind(pressed, finger, reach);
    const isBehind = isBehindWindow || (!isHarmless(pressed) && this.#wasPanel(finger, reach));
    // The player knows the window if the last tap has already counted in it.
    const isKnown = this.#hasOpenedWindow() || (this.lastTap?.at ?? 0) > seenAt(this.ignoredSince);
    const canReact = isHarmless(pressed) && isKnown;
    return hasMoved || isBehind || this.#isUnnoticed(pressed) || (this.#isIgnored(time) && !canReact);
  }

  /** Returns for how many milliseconds a control is ignored after a tap has closed a window in front of it. */
  #pauseBehind(control: DisplayObject, finger: Point, reach: number): number {
    if (isHarmless(control)) return 0;
    const wasControl = this.#hadAutoClose || this.#closedControls.some(area => isHit(finger, area, reach));
    return wasControl ? this.#pause() : REACTION_MS;
  }

  /** Returns whether the last tap has just hidden its control, or a panel that contains the control, at this place. */
  #wasPanel(finger: Point, reach: number): boolean {
    if (!this.lastTap || this.touchedAt >= seenAt(tapHandledAt()) + this.#pause()) return false;
    const panel = pathTo(this.lastTap.control).findLast(at => !at.visible);
    return !!panel?.stage && isHit(finger, areaOf(panel), reach);
  }

  /** Returns whether the player probably relies on an earlier touch on another control, which was ignored. */
  #reliesOnMissed(pressed: DisplayObject): boolean {
    const isRecent = this.touchedAt < this.missed.at + TRIPLE_MS;
    return isRecent && !isHarmless(pressed) && !isNear(this.missed, this);
  }

  /**
   * Returns whether a repeated tap belongs to the last tap, although that tap has changed what is at its place: another
   * control or label, or a list row with other data. The repeated tap is then ignored.
   */
  #isOfLastTap(pressed: DisplayObject): boolean {
    const tap = this.lastTap;
    if (!tap || !isNear(tap, this)) return false;
    const isSame = isWithin(this.find(tap.x, tap.y), tap.control) && labelOf(tap.control) === tap.label;
    if (!isSame) return this.touchedAt < seenAt(tapHandledAt()) + this.#pause();
    // The player can quickly lock one item after the other.
    if (!isWithin(pressed, controlOf(tap.control))) return false;
    // A player who goes on tapping doesn't have to stop before the next record reacts.
    const isRepeated = this.#msSinceTouch <= RECORD_MS && this.touchedAt - tap.at <= 2 * RECORD_MS;
    // The second tap of a double tap on a check box would undo the first one.
    const hasSwitched = isSelected(tap.control) !== tap.wasSelected;
    return isRepeated && (hasSwitched || recordOf(tap.control) !== tap.record);
  }

  /**
   * Returns the touched control, or the row or group that contains it, if it has appeared or changed so recently that
   * the player has probably aimed at what was there before.
   */
  #justChanged(control: DisplayObject): DisplayObject | undefined {
    const canReact = isHarmless(control);
    const path: Changeable[] = pathTo(control);
    // Parts of a control or row, such as the mark of a selected row, aren't new content.
    return path.slice(path.findIndex(isControl)).find(at => {
      // A harmless control only ignores touches if its row has changed by itself.
      if (canReact && (at.itemIndex === undefined || at.isReplacedByTap)) return false;
      const pause = this.#pauseAfterChange(at);
      return pause > 0 && this.touchedAt < seenAt(this.#visibleSince(at)) + pause;
    });
  }

  /** Returns the time of the last change of a control or row. If a window has covered it, returns when the window has closed. */
  #visibleSince({ replacedAt = Number.NEGATIVE_INFINITY, isReplacedByTap }: Changeable): number {
    // A change that was covered almost at once hasn't been read either.
    const wasCovered = this.#coveredSince < replacedAt + QUICK_MS && replacedAt < this.closedAt;
    return wasCovered && !isReplacedByTap ? this.closedAt : replacedAt;
  }

  /** Returns for how many milliseconds a control or row ignores touches after its last change. */
  #pauseAfterChange(changed: Changeable): number {
    const tap = this.lastTap;
    // Lets a leader refuse one applicant after the other at the same place.
    if (changed.data?.rid && this.#msSinceTouch > QUICK_MS) return QUICK_MS;
    // Quick taps must not expel or accept a player who has just taken the place of another one.
    if (!tap || !changed.isReplacedByTap || changed.data?.rid) return this.#pause();
    // Lets the player quickly feed a pet, or claim the rewards in a row.
    if (isWithin(tap.control, changed)) return labelOf(tap.control) === tap.label ? 0 : this.#pause();
    // Lets the player quickly go on to a row that the last tap has moved, unless it could dismantle another item there.
    return isNear(tap, this) || changed.data?.idx ? this.#pause() : QUICK_MS;
  }

  /** Returns for how many milliseconds a change must be visible before the current touch counts. */
  #pause(): number {
    const { missed } = this;
    const ms = this.touchedAt - missed.at;
    // A player who taps the same button of a new window or page twice doesn't have to wait for longer.
    const isRepeated = missed.isSure && RECORD_MS < ms && ms <= QUICK_MS && isNear(missed, this);
    return !isRepeated && (this.#msSinceTouch <= QUICK_MS || this.#isAtLastTap) ? TRIPLE_MS : QUICK_MS;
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
    const hasMoved = !isNear(this.#pressedAt, this);
    if (pressed?.stage && !hasMoved && this.#isReleased(pressed, released)) {
      this.#tap(pressed);
      return;
    }
    // The player has selected or protected nothing, because the finger has slipped, or because the tap has only stopped a list.
    if (this.#isChoice && !hasMoved) this.missed = { ...this.#pressedAt, at: this.touchedAt, isSure: true };
    if (pressed?.stage) this.#send('touchOutside', pressed);
  }

  /** Returns whether the finger was lifted from the pressed control, and the control hasn't changed in the meantime. */
  #isReleased(pressed: DisplayObject, released: DisplayObject): boolean {
    // The finger may slip from the text of a row to its background.
    const isSame = recordOf(pressed) === this.#pressedRecord && !this.#justChanged(pressed);
    return isSame && isWithin(released, controlOf(pressed));
  }

  #tap(control: DisplayObject): void {
    const { x, y } = this.#pressedAt;
    const at = this.touchedAt;
    const [label, record, wasSelected] = [labelOf(control), recordOf(control), isSelected(control)];
    const tap = { control, label, record, wasSelected, x, y, at };
    this.lastTap = tap;
    // An earlier tap can have hit another part of the same row.
    const awaiting = pathTo(control).find(each => isAwaiting(each, at)) ?? control;
    const handle = () => {
      if (!this.#isValid(tap)) return;
      this.#isTapping = true;
      this.#send('tap', control, x, y);
      this.#isTapping = false;
    };
    handleTap(awaiting, handle, at);
    if (isNear(this.missed, tap)) this.missed.at = Number.NEGATIVE_INFINITY;
  }

  /**
   * Returns whether a tap is still valid after it has waited for the server's answer to an earlier tap. It isn't valid
   * if the control has changed or is covered.
   */
  #isValid({ control, label, record, x, y, at }: Tap): boolean {
    // `find` updates the layout first, which can give the row another record.
    const target = this.find(x, y);
    const isSame = labelOf(control) === label && recordOf(control) === record;
    const hasWindowOpened = at < this.ignoredSince && this.#isIgnored(engineTime());
    return isSame && !hasWindowOpened && isWithin(target, control);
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

/** The upper left and the lower right corner of a control. */
type Area = readonly [Point, Point];

/** Returns whether a finger that reaches `reach` pixels hits an area. */
const isHit = ({ x, y }: Point, [from, to]: Area, reach: number): boolean =>
  from.x - reach <= x && x <= to.x + reach && from.y - reach <= y && y <= to.y + reach;

/**
 * Returns the areas of the visible controls in an object. Omits the dark background of windows, which closes some of them.
 * Also omits lists, but not the buttons in their rows, because some lists cover half of the screen.
 */
function controlAreas(object: Container): Area[] {
  if (!object.visible) return [];
  const inner = object.children.flatMap(controlAreas);
  if (!isDisplayed(object) || !object.hasListener('tap') || 'collection' in object) return inner;
  const { width, stage } = object;
  return !stage || width >= stage.stageWidth ? inner : [areaOf(object), ...inner];
}

const areaOf = (object: Container): Area => [
  object.toGlobal({ x: 0, y: 0 }),
  object.toGlobal({ x: object.width, y: object.height }),
];

const isNear = (a: Point, b: Point): boolean => Math.hypot(a.x - b.x, a.y - b.y) <= FINGER_WIDTH;

/**
 * Returns whether the innermost control at the touched point is harmless; see `harmlessControls`. Unticking a box is harmless,
 * too, because it stops something, such as automatic dismantling.
 */
function isHarmless(target: DisplayObject): boolean {
  const control: Changeable | undefined = pathTo(target).find(at => at.hasListener('tap'));
  const isTicked = control?.selected === true && control.itemIndex === undefined;
  return !!control && (isTicked || harmlessControls.has(control));
}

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
 * Returns the control that waits for the server if a listener of `path[index]` sends a request: the object with the
 * listener. A list listens for its rows, and the stage for everything, so their requests belong to the touched row or
 * object.
 */
function controlIn(path: readonly DisplayObject[], index: number): DisplayObject {
  if (index === path.length - 1) return path[0];
  const isOfRow = 'collection' in path[index] && !harmlessControls.has(path[index]);
  return isOfRow ? path[Math.max(0, index - 1)] : path[index];
}

/**
 * Returns a control's label without a countdown, as in 挑战(2). Other numbers can be a price. Converts the label to a string,
 * because in some list rows `label` is a part of the skin.
 */
const labelOf = (control: DisplayObject): string => String(control.label).replace(/\(\d+\)/, '');

/** Returns whether a check box is ticked, or a row is selected that another tap would deselect. */
function isSelected(control: DisplayObject): boolean {
  const path: Changeable[] = pathTo(control);
  const isSwitch = ({ itemIndex, parent }: Changeable) =>
    itemIndex === undefined || !!(parent as { multiSelect?: boolean } | null)?.multiSelect;
  // In some pages, `selected` is the selected record.
  return path.some(at => at.selected === true && isSwitch(at));
}

/** Returns the value of `data` in the list row or view that contains a control. */
function recordOf(control: DisplayObject): unknown {
  for (let at: Container | null = control; at; at = at.parent) {
    const { data } = at as { data?: unknown };
    if (data && typeof data === 'object') return data;
  }
  return undefined;
}
