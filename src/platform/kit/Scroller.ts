import { classes } from '../core/classes';
import { engineTime } from '../core/clock';
import { addTick, framePace, removeTick, seenAt } from '../core/frame';
import type { DisplayEvent, TouchEvent } from '../engine/events';
import type { Stage } from '../engine/Stage';
import { Ease } from '../engine/tween/Ease';
import { Tween } from '../engine/tween/Tween';
import { Component } from './Component';
import type { Group, GroupProperty } from './Group';
import type { Size } from './layout/LayoutItem';

/**
 * Pixels that a finger has to move before a press becomes a drag. This is more than a millimetre on a phone. Hasty
 * fingers already move by a millimetre while they tap.
 */
const THRESHOLD = 16;
/** Milliseconds without a movement, after which a finger has paused. */
const PAUSE = 80;
/** Movement of the content beyond its end, relative to that of the finger. */
const RESISTANCE = 0.45;
/** Fraction of the speed that remains after a millisecond, for content within its limits or beyond its end. */
const SLOWING = { inside: 0.9965, beyond: 0.98 };
/** Milliseconds in which content that was dragged beyond its end moves back. */
const BACK_MS = 260;
/** Milliseconds for which rows must stand still before a tap counts. Otherwise the player has aimed at another row. */
const STILL_MS = 300;
/** Speed in pixels per millisecond below which the content stops. */
const SLOWEST = 0.03;

/** Names of the properties that are used to scroll in one direction. */
interface Axis {
  readonly scroll: 'scrollH' | 'scrollV';
  readonly size: 'width' | 'height';
  readonly allowed: 'canScrollH' | 'canScrollV';
  readonly at: 'stageX' | 'stageY';
}

const AXES: readonly Axis[] = [
  { scroll: 'scrollV', size: 'height', allowed: 'canScrollV', at: 'stageY' },
  { scroll: 'scrollH', size: 'width', allowed: 'canScrollH', at: 'stageX' },
];

/**
 * Scrolls a group, a list or a long text by dragging. Code can always set the scroll position, even if the player can't
 * scroll.
 */
export class Scroller extends Component {
  canScrollH = true;
  canScrollV = true;
  /** If true, the content can be dragged beyond its end, and then moves back. */
  bounce = true;
  /** Space above the content in pixels. Unused in this project, but kept for extensions. */
  marginTop = 0;
  /** Space below the content in pixels. Unused in this project, but kept for extensions. */
  marginBottom = 0;
  #maxWidth = Number.POSITIVE_INFINITY;
  #maxHeight = Number.POSITIVE_INFINITY;
  #viewport: Group | undefined;
  /** Stage on which the scroller listens to touch events. Undefined if the scroller isn't touched. */
  #followed: Stage | undefined;
  /** Direction of the current drag, or undefined before the finger has moved far enough. */
  #axis: Axis | undefined;
  #pressedAt = { stageX: 0, stageY: 0 };
  /** Position of the finger at its last movement, and the engine time of this movement. */
  #last = { at: 0, time: 0 };
  /** Speed of the content in pixels per millisecond. */
  #speed = 0;
  /** Engine time at which the content has last moved: by a finger, by itself or by code. */
  #movedAt = Number.NEGATIVE_INFINITY;

