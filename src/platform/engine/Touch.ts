import type { Container } from 'pixi.js';
import { engineTime } from '../core/clock';
import { Listeners } from '../core/Listeners';
import { forgetWaiting, present, takeTurn } from '../core/remote/turns';
import { type DisplayObject, isDisplayed, isWithin } from './displayed';
import { TouchEvent, type TouchType } from './events';
import type { Stage } from './Stage';

/** Something was hit that takes no touches itself: the nearest ancestor that does gets them. */
const TAKEN = Symbol('taken');
/** In the place of a row. */
const UNSEEN = Symbol('unseen');

/** One stands for all windows: what is asked in one may change the price in another. */
const TOGETHER = {};

/** Milliseconds between the two taps of a double one, at most, and how far they lie apart. */
const DOUBLE_TAP = { ms: 250, distance: 20 };

/** The same for a dialog that comes while one taps on and on. */
const FRESH = { ms: 700, distance: 60 };
/** Whoever does has tapped no longer ago. */
const PACE = 1200;

/** Whoever goes so far while touches are kept away wants to scroll. */
const SWIPE = 20;

/** Where a control may lie that the middle of a finger has missed: beside it first. */
const AROUND = [
  [0, 1],
  [0, -1],
  [1, 0],
  [-1, 0],
  [0.7, 0.7],
  [0.7, -0.7],
  [-0.7, 0.7],
  [-0.7, -0.7],
];

/** Milliseconds in which the server has answered a tap. */
const ANSWERS = 3000;

/**
 * One finger on the stage. PixiJS brings an event system of its own; its search knows neither controls that
 * count as whole rectangles nor our two touch flags, and its listeners hear events that began before them.
 */
