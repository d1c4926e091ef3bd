import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';

interface GuideFunction {
  readonly key: string;
  readonly callback: Handler;
  readonly thisObject?: unknown;
  /** Replaces the step's arguments. A function is called on `thisArg` and computes them from the step's. */
  readonly args?: readonly unknown[] | ((...given: any[]) => readonly unknown[]);
  readonly thisArg?: unknown;
}

/** Registry of the functions that open screens offer to guides, and of the controls that guides point at. */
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

  /** Not used by the client itself. */
  static existRelateUI(text: string): boolean {
    return GuideManager.getRelateUI(text) !== undefined;
  }

  /** Returns the first control name that contains the text, among those that guides point at. */
  static getRelateUI(text: string): string | undefined {
    return [...GuideManager.#relateUIs.values()].find(name => name.includes(text));
  }
}

classes.register('GuideManager', GuideManager);
