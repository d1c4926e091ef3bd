import { App } from '../core/App';
import { use } from '../core/classes';
import { Functor } from '../core/Functor';
import { callNextFrame } from '../core/frame';
import type { Handler } from '../core/Listeners';
import { guarded } from '../core/log';
import { TimerManager } from '../core/TimerManager';
import type { Constructor, DisplayObject } from '../engine/displayed';
import type { DisplayEvents } from '../engine/events';
import type { Component } from '../kit/Component';
import type { GroupProperty } from '../kit/Group';
import type { Image } from '../kit/Image';

type TaskKey = number | string;

interface Heard {
  target: DisplayObject;
  type: string;
  handler: Handler;
}

/**
 * The life of a screen: `initUI` once, `addUI` and then `update` each time it comes to the stage, `removeUI`
 * each time it leaves. What it listens to, repeats and puts off meanwhile ends with its leaving.
 */
export function viewing<B extends Constructor<Component>>(Base: B) {
  return class Viewing extends Base {
    /** Event codes that reach `command` while the screen is on the stage. */
    commands: readonly string[] = [];
    /** Dropped when it closes, and built anew. */
    autoDestroy = false;
    #begun = false;
    #entered = false;
    #following: [code: string, handler: Handler][] = [];
    #heard: Heard[] = [];
    #tasks = new Set<TaskKey>();
    readonly #soon = new Set<() => unknown>();
    readonly #delays = new Set<number>();

    /** Collections, renderers, fixed texts. */
    protected initUI(): void {}

    /** Listeners, tasks and bindings. */
    protected addUI(): void {}

    /** Shows what the data say now. It is called once there are parts to show them on and, in a row, data. */
    update(): void {}

    /** For setters and for others, who don't know whether the screen has been built. */
    updateIfReady(): void {
      if (this.#canShow) this.update();
    }

    /**
     * Gives what puts back a choice that `update` makes anew: prices and hours change while somebody looks. Lists, boxes
     * and fields keep theirs.
     */
    holdChoice(): (() => void) | undefined {
      return undefined;
    }

    protected removeUI(): void {}

    protected onDestroy(): void {}

    /** Hears the `commands`, from the same moment as `update`. */
    command(_code: string, _data: any): void {}

    /** A screen without a skin has no parts to wait for. */
    get #canShow(): boolean {
      return this.isReady || !this.skinName;
    }

    /** On the stage, with `addUI` behind it. */
    protected get isEntered(): boolean {
      return this.#entered;
    }

    protected override onAddedToStage(): void {
      super.onAddedToStage();
      if (!this.#begun) {
        this.#begun = true;
        this.initUI();
      }
      for (const code of this.commands) {
        const handler = (data: unknown) => {
          if (this.#canShow) this.command(code, data);
        };
        this.#following.push([code, handler]);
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
      for (const [code, handler] of this.#following) App.removeL(code, handler);
      for (const { target, type, handler } of this.#heard) target.removeListener(type, handler, this);
      this.#endTasks();
      this.#following = [];
      this.#heard = [];
      if (!this.autoDestroy) return;
      this.disposeImage();
      this.onDestroy();
    }

    override $renew(first: Parameters<Component['$renew']>[0]): void {
      super.$renew(first);
      if (!this.#entered) this.#endTasks();
    }

    #endTasks(): void {
      for (const key of this.#tasks) TimerManager.removeTask(key);
      this.#tasks.clear();
      this.#soon.clear();
      for (const id of this.#delays) clearTimeout(id);
      this.#delays.clear();
    }

    /** Listens until the screen leaves the stage. */
    addL<K extends keyof DisplayEvents>(
      target: DisplayObject,
      type: K,
      handler: (event: DisplayEvents[K]) => unknown,
    ): void;
    addL(target: DisplayObject | undefined, type: string, handler: Handler): void {
      if (!target) return;
      target.addListener(type, handler, this);
      this.#heard.push({ target, type, handler });
    }

    /** Hears when one property of a group, a list or a tab bar changes: what is chosen, how far it is scrolled. */
    onProperty(target: DisplayObject, property: GroupProperty, handler: () => unknown): void {
      this.addL(target, 'propertyChange', ({ data }) => {
        if (data.property === property) handler.call(this);
      });
    }

    removeL(target: DisplayObject | undefined, type: string, handler: Handler): void {
      target?.removeListener(type, handler, this);
      this.#heard = this.#heard.filter(
        each => each.target !== target || each.type !== type || each.handler !== handler,
      );
    }

    /** Every `ms`, first one interval from now. The same task under a key goes on; another replaces it. */
    addCycle(ms: number, handler: () => void, key: TaskKey = this.hashCode): void {
      TimerManager.addCycleTask(ms, handler, this, 0, key);
      this.#tasks.add(key);
    }

    addFrame(handler: () => void, key: TaskKey = this.hashCode): void {
      TimerManager.addFrameTask(handler, this, 0, false, key);
      this.#tasks.add(key);
    }

    removeTask(key: TaskKey): void {
      TimerManager.removeTask(key);
      this.#tasks.delete(key);
    }

    /** In the next frame, once however often it is asked for: for what follows several events, or a new layout. */
    later(fn: () => unknown): void {
      this.#soon.add(fn);
      callNextFrame(this.#runSoon, this, []);
    }

    #runSoon(): void {
      const due = [...this.#soon];
      this.#soon.clear();
      for (const fn of due) guarded(fn, this);
    }

    /** Once, after so many milliseconds. `clearTimeout` takes the id, which is never 0. */
    after(ms: number, fn: () => unknown): number {
      const id = Functor.delay(() => {
        this.#delays.delete(id);
        fn.call(this);
      }, ms);
      this.#delays.add(id);
      return id;
    }

    /** A picture that is freed with this screen. */
    updateImage(image: Image, source?: Image['source'] | null): void {
      const utils = use('RenderUtils');
      if (utils) utils.renderImage(this.hashCode, image, source);
      else image.source = source;
    }

    disposeImage(): void {
      use('RenderUtils')?.disposeImage(this.hashCode);
    }

    /** Fills the stage and follows its size. */
    stretch(): void {
      this.horizontalCenter = this.verticalCenter = undefined;
      this.left = this.right = this.top = this.bottom = 0;
    }

    /** On showing, and whenever the stage has another size. */
    protected onStageResize(): void {}
  };
}