export class Touch {
  x = 0;
  y = 0;
  isDown = false;
  /** When a finger last came down, or the wheel turned. */
  beganAt = Number.NEGATIVE_INFINITY;
  /** When a dialog last came. */
  coveredAt = Number.NEGATIVE_INFINITY;
  /** What was tapped last, and when. */
  tapped: { readonly control: DisplayObject; readonly at: number } | undefined = undefined;
  /** The last tap that the stage has kept from what it holds. */
  kept:
    | { readonly pressed: DisplayObject; readonly row: unknown; readonly x: number; readonly y: number }
    | undefined = undefined;
  /** Whose row was there when the finger came, though touches were kept from it. */
  #rowBelow: unknown = undefined;
  #pressed: DisplayObject | undefined = undefined;
  #pressedAt = { x: 0, y: 0 };
  /** Whose row it was when the finger came. */
  #pressedRow: unknown = undefined;
  /** How far the control lies from the middle of the finger that is meant for it. */
  #offset = { x: 0, y: 0 };
  #last = {
    target: undefined as DisplayObject | undefined,
    parent: undefined as Container | null | undefined,
    row: undefined as unknown,
    isGrey: false,
    ...{ x: 0, y: 0, time: Number.NEGATIVE_INFINITY },
  };

  constructor(private readonly stage: Stage) {}

  /** What happens now is most likely the player's own deed. */
  get isRecent(): boolean {
    return engineTime() - this.beganAt < ANSWERS;
  }

  /** A finger that hits nothing gets what lies within its `reach`. */
  begin(x: number, y: number, reach = 0): void {
    this.#offset = this.#aim(x, y, reach);
    this.#moveTo(x, y);
    this.isDown = true;
    this.beganAt = engineTime();
    this.#pressedAt = { x: this.x, y: this.y };
    const pressed = this.find(this.x, this.y);
    this.#rowBelow = rowOf(this.stage.touchChildren ? pressed : this.#findBelow());
    if (this.#isSecondTap(pressed)) return;
    this.#pressed = pressed;
    // Nobody has seen yet who stands there now: the finger may scroll, but taps nothing.
    this.#pressedRow = this.beganAt - replacedAt(pressed) < FRESH.ms ? UNSEEN : rowOf(pressed);
    this.#send('touchBegin', pressed);
  }

  #aim(x: number, y: number, reach: number): { x: number; y: number } {
    const offsets = [reach / 4, reach / 2, reach].flatMap(far =>
      AROUND.map(([across, down]) => ({ x: across * far, y: down * far })),
    );
    const isHit = (offset: { x: number; y: number }) => this.#answers(this.find(x + offset.x, y + offset.y));
    const exact = { x: 0, y: 0 };
    return reach && !isHit(exact) ? (offsets.find(isHit) ?? exact) : exact;
  }

  /** Whether a tap on it does something. */
  #answers(target: DisplayObject): boolean {
    for (let at: Container | null = target; at && at !== this.stage; at = at.parent)
      if (isDisplayed(at) && at.hasListener('tap')) return true;
    return false;
  }

  /**
   * The second half of a double tap isn't meant for what the first one has brought to light, nor for what came since,
   * be it the next row that has moved up; nor does it ask why there is no more.
   */
  #isSecondTap(pressed: DisplayObject): boolean {
    const { target, parent, row, isGrey, x, y, time } = this.#last;
    const isCovered = this.coveredAt >= time && engineTime() - time < PACE;
    // Another button stands in the place of his.
    const isGone = !!parent && !(target?.parent === parent && target.visible);
    const isReplaced = isGone && parent === pressed.parent && !!labelOf(pressed);
    const { ms, distance } = isCovered || isReplaced ? FRESH : DOUBLE_TAP;
    const since = engineTime() - (isCovered ? this.coveredAt : time);
    const isSame = target === pressed && row === rowOf(pressed) && (isGrey || !isGreyed(pressed));
    if (!target || isSame || since > ms) return false;
    return Math.hypot(x - this.x, y - this.y) < distance;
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
    const way = Math.hypot(this.x - this.#pressedAt.x, this.y - this.#pressedAt.y);
    if (!this.stage.touchChildren && way < SWIPE)
      this.kept = { pressed, row: this.#rowBelow, x: this.x, y: this.y };
    const isTap = isWithin(released, pressed) && rowOf(pressed) === this.#pressedRow;
    const isEcho = this.#last.target === pressed && engineTime() - this.#last.time < DOUBLE_TAP.ms;
    if (isTap) this.#keep(pressed);
    if (isTap) this.#tap(pressed, this.x, this.y, isEcho);
    else this.#send('touchOutside', pressed);
  }

  #keep(target: DisplayObject, x = this.x, y = this.y): void {
    const { parent } = target;
    this.#last = { target, parent, row: rowOf(target), isGrey: isGreyed(target), x, y, time: engineTime() };
  }

  /** While an answer to what a tap has sent is on its way, the next one waits for what the control then stands for. */
  #tap(pressed: DisplayObject, x = this.x, y = this.y, isEcho = false): void {
    const [label, record, isGrey] = [labelOf(pressed), recordOf(pressed), isGreyed(pressed)];
    const isThere = () =>
      !!pressed.stage &&
      labelOf(pressed) === label &&
      recordOf(pressed) === record &&
      (isGrey || !isGreyed(pressed)) &&
      isWithin(this.find(x, y), pressed);
    takeTurn({
      whose: turnOf(pressed),
      control: pressed,
      isEcho,
      run: () => {
        const target = present.isLate && !isThere() ? this.#movedRow(pressed, record, x, y) : pressed;
        if (!target) return;
        this.tapped = { control: target, at: engineTime() };
        this.#send('tap', target, x, y);
      },
      isThere,
      again: () => this.#tap(pressed, x, y),
    });
  }

  /** Who has chosen a record means it, wherever in its list it stands by now. */
  #movedRow(pressed: DisplayObject, record: unknown, x: number, y: number): DisplayObject | undefined {
    const list = listOfChoice(pressed);
    if (!list) return undefined;
    const isOpen = record !== undefined && isWithin(this.find(x, y), list);
    const row = isOpen
      ? list.children.filter(isDisplayed).find(each => each.visible && recordOf(each) === record)
      : undefined;
    // What he wanted to do with it is done with no other.
    if (!row) forgetWaiting(turnOf(pressed));
    return row;
  }

  /**
   * The stage gives touches to what it holds again. Those that it has kept reach what was there before, and not what
   * has come under the finger since then.
   */
  resume(since: number): void {
    const { kept } = this;
    this.kept = undefined;
    if (!kept && !(this.isDown && this.#pressed === this.stage)) return;
    const { x, y } = kept ?? this;
    const target = this.find(x, y);
    const row = kept ? kept.row : this.#rowBelow;
    if (target === this.stage || target.arrivedAt >= since || rowOf(target) !== row) return;
    if (!kept) {
      this.#pressed = target;
      this.#pressedRow = rowOf(target);
      this.#send('touchBegin', target);
    } else if (isWithin(target, kept.pressed)) {
      this.#keep(target, x, y);
      this.#tap(target, x, y);
    }
  }

  /** The system took the finger away. */
  cancel(): void {
    const isDragged = this.isDown && !this.#pressed;
    this.isDown = false;
    // For a scroller that has taken the press over, the drag ends here.
    if (isDragged) this.#send('touchEnd', this.find(this.x, this.y));
    else this.takeOver();
  }

  /** Ends the press without a tap, for a drag that a scroller follows from now on. */
  takeOver(): void {
    const pressed = this.#pressed;
    this.#pressed = undefined;
    if (pressed) this.#send('touchCancel', pressed);
  }

  /** The wheel of a mouse scrolls the innermost thing under it that still has a way to go. */
  scroll(x: number, y: number, distance: number): void {
    this.beganAt = engineTime();
    for (let at: Container | null = this.find(x, y); at; at = at.parent) {
      if ((at as { scrollBy?(distance: number): boolean }).scrollBy?.(distance)) return;
    }
  }

  /** What a touch at this place would reach. */
  find(x: number, y: number): DisplayObject {
    const found = search(this.stage, x, y);
    return found && found !== TAKEN ? found : this.stage;
  }

  /** The same, as if the stage kept no touches away. */
  #findBelow(): DisplayObject {
    const { stage } = this;
    const { touchChildren } = stage;
    stage.touchChildren = true;
    const found = this.find(this.x, this.y);
    stage.touchChildren = touchChildren;
    return found;
  }

  #moveTo(x: number, y: number): void {
    this.x = x + this.#offset.x;
    this.y = y + this.#offset.y;
  }

  /** From the stage down to the target, then up again. */
  #send(type: TouchType, target: DisplayObject, x = this.x, y = this.y): void {
    const event = new TouchEvent(type, target, x, y);
    const path: DisplayObject[] = [];
    for (let at: Container | null = target; at; at = at.parent) if (isDisplayed(at)) path.push(at);
    const begun = Listeners.beginEvent();
    for (let i = path.length - 1; i >= 0 && !event.stopped; i--) path[i].deliver(event, true, begun);
    for (let i = 0; i < path.length && !event.stopped; i++) path[i].deliver(event, false, begun);
  }
}

