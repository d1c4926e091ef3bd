import { App } from '../core/App';
import { Functor } from '../core/Functor';
import { callNextFrame } from '../core/frame';
import type { Heard } from '../core/heard';
import type { Handler } from '../core/Listeners';
import { guarded } from '../core/log';
import { type TaskId, TimerManager } from '../core/TimerManager';
import type { Constructor, DisplayObject } from '../engine/displayed';
import type { DisplayEvents } from '../engine/events';
import type { Component } from '../kit/Component';
import type { GroupProperty } from '../kit/Group';
import type { Image } from '../kit/Image';
import { RenderUtils } from './RenderUtils';

interface Followed {
  target: DisplayObject;
  type: string;
  handler: Handler;
}

/**
 * Adds a life cycle to a component: `initUI` runs once, `addUI` and `update` each time it is added to the stage, and
 * `removeUI` each time it is removed. Timers, and listeners that were added with `addL`, end when the component is
 * removed.
 */
export function viewing<B extends Constructor<Component>>(Base: B) {
  return class Viewing extends Base {
    /** Codes of the events for which `command` is called while the component is on the stage. */
    commands: readonly string[] = [];
    /** True if the component is destroyed when it closes, and created again later. */
    autoDestroy = false;
    #isInitialized = false;
    #entered = false;
    #commandHandlers: [code: string, handler: Handler][] = [];
    #listeners: Followed[] = [];
    #tasks = new Set<TaskId>();
    readonly #inNextFrame = new Set<() => unknown>();
    readonly #delays = new Set<number>();

    /** Overridden by subclasses to set up collections, renderers and fixed texts. */
    protected initUI(): void {}

    /** Overridden by subclasses to add listeners, timers and bindings. */
    protected addUI(): void {}

    /**
     * Overridden by subclasses to show the current data. A component with a skin is only updated when its parts exist,
     * and a list row with a skin only when `data` has been set.
     */
    update(): void {}

    /** Calls `update` if the component is ready to show data. */
    updateIfReady(): void {
      if (this.#canShow) this.update();
    }

    /** Overridden by subclasses to store or reset values when the component is removed. */
    protected removeUI(): void {}

    /** Called after `removeUI` if `autoDestroy` is set. */
    protected onDestroy(): void {}

    /** Called for each event in `commands`. By default, shows the current data. */
    command(..._heard: Heard<this>): void {
      this.update();
    }

    /** Returns whether `update` can run: the parts of the skin exist, or the component has no skin. */
    get #canShow(): boolean {
      return this.isReady || !this.skinName;
    }

    /** Returns whether the component is on the stage and `addUI` has run. */
    protected get isEntered(): boolean {
      return this.#entered;
    }

    protected override onAddedToStage(): void {
      super.onAddedToStage();
      if (!this.#isInitialized) {
        this.#isInitialized = true;
        this.initUI();
      }
      for (const code of this.commands) {
        const handler = (data: unknown) => {
          if (this.#canShow) this.command(...([code, data] as Heard<this>));
        };
        this.#commandHandlers.push([code, handler]);
        App.addL(code, handler);
      }
      this.#entered = true;
      this.addUI();
      this.onStageResize();
      this.addL(this.stage!, 'resize', this.onStageResize);
      this.updateIfReady();
    }

    protected override onRemovedFromStage(): void {
      super.onRemovedFromStage();
      this.#entered = false;
      this.removeUI();
      for (const [code, handler] of this.#commandHandlers) App.removeL(code, handler);
      for (const { target, type, handler } of this.#listeners) target.removeListener(type, handler, this);
      this.#endTasks();
      this.#commandHandlers = [];
      this.#listeners = [];
      if (!this.autoDestroy) return;
      this.disposeImage();
      this.onDestroy();
    }

    /** Also ends timers that were started before the component was on the stage. */
    override $renew(first: Parameters<Component['$renew']>[0]): void {
      super.$renew(first);
      if (!this.#entered) this.#endTasks();
    }

    #endTasks(): void {
      for (const key of this.#tasks) TimerManager.removeTask(key);
      this.#tasks.clear();
      this.#inNextFrame.clear();
      for (const id of this.#delays) clearTimeout(id);
      this.#delays.clear();
    }

    /** Adds a listener until the component leaves the stage. */
    addL<K extends keyof DisplayEvents>(
      target: DisplayObject,
      type: K,
      handler: (event: DisplayEvents[K]) => unknown,
    ): void;
    addL(target: DisplayObject | undefined, type: string, handler: Handler): void {
      if (!target) return;
      target.addListener(type, handler, this);
      this.#listeners.push({ target, type, handler });
    }

    /** Calls the handler when a property of a group, list or tab bar changes, such as selection or scroll position. */
    onProperty(target: DisplayObject, property: GroupProperty, handler: () => unknown): void {
      this.addL(target, 'propertyChange', ({ data }) => {
        if (data.property === property) handler.call(this);
      });
    }

    removeL(target: DisplayObject | undefined, type: string, handler: Handler): void {
      target?.removeListener(type, handler, this);
      this.#listeners = this.#listeners.filter(
        each => each.target !== target || each.type !== type || each.handler !== handler,
      );
    }

    /**
     * Calls the handler every `ms` milliseconds. Replaces a previous task with the same key, unless both tasks are
     * identical.
     */
    addCycle(ms: number, handler: () => void, key: TaskId = this.hashCode): void {
      TimerManager.addCycleTask(ms, handler, this, 0, key);
      this.#tasks.add(key);
    }

    addFrame(handler: () => void, key: TaskId = this.hashCode): void {
      TimerManager.addFrameTask(handler, this, 0, false, key);
      this.#tasks.add(key);
    }

    removeTask(key: TaskId): void {
      TimerManager.removeTask(key);
      this.#tasks.delete(key);
    }

    /** Calls the function once in the next frame, even if it was requested several times. */
    later(fn: () => unknown): void {
      this.#inNextFrame.add(fn);
      callNextFrame(this.#runSoon, this, []);
    }

    #runSoon(): void {
      const due = [...this.#inNextFrame];
      this.#inNextFrame.clear();
      for (const fn of due) guarded(fn, this);
    }

    /** Calls the function once after `ms` milliseconds. Returns an ID for `clearTimeout`, which is never 0. */
    after(ms: number, fn: () => unknown): number {
      const id = Functor.delay(() => {
        this.#delays.delete(id);
        fn.call(this);
      }, ms);
      this.#delays.add(id);
      return id;
    }

    /** Shows a picture that is released together with this component. */
    updateImage(image: Image, source?: Image['source'] | null): void {
      RenderUtils.renderImage(this.hashCode, image, source);
    }

    disposeImage(): void {
      RenderUtils.disposeImage(this.hashCode);
    }

    /** Fills the whole stage, also when its size changes. */
    stretch(): void {
      this.horizontalCenter = this.verticalCenter = undefined;
      this.left = this.right = this.top = this.bottom = 0;
    }

    /** Called when the component is shown, and when the size of the stage changes. */
    protected onStageResize(): void {}
  };
}
