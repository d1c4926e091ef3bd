import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';

interface GuideFunction {
  readonly key: string;
  readonly callback: Handler;
  readonly thisObject?: unknown;
  /** In place of those that the step gives; a function, called on `thisArg`, makes them from those. */
  readonly args?: readonly unknown[] | ((...given: any[]) => readonly unknown[]);
  readonly thisArg?: unknown;
}

/** What the open screens offer to guides, and what the guides point at. */
export class GuideManager {
  static readonly #functions = new Map<string, GuideFunction>();
  static readonly #relateUIs = new Map<object, string>();

  static regGuide(
    key: string,
    callback: Handler,
    thisObject?: unknown,
    args?: GuideFunction['args'],
    thisArg?: unknown,
  ): void {
    GuideManager.#functions.set(key, { key, callback, thisObject, args, thisArg });
  }

  static getGuide(key: string): GuideFunction | undefined {
    return GuideManager.#functions.get(key);
  }

  static unregGuide(key: string): void {
    GuideManager.#functions.delete(key);
  }

  static addRelateUI(item: object, name: string): void {
    GuideManager.#relateUIs.set(item, name);
  }

  static removeRelateUI(item: object): void {
    GuideManager.#relateUIs.delete(item);
  }

  /** Nothing in this game asks for it. */
  static existRelateUI(text: string): boolean {
    return GuideManager.getRelateUI(text) !== undefined;
  }

  /** The first name with this text in it that a guide points at, or waits for. */
  static getRelateUI(text: string): string | undefined {
    return [...GuideManager.#relateUIs.values()].find(name => name.includes(text));
  }
}

classes.register('GuideManager', GuideManager);
