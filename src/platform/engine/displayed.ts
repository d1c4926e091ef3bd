import { type Container, DEG_TO_RAD, type Matrix, type ObservablePoint, RAD_TO_DEG } from 'pixi.js';
import { engineTime } from '../core/clock';
import { addTick, removeTick } from '../core/frame';
import { type Hashed, nextHashCode } from '../core/hash';
import { type Handler, Listeners } from '../core/Listeners';
import { guarded } from '../core/log';
import { FrameEventCenter } from './animation/FrameEventCenter';
import { DisplayEvent, type DisplayEvents } from './events';
import type { Stage } from './Stage';
import { Tween } from './tween/Tween';

export type Constructor<T = object> = new (...args: any[]) => T;

/** Tint of a control that waits for the server. */
const WAITING = 0x808080;

/** Properties that are reset when an object comes from the object pool. */
type Resettable = Pick<Container, 'x' | 'y' | 'rotation' | 'alpha' | 'visible' | 'tint'> &
  Record<'scaleX' | 'scaleY' | 'anchorX' | 'anchorY', number>;

/**
 * Extends a PixiJS class with the members that all display objects of the game have: events, touch flags,
 * notifications when the object is added to the stage or removed, and the units of the game's data (rotation in
 * degrees, anchors in pixels).
 */
