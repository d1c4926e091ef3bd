import { guarded } from './log';

export type Handler = (...args: any[]) => unknown;

interface Entry {
  fn: Handler;
  owner: unknown;
  once: boolean;
  removed: boolean;
  /** The delivery during which it was added; see `beginEvent`. */
  born: number;
}

let event = 0;

/**
 * The listeners of one event. Each is called in the order of adding; during delivery others may be added
 * (they wait for the next one) or removed (they are passed over).
 */
export class Listeners {
  private entries: Entry[] = [];
  /** The list that a delivery walks right now: the first change meanwhile goes on with a copy. */
  private walked: Entry[] | undefined = undefined;

  /**
   * Numbers an event that visits several objects in turn. Handed to `emit`, it leaves out what was added
   * since: a tap that opens a window must not reach the window's own "next tap anywhere".
   */
  static beginEvent(): number {
    return ++event;
  }

  get size(): number {
    return this.entries.length;
  }

  /** A repeated add of the same function and owner counts once. */
  add(fn: Handler, owner?: unknown, once = false): void {
    if (this.find(fn, owner) >= 0) return;
    this.spareWalked();
    this.entries.push({ fn, owner, once, removed: false, born: event });
  }

  remove(fn: Handler, owner?: unknown): void {
    const index = this.find(fn, owner);
    if (index < 0) return;
    this.entries[index].removed = true;
    this.spareWalked();
    this.entries.splice(index, 1);
  }

  /** Leaves only what this owner listens to. */
  keepOnly(owner: unknown): void {
    for (const entry of [...this.entries]) if (entry.owner !== owner) this.remove(entry.fn, entry.owner);
  }

  clear(): void {
    for (const entry of this.entries) entry.removed = true;
    this.entries = [];
  }

  /** Returns after every listener has run. `halted` is asked before each, to stop half-way. */
  emit(args: any[], halted?: () => boolean, begun = Number.POSITIVE_INFINITY): void {
    const entries = this.entries;
    if (!entries.length) return;
    const outer = this.walked;
    this.walked = entries;
    for (const entry of entries) {
      if (entry.removed || entry.born >= begun) continue;
      if (halted?.()) break;
      if (entry.once) this.remove(entry.fn, entry.owner);
      guarded(entry.fn, entry.owner, ...args);
    }
    this.walked = outer;
  }

  private spareWalked(): void {
    if (this.entries === this.walked) this.entries = this.entries.slice();
  }

  private find(fn: Handler, owner: unknown): number {
    return this.entries.findIndex(entry => entry.fn === fn && entry.owner === owner);
  }
}
