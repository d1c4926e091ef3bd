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

/** What the user of an object from the pool finds as the object's maker left it. */
type Look = Pick<Container, 'x' | 'y' | 'rotation' | 'alpha' | 'visible' | 'tint'> &
  Record<'scaleX' | 'scaleY' | 'anchorX' | 'anchorY', number>;

/**
 * What every object on the screen can do beyond PixiJS: our events and touch flags, arrival on and
 * departure from the stage, and the units of the game's data (degrees, anchors in points).
 * Containers, pictures, shapes and texts are PixiJS's own classes with this laid over them.
 */
export function displayed<B extends Constructor<Container>>(Base: B) {
  return class Displayed extends Base implements Hashed {
    readonly hashCode: number = nextHashCode();
    /** The stage, or none while the object hangs on none. */
    stage: Stage | undefined = undefined;
    /** The object itself takes touches. */
    touchEnabled = true;
    /** What lies in it takes touches. With both off, a touch reaches what lies behind. */
    touchChildren = true;
    /** A disabled control: touches pass as if it weren't there, whatever the two flags say. */
    touchBlocked = false;

    /** Whether "added" has been raised and "removed" not yet: the two come in pairs, whatever handlers do. */
    arrived = false;
    /** When it last came to the stage, by the engine's clock. */
    arrivedAt = 0;
    #handlers: Map<string, Listeners> | undefined = undefined;
    #name = '';
    #telling = false;

    /** Whether taps in it wait for the answers to one another, or each control for its own alone; as around it, if neither. */
    get taps(): 'together' | 'alone' | undefined {
      return undefined;
    }

    /** Called on arrival, before the listeners of "added"; what lies inside has arrived already. */
    protected onAddedToStage(): void {}

    protected onRemovedFromStage(): void {}

    /**
     * For the walk over a subtree that comes or goes. What a handler does to this very object meanwhile, such
     * as opening a window again from its own closing, follows once the handlers are through.
     */
    notifyStage(arrived: boolean): void {
      if (this.#telling) return;
      this.#telling = true;
      this.arrived = arrived;
      if (arrived) this.arrivedAt = engineTime();
      guarded(arrived ? this.onAddedToStage : this.onRemovedFromStage, this);
      this.dispatch(arrived ? 'added' : 'removed');
      this.#telling = false;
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

    /** For the next event only, for example the next tap anywhere on the stage. */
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
        this.#restWithoutListeners();
      }
      return this;
    }

    #restWithoutListeners(): void {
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

    /** Raises an event on this object alone and returns it, so that the raiser can see a refusal. */
    dispatch(type: string, data?: unknown): DisplayEvent {
      const event = new DisplayEvent(type, this, data);
      this.#handlers?.get(type)?.emit([event], () => event.stoppedNow);
      return event;
    }

    /** One stop on the way of a touch event. */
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
        this.#handlers.set(key, (listeners = new Listeners()));
        if (type === 'move') this.#followMoves();
        if (type === 'frame') addTick(this.#onFrame, this);
      }
      return listeners;
    }

    /** For the object pool. */
    $look(): Look {
      const { x, y, scaleX, scaleY, anchorX, anchorY, rotation, alpha, visible, tint } = this;
      return { x, y, scaleX, scaleY, anchorX, anchorY, rotation, alpha, visible, tint };
    }

    /** What it listens to itself goes on. */
    $renew(first: Look): void {
      Tween.stop(this);
      for (const listeners of this.#handlers?.values() ?? []) listeners.keepOnly(this);
      this.#restWithoutListeners();
      FrameEventCenter.clearTargetEvent(this);
      FrameEventCenter.removeEventProxy(this);
      Object.assign(this, first);
      if (this.mask) this.mask = null;
      if (this.filters?.length) this.filters = null;
    }

    /** Ours to give: PixiJS's own `label` is a button's text here. */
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

    /** In points from the left edge, not in shares of the width. */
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

    /** In degrees. */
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
      // PixiJS has just written radians through the setter above.
      super.rotation = this.rotation;
    }

    /** Watches the place of this one object; the thousands that nobody follows pay nothing for it. */
    #followMoves(): void {
      const update = this._onUpdate;
      this._onUpdate = (point?: ObservablePoint) => {
        update.call(this, point);
        if (point === this.position) this.dispatch('move');
      };
    }

    /** Whether a point in this object's coordinates lies on what it draws itself. */
    hits(_x: number, _y: number): boolean {
      return false;
    }
  };
}

export type DisplayObject = InstanceType<ReturnType<typeof displayed<Constructor<Container>>>>;

/** PixiJS's own objects may hang among ours; they take no part in events and touches. */
export function isDisplayed(object: unknown): object is DisplayObject {
  return typeof (object as DisplayObject | null)?.notifyStage === 'function';
}

/** Whether something is this object, or lies in it. */
export function isWithin(object: Container | null, ancestor: Container): boolean {
  for (let at = object; at; at = at.parent) if (at === ancestor) return true;
  return false;
}