export function displayed<B extends Constructor<Container>>(Base: B) {
  return class Displayed extends Base implements Hashed {
    readonly hashCode: number = nextHashCode();
    /** The stage that contains the object, or undefined. */
    stage: Stage | undefined;
    /** True if the object itself receives touches. */
    touchEnabled = true;
    /** True if children receive touches. If both flags are false, touches reach the objects behind. */
    touchChildren = true;
    /** True for a disabled control. Touches then reach the objects behind, whatever the other flags are. */
    touchBlocked = false;

    /** True if the control looks disabled, because the server is slow. Doesn't change which touches it receives. */
    get isWaiting(): boolean {
      return this.tint === WAITING;
    }
    set isWaiting(value: boolean) {
      if (value !== this.isWaiting) this.tint = value ? WAITING : 0xffffff;
    }

    /** True between the events "added" and "removed", which always alternate. */
    arrived = false;
    /** Engine time at which the object was last added to the stage. */
    arrivedAt = 0;
    #handlers: Map<string, Listeners> | undefined;
    #name = '';
    /** True while `notifyStage` is running. */
    #notifying = false;

    /** Called before the listeners of "added". The children have already been notified. */
    protected onAddedToStage(): void {}

    protected onRemovedFromStage(): void {}

    /**
     * Notifies the object that it was added to the stage or removed. If a handler removes or adds the object again,
     * for example by opening a window that is just closing, the next notification follows after all handlers.
     */
    notifyStage(arrived: boolean): void {
      if (this.#notifying) return;
      this.#notifying = true;
      this.arrived = arrived;
      if (arrived) this.arrivedAt = engineTime();
      guarded(arrived ? this.onAddedToStage : this.onRemovedFromStage, this);
      this.dispatch(arrived ? 'added' : 'removed');
      this.#notifying = false;
      const onStage = this.stage !== undefined;
      if (onStage !== this.arrived) this.notifyStage(onStage);
    }

    override addListener<K extends keyof DisplayEvents>(
      type: K,
      fn: (event: DisplayEvents[K]) => unknown,
      owner?: unknown,
      capture?: boolean,
    ): this;
    override addListener(type: string, fn: (event: any) => unknown, owner?: unknown, capture?: boolean): this;
    override addListener(type: any, fn: Handler, owner?: unknown, capture = false): this {
      this.#listenersOf(type, capture).add(fn, owner);
      return this;
    }

    /** Adds a listener for the next event only, for example the next tap on the stage. */
    addOnceListener<K extends keyof DisplayEvents>(
      type: K,
      fn: (event: DisplayEvents[K]) => unknown,
      owner?: unknown,
    ): this;
    addOnceListener(type: string, fn: (event: any) => unknown, owner?: unknown): this;
    addOnceListener(type: string, fn: Handler, owner?: unknown): this {
      this.#listenersOf(type, false).add(fn, owner, true);
      return this;
    }

    override removeListener(type: any, fn?: Handler, owner?: unknown, capture: any = false): this {
      const key = capture ? `${type}:capture` : type;
      const listeners = this.#handlers?.get(key);
      if (fn && listeners) {
        listeners.remove(fn, owner);
        this.#endUnusedTick();
      }
      return this;
    }

    /** Stops raising "frame" if nothing listens to it any longer. */
    #endUnusedTick(): void {
      if (this.#handlers?.get('frame')?.size !== 0) return;
      this.#handlers.delete('frame');
      removeTick(this.#onFrame, this);
    }

    #onFrame(): void {
      if (this.stage) this.dispatch('frame');
    }

    hasListener(type: string): boolean {
      return (this.#handlers?.get(type)?.size ?? 0) > 0;
    }

    /** Raises an event on this object only. Returns the event, so that the caller can check whether it was refused. */
    dispatch(type: string, data?: unknown): DisplayEvent {
      const event = new DisplayEvent(type, this, data);
      this.#handlers?.get(type)?.emit([event], () => event.stoppedNow);
      return event;
    }

    /**
     * Passes a touch event to the listeners of this object. `begun` is a number from `Listeners.beginEvent`: listeners
     * that were added after that call are skipped.
     */
    deliver(event: DisplayEvent, capture: boolean, begun: number): void {
      const listeners = this.#handlers?.get(capture ? `${event.type}:capture` : event.type);
      if (!listeners) return;
      event.currentTarget = this;
      listeners.emit([event], () => event.stoppedNow, begun);
    }

    #listenersOf(type: string, capture: boolean): Listeners {
      const key = capture ? `${type}:capture` : type;
      this.#handlers ??= new Map();
      let listeners = this.#handlers.get(key);
      if (!listeners) {
        listeners = new Listeners();
        this.#handlers.set(key, listeners);
        if (type === 'move') this.#followMoves();
        if (type === 'frame') addTick(this.#onFrame, this);
      }
      return listeners;
    }

    /** Returns the current values of the properties that the object pool resets. */
    $snapshot(): Resettable {
      const { x, y, scaleX, scaleY, anchorX, anchorY, rotation, alpha, visible, tint } = this;
      return { x, y, scaleX, scaleY, anchorX, anchorY, rotation, alpha, visible, tint };
    }

    /** Resets the object when it comes from the object pool. Only keeps listeners whose owner is the object itself. */
    $renew(first: Resettable): void {
      Tween.stop(this);
      for (const listeners of this.#handlers?.values() ?? []) listeners.keepOnly(this);
      this.#endUnusedTick();
      FrameEventCenter.clearTargetEvent(this);
      FrameEventCenter.removeEventProxy(this);
      Object.assign(this, first);
      if (this.mask) this.mask = null;
      if (this.filters?.length) this.filters = null;
    }

    /** Name of the object. Stored here, because the `label` of PixiJS has another meaning in buttons. */
    override get name(): string {
      return this.#name;
    }
    override set name(value: string) {
      this.#name = value;
    }

    get scaleX(): number {
      return this.scale.x;
    }
    set scaleX(value: number) {
      this.scale.x = value;
    }

    get scaleY(): number {
      return this.scale.y;
    }
    set scaleY(value: number) {
      this.scale.y = value;
    }

    /** Horizontal position of the anchor in pixels. The `anchor` of PixiJS is relative to the width instead. */
    get anchorX(): number {
      return this.pivot.x;
    }
    set anchorX(value: number) {
      this.pivot.x = value;
    }

    get anchorY(): number {
      return this.pivot.y;
    }
    set anchorY(value: number) {
      this.pivot.y = value;
    }

    /** Rotation in degrees. */
    override get rotation(): number {
      return super.rotation * RAD_TO_DEG;
    }
    override set rotation(value: number) {
      super.rotation = value * DEG_TO_RAD;
    }

    override get angle(): number {
      return this.rotation;
    }
    override set angle(value: number) {
      this.rotation = value;
    }

    override setFromMatrix(matrix: Matrix): void {
      super.setFromMatrix(matrix);
      // Corrects the rotation: PixiJS sets `rotation` in radians, but the setter expects degrees.
      super.rotation = this.rotation;
    }

    /** Raises "move" when the position changes. Only called for objects with a listener, to keep other objects fast. */
    #followMoves(): void {
      const update = this._onUpdate;
      this._onUpdate = (point?: ObservablePoint) => {
        update.call(this, point);
        if (point === this.position) this.dispatch('move');
      };
    }

    /** Returns whether a point is on the object itself, not counting its children. Uses the object's coordinates. */
    hits(_x: number, _y: number): boolean {
      return false;
    }
  };
}

export type DisplayObject = InstanceType<ReturnType<typeof displayed<Constructor<Container>>>>;

/** Returns false for plain PixiJS objects, which have no events and receive no touches. */
export function isDisplayed(object: unknown): object is DisplayObject {
  return typeof (object as DisplayObject | null)?.notifyStage === 'function';
}

/** Returns whether `object` is `ancestor` or one of its descendants. */
export function isWithin(object: Container | null, ancestor: Container): boolean {
  for (let at = object; at; at = at.parent) if (at === ancestor) return true;
  return false;
}
