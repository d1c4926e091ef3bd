import { classes } from './classes';

/**
 * Strings stored on the device. If the browser refuses to store them (in private windows, or if the storage
 * is full), they are kept in memory until the page closes.
 */
export class LocalStore {
  static readonly #refused = new Map<string, string>();

  static get(key: string): string | undefined {
    const text = LocalStore.#refused.get(key);
    if (text !== undefined) return text;
    try {
      return localStorage.getItem(key) ?? undefined;
    } catch {
      return undefined;
    }
  }

  static set(key: string, text: string): void {
    try {
      localStorage.setItem(key, text);
      LocalStore.#refused.delete(key);
    } catch {
      LocalStore.#refused.set(key, text);
    }
  }
}

classes.register('core.LocalStore', LocalStore);
