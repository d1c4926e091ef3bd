import { guarded } from './log';

export type Handler = (...args: any[]) => unknown;

interface Entry {
  fn: Handler;
  owner: unknown;
  once: boolean;
  removed: boolean;
  /** Number of the event during which the listener was added; see `beginEvent`. */
  born: number;
}

/** Number of the latest event. */
let event = 0;

/**
 * The listeners of one event, called in the order of adding. Listeners that are added while `emit` runs are first
 * called by the next `emit`. Removed listeners are skipped.
 */
export class Listeners {
  #entries: Entry[] = [];
  /** The list that `emit` is iterating over. Changes during that time are made to a copy. */
  #iterated: Entry[] | undefined;

  /**
   * Returns a number for an event that several objects receive in turn. With this number, `emit` skips
   * listeners that were added during the event. So a tap that opens a window doesn't also close the window.
   */
  static beginEvent(): number {
    return ++event;
  }

  get size(): number {
    return this.#entries.length;
  }

  /** Adding the same function and owner again has no effect. */
  add(fn: Handler, owner?: unknown, once = false): void {
    if (this.#find(fn, owner) >= 0) return;
    this.#copyIfIterated();
    this.#entries.push({ fn, owner, once, removed: false, born: event });
  }

  remove(fn: Handler, owner?: unknown): void {
    const index = this.#find(fn, owner);
    if (index < 0) return;
    this.#entries[index].removed = true;
    this.#copyIfIterated();
    this.#entries.splice(index, 1);
  }

  /** Removes all listeners that don't belong to `owner`. */
  keepOnly(owner: unknown): void {
    for (const entry of [...this.#entries]) if (entry.owner !== owner) this.remove(entry.fn, entry.owner);
  }

  clear(): void {
    for (const entry of this.#entries) entry.removed = true;
    this.#entries = [];
  }

  /**
   * Calls all listeners. Before each call, `halted` is checked; if it returns true, the remaining listeners are
   * skipped. `begun` is a number from `beginEvent`.
   */
  emit(args: any[], halted?: () => boolean, begun = Number.POSITIVE_INFINITY): void {
    const entries = this.#entries;
    if (!entries.length) return;
    const outer = this.#iterated;
    this.#iterated = entries;
    for (const entry of entries) {
      if (entry.removed || entry.born >= begun) continue;
      if (halted?.()) break;
      if (entry.once) this.remove(entry.fn, entry.owner);
      guarded(entry.fn, entry.owner, ...args);
    }
    this.#iterated = outer;
  }

  #copyIfIterated(): void {
    if (this.#entries === this.#iterated) this.#entries = this.#entries.slice();
  }

  #find(fn: Handler, owner: unknown): number {
    return this.#entries.findIndex(entry => entry.fn === fn && entry.owner === owner);
  }
}