/** What tells records apart: a player, whatever else has a number, teams, guilds, letters and tasks. */
const KEYS = ['rid', 'id', 'leaderRid', 'partyId', 'mailSN', 'taskId'];

/** Whose row it is in: by then another one may have moved up. */
function recordOf(control: DisplayObject, isRow = (_: Container) => true): unknown {
  for (let at: Container | null = control; at; at = at.parent) {
    const { data } = at as { data?: Readonly<Record<string, unknown>> };
    if (!data || typeof data !== 'object' || !isRow(at)) continue;
    const key = KEYS.map(each => data[each]).find(value => value !== undefined);
    // Two pieces of a kind lie in different places.
    return data.idx === undefined ? key : `${key} ${data.idx}`;
  }
  return undefined;
}

/** The same for lists alone: what shows one record after the other is tapped as fast as one likes. */
const rowOf = (control: DisplayObject): unknown =>
  recordOf(control, ({ parent }) => !!parent && 'rendererAt' in parent);

function replacedAt(control: DisplayObject): number {
  for (let at: Container | null = control; at; at = at.parent)
    if ('replacedAt' in at) return at.replacedAt as number;
  return Number.NEGATIVE_INFINITY;
}

/** The list in which a tap chooses a row, and doesn't press a button there. */
function listOfChoice(control: DisplayObject): Container | undefined {
  for (let at: Container = control; at.parent; at = at.parent) {
    if ('rendererAt' in at.parent) return at.parent;
    if (isDisplayed(at) && at.hasListener('tap')) return undefined;
  }
  return undefined;
}

/** What is grey only tells why it does nothing. */
const isGreyed = ({ filters }: DisplayObject): boolean => !!filters?.length;

const labelOf = (control: DisplayObject): unknown => (control as { label?: unknown }).label;

/** Whose taps wait for one another: all in the window around it, or its own. */
function turnOf(control: DisplayObject): object {
  for (let at: Container | null = control; at; at = at.parent) {
    const taps = isDisplayed(at) && at.taps;
    if (taps) return taps === 'together' ? TOGETHER : control;
  }
  return control;
}

function search(
  object: Container,
  parentX: number,
  parentY: number,
): DisplayObject | typeof TAKEN | undefined {
  if (!object.visible || !object.renderable || !object.includeInBuild) return undefined;
  const ours = isDisplayed(object) ? object : undefined;
  const takes = ours ? ours.touchEnabled : false;
  const childrenTake = ours ? ours.touchChildren : true;
  if ((!takes && !childrenTake) || ours?.touchBlocked) return undefined;

  object.updateLocalTransform();
  const { a, b, c, d, tx, ty } = object.localTransform;
  const determinant = a * d - b * c;
  if (!determinant) return undefined;
  const x = (d * (parentX - tx) - c * (parentY - ty)) / determinant;
  const y = (a * (parentY - ty) - b * (parentX - tx)) / determinant;
  if (object.mask && !drawnAt(object.mask as Container, x, y, object)) return undefined;

  for (let i = object.children.length - 1; i >= 0; i--) {
    const child = object.children[i];
    if (childrenTake) {
      const found = search(child, x, y);
      if (found) return found === TAKEN && takes ? ours : found;
    } else if (child.visible && child.includeInBuild && drawnAt(child, x, y, object)) {
      return ours;
    }
  }
  // An empty place in a container that takes none itself lets the touch through.
  if (!takes && object.allowChildren) return undefined;
  if (ours ? ours.hits(x, y) : pixiHits(object, x, y)) return takes ? ours : TAKEN;
  return undefined;
}

/** Whether anything of an object shows at a place, whatever its flags; the place is in `space`'s coordinates. */
function drawnAt(object: Container, x: number, y: number, space: Container): boolean {
  const point = object.toLocal({ x, y }, space);
  if (isDisplayed(object) ? object.hits(point.x, point.y) : pixiHits(object, point.x, point.y)) return true;
  return object.children.some(
    child => child.visible && child.includeInBuild && drawnAt(child, point.x, point.y, object),
  );
}

function pixiHits(object: Container, x: number, y: number): boolean {
  const view = object as Container & { containsPoint?(point: { x: number; y: number }): boolean };
  return view.containsPoint?.({ x, y }) ?? false;
}
