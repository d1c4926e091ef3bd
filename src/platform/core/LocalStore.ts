import { classes } from './classes';

/**
 * Texts kept on the device. Where the browser refuses to keep them (private windows, a full store), they
 * last for the run.
 */
export class LocalStore {
  private static readonly refused = new Map<string, string>();

  static get(key: string): string | undefined {
    const text = LocalStore.refused.get(key);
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
      LocalStore.refused.delete(key);
    } catch {
      LocalStore.refused.set(key, text);
    }
  }
}

classes.register('core.LocalStore', LocalStore);
