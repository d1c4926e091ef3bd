import { use } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import type { Constructor, DisplayObject } from '#platform/engine/displayed';
import type { TouchEvent } from '#platform/engine/events';
import type { Component } from '#platform/kit/Component';
import { ItemViewBase } from '#platform/views/ItemViewBase';

/** Registries for the controls of a window: the class, and its methods that add and remove a control. */
const KINDS = {
  uiNames: { registry: 'UIName', tie: 'regUI', untie: 'unRegUI' },
  funcs: { registry: 'NewFunctionAdapter', tie: 'register', untie: 'unregister' },
  reds: { registry: 'RedPrompt', tie: 'register', untie: 'unregister' },
  guideCbs: { registry: 'GuideManager', tie: 'regGuide', untie: 'unregGuide' },
  tips: { registry: 'Tips', tie: 'attachTip', untie: 'detachTip' },
  sounds: { registry: 'UISound', tie: 'bindBtn', untie: 'unbindBtn' },
  bindItems: { registry: 'RedManager', tie: 'bindItem', untie: 'unbindItem' },
} as const;

type Kind = keyof typeof KINDS;
type Item = DisplayObject | undefined | null;

/** Registration of a control. */
interface Tie {
  /** Arguments for removing the registration. */
  readonly undo: readonly unknown[];
  /** Arguments of the registration. A call with the same arguments has no effect. */
  readonly values: readonly unknown[];
}

/** Members of the base class that `binding` uses. They are defined in `viewing`. */
interface Listening {
  autoDestroy: boolean;
  addL(target: DisplayObject | undefined, type: 'tap', handler: (event: TouchEvent) => unknown): void;
}

const registryOf = (kind: Kind): any => use(KINDS[kind].registry);

/**
 * Adds methods that register controls for guides, locked game features, red points, tips and sounds. All
 * registrations end when the window or panel leaves the stage, so `addUI` and `update` register the controls each
 * time.
 */
export function binding<B extends Constructor<Component & Listening>>(Base: B) {
  return class Binding extends Base {
    readonly #ties = new Map<Kind, Map<number | string, Tie>>(
      (Object.keys(KINDS) as Kind[]).map(kind => [kind, new Map()]),
    );

    /** Registers the name of a control for guides and flying icons. */
    regUI(item: Item, name: string): void {
      if (item) this.#tie('uiNames', item.hashCode, [name, item], [name, item], [name]);
    }

    /**
     * Hides or locks a control until the game feature `funcId` is unlocked. Locks in rows stay when their control is
     * removed, even if `autoDestroy` is set.
     */
    regFunc(item: Item, funcId: number): void {
      const endsAlone = this.autoDestroy && !(this instanceof ItemViewBase);
      if (item) this.#tie('funcs', item.hashCode, [funcId, item, endsAlone], [item], [funcId]);
    }

    /** Adds a red point that uses `listener` as its condition. Each call replaces the previous red point. */
    regRed(
      item: Item,
      type: number,
      listener?: Handler,
      thisObject?: unknown,
      args?: unknown,
      layout?: string,
      offP?: { x: number; y: number },
      style?: unknown,
      itemShow = true,
    ): void {
      if (!item) return;
      const values = [type, item, listener, thisObject, args, layout, offP, style, itemShow];
      this.#tie('reds', item.hashCode, values, [item]);
    }

    /** Registers a function that guides can call. */
    regGuide(
      key: string,
      callback?: Handler,
      thisObject: unknown = this,
      args?: unknown,
      thisArg?: unknown,
    ): void {
      if (callback) {
        this.#tie('guideCbs', key, [key, callback, thisObject, args, thisArg], [key], [callback, thisObject]);
      }
    }

    /** Opens a tip when the control is tapped. */
    attachTip(item: Item, type: number, data?: unknown, params?: unknown): void {
      if (item) this.#tie('tips', item.hashCode, [item, type, data, params], [item], [type, data, params]);
    }

    /** Adds a tap handler and a tap sound. The sound also plays if the handler closes the window. */
    onTap(control: Item, handler: (event: TouchEvent) => unknown, sound?: string): void {
      if (!control) return;
      this.bindSound(control, sound);
      this.addL(control, 'tap', handler);
    }

    /** Adds a tap sound to controls without a tap handler, such as tabs and lists. */
    bindSound(item: Item, clickSound?: string): void {
      if (item) this.#tie('sounds', item.hashCode, [item, clickSound], [item], [clickSound]);
    }

    /** Shows the red point with the code `type` on a control. Each call replaces the previous red point. */
    bindItem(item: Item, type: number, indices: readonly unknown[] = [], ...args: unknown[]): void {
      if (item) this.#tie('bindItems', item.hashCode, [item, type, indices, ...args], [item]);
    }

    unregUI(item: Item, name: string): void {
      if (item) this.#untie('uiNames', item.hashCode, [name, item]);
    }

    unregFunc(item: Item): void {
      if (item) this.#untie('funcs', item.hashCode, [item]);
    }

    unregRed(item: Item): void {
      if (item) this.#untie('reds', item.hashCode, [item]);
    }

    unregGuide(key: string): void {
      this.#untie('guideCbs', key, [key]);
    }

    detachTip(item: Item): void {
      if (item) this.#untie('tips', item.hashCode, [item]);
    }

    unbindSound(item: Item): void {
      if (item) this.#untie('sounds', item.hashCode, [item]);
    }

    unbindItem(item: Item): void {
      if (item) this.#untie('bindItems', item.hashCode, [item]);
    }

    protected override onRemovedFromStage(): void {
      super.onRemovedFromStage();
      for (const [kind, ties] of this.#ties) {
        for (const [key, { undo }] of [...ties]) this.#untie(kind, key, undo);
      }
    }

    /**
     * Registers a control, and stores the arguments `undo` for removing the registration. Does nothing if the
     * control is already registered with the same `values`.
     */
    #tie(
      kind: Kind,
      key: number | string,
      args: readonly unknown[],
      undo: readonly unknown[],
      values?: readonly unknown[],
    ): void {
      const ties = this.#ties.get(kind)!;
      const previous = ties.get(key);
      if (previous && values) {
        if (values.every((value, index) => value === previous.values[index])) return;
        this.#untie(kind, key, previous.undo);
      }
      registryOf(kind)?.[KINDS[kind].tie](...args);
      ties.set(key, { undo, values: values ?? [] });
    }

    #untie(kind: Kind, key: number | string, undo: readonly unknown[]): void {
      registryOf(kind)?.[KINDS[kind].untie](...undo);
      this.#ties.get(kind)!.delete(key);
    }
  };
}