  constructor() {
    super();
    this.fillsWidth = true;
    this.addListener('touchBegin', this.#onBegin, this);
  }

  get viewport(): Group | undefined {
    return this.#viewport;
  }
  set viewport(value: Group | undefined) {
    if (value === this.#viewport) return;
    if (this.#viewport) {
      this.#viewport.removeListener('propertyChange', this.#onChange, this);
      this.removeChild(this.#viewport);
    }
    this.#viewport = value;
    if (!value) return;
    value.addListener('propertyChange', this.#onChange, this);
    value.clipContent = true;
    value.left = value.right = value.top = value.bottom = 0;
    this.addChild(value);
  }

  protected override adopt(part: Component): void {
    this.viewport = part as Group;
  }

  /** Unused in this project, but kept for extensions. */
  get maxWidth(): number {
    return this.#maxWidth;
  }
  set maxWidth(value: number) {
    this.#maxWidth = value;
    this.invalidateLayout();
  }

  /** Maximum height in pixels. If the content needs less height, the scroller is only as high as the content. */
  get maxHeight(): number {
    return this.#maxHeight;
  }
  set maxHeight(value: number) {
    this.#maxHeight = value;
    this.invalidateLayout();
  }

  protected override measure(): Size {
    const { width, height } = super.measure();
    return { width, height: Math.min(height, this.maxHeight) };
  }

  /** Stops the movement of the content. */
  stopScroll(): void {
    if (this.#viewport) Tween.stop(this.#viewport);
    removeTick(this.#glide, this);
    this.#speed = 0;
  }

  /**
   * Scrolls by a number of pixels when the mouse wheel is turned. Returns false if the content can't be scrolled any
   * further.
   */
  scrollBy(distance: number): boolean {
    const viewport = this.#viewport;
    const axis = viewport && AXES.find(each => this[each.allowed] && this.#canMove(each));
    if (!axis) return false;
    const next = this.#limit(axis, viewport[axis.scroll] + distance);
    if (next === viewport[axis.scroll]) return false;
    this.stopScroll();
    this.#last.time = engineTime();
    viewport[axis.scroll] = next;
    return true;
  }

  /** Returns the lowest and highest scroll position. */
  #range({ size }: Axis): { low: number; high: number } {
    const { contentSize, shownSize } = this.#viewport!;
    const low = size === 'height' ? -this.marginTop : 0;
    const behind = size === 'height' ? this.marginBottom : 0;
    return { low, high: Math.max(low, contentSize[size] + behind - shownSize[size]) };
  }

  /** Returns the nearest allowed scroll position. */
  #limit(axis: Axis, at: number): number {
    const { low, high } = this.#range(axis);
    return Math.max(low, Math.min(high, at));
  }

  #onChange({ data }: DisplayEvent<{ property: GroupProperty }>): void {
    if (data.property !== 'scrollH' && data.property !== 'scrollV') return;
    this.#movedAt = engineTime();
    // Ignores touches for a moment if code has scrolled the content. The player may have aimed at the previous row.
    if (this.#movedAt - this.#last.time > PAUSE) this.#viewport?.noteChange();
  }

  #onBegin(event: TouchEvent): void {
    if (!this.#viewport || !this.stage) return;
    // A tap on a moving list only stops the list, and doesn't select a row.
    if (this.stage.touch.touchedAt < seenAt(this.#movedAt) + STILL_MS) this.stage.touch.takeOver();
    this.stopScroll();
    // The touch has stopped content that was moving back from beyond its end.
    if (this.#axis) {
      const { scroll } = this.#axis;
      this.#viewport[scroll] = this.#limit(this.#axis, this.#viewport[scroll]);
    }
    this.#axis = undefined;
    this.#pressedAt = { stageX: event.stageX, stageY: event.stageY };
    this.#unfollow();
    this.#followed = this.stage;
    this.#followed.addListener('touchMove', this.#onMove, this);
    this.#followed.addListener('touchEnd', this.#onEnd, this);
    this.#followed.addListener('touchCancel', this.#onCancel, this);
  }

  #onMove(event: TouchEvent): void {
    const { stage } = this;
    const viewport = this.#viewport;
    if (!viewport || !stage) return;
    if (!this.#axis) {
      const axis = AXES.find(
        each =>
          this[each.allowed] &&
          this.#canMove(each) &&
          Math.abs(event[each.at] - this.#pressedAt[each.at]) > THRESHOLD,
      );
      if (!axis) return;
      this.#axis = axis;
      this.#last = { at: event[axis.at], time: engineTime() };
      stage.touch.takeOver();
      return;
    }
    const { scroll, at } = this.#axis;
    const now = engineTime();
    let moved = this.#last.at - event[at];
    if (viewport[scroll] !== this.#limit(this.#axis, viewport[scroll])) moved *= RESISTANCE;
    const next = viewport[scroll] + moved;
    // Short intervals count less. A busy phone passes on several movements at once, so their speed is only a guess.
    const passed = Math.max(1, now - this.#last.time);
    const kept = 0.4 ** (passed / framePace());
    this.#speed = kept * this.#speed + (1 - kept) * (moved / passed);
    this.#last = { at: event[at], time: now };
    viewport[scroll] = this.bounce ? next : this.#limit(this.#axis, next);
  }

  #onEnd(): void {
    this.#unfollow();
    if (!this.#axis) return;
    // The list doesn't continue to move if the finger has paused before it was lifted.
    if (engineTime() - this.#last.time > PAUSE) this.#speed = 0;
    this.#last.time = engineTime();
    addTick(this.#glide, this);
  }

  /**
   * Called when the touch was cancelled or a scroller has started to drag. If this scroller is the one that drags, it
   * continues.
   */
  #onCancel(): void {
    if (!this.#axis) this.#unfollow();
  }

  #unfollow(): void {
    this.#followed?.removeListener('touchMove', this.#onMove, this);
    this.#followed?.removeListener('touchEnd', this.#onEnd, this);
    this.#followed?.removeListener('touchCancel', this.#onCancel, this);
    this.#followed = undefined;
  }

  #canMove(axis: Axis): boolean {
    const { low, high } = this.#range(axis);
    return high > low;
  }

  /** Continues the movement after a drag, and slows it down. */
  #glide(now: number): void {
    const axis = this.#axis;
    const viewport = this.#viewport;
    if (!axis || !viewport?.stage) {
      this.stopScroll();
      return;
    }
    const passed = now - this.#last.time;
    this.#last.time = now;
    const at = viewport[axis.scroll] + this.#speed * passed;
    const rest = this.#limit(axis, at);
    this.#speed *= (at === rest ? SLOWING.inside : SLOWING.beyond) ** passed;
    viewport[axis.scroll] = this.bounce ? at : rest;
    if (Math.abs(this.#speed) > SLOWEST) return;
    this.stopScroll();
    if (at === rest) return;
    // The content moves by itself until this time.
    this.#last.time = now + BACK_MS;
    Tween.on(viewport).to({ [axis.scroll]: rest }, BACK_MS, Ease.quadOut);
  }

  protected override onRemovedFromStage(): void {
    this.#unfollow();
    this.stopScroll();
  }

  override place(x: number | undefined, y: number | undefined, width: number, height: number): void {
    super.place(x, y, Math.min(width, this.#maxWidth), height);
    const viewport = this.#viewport;
    if (!viewport || this.stage?.touch.isDown || this.#speed) return;
    // If the content has become shorter, scrolls back to its end.
    for (const axis of AXES) {
      const at = viewport[axis.scroll];
      const { high } = this.#range(axis);
      if (at <= Math.max(0, high) || viewport.contentSize[axis.size] <= 0) continue;
      viewport[axis.scroll] = high;
    }
  }
}

classes.register('Scroller', Scroller);
