import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';

interface GuideFunction {
  readonly key: string;
  readonly callback: Handler;
  readonly thisObject?: unknown;
  /**
   * Arguments that `callback` receives instead of those from the guide's step. If `args` is a function, it is
   * called with the arguments from the step and returns the new ones.
   */
  readonly args?: readonly unknown[] | ((...given: any[]) => readonly unknown[]);
  readonly thisArg?: unknown;
}

/** Contains the functions that guides can call, and the names of the controls at which a guide is shown. */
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

  /** Only used by tests, but kept for extensions. */
  static existRelateUI(text: string): boolean {
    return GuideManager.getRelateUI(text) !== undefined;
  }

  /**
   * Searches the names of all controls at which a guide is shown. Returns the first name that contains
   * `text`.
   */
  static getRelateUI(text: string): string | undefined {
    return [...GuideManager.#relateUIs.values()].find(name => name.includes(text));
  }
}

classes.register('GuideManager', GuideManager);
