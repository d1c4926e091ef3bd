import { classes } from '../core/classes';
import { Listeners } from '../core/Listeners';

/** Describes a change of a collection, so that lists can update their rows. */
export interface CollectionChange {
  readonly kind: 'all' | 'refresh' | 'add' | 'remove' | 'replace' | 'update';
  /** Index of the changed record, or −1 if all records may have changed. */
  readonly index: number;
}

/** Records of a list. They are compared by identity. */
export class ListCollection<T = any> {
  #items: T[];
  readonly #changed = new Listeners();

  constructor(items: readonly T[] = []) {
    this.#items = [...items];
  }

  get length(): number {
    return this.#items.length;
  }

  itemAt(index: number): T | undefined {
    return this.#items[index];
  }

  indexOf(item: T): number {
    return this.#items.indexOf(item);
  }

  /** Replaces all records with a copy of the given list, and updates all rows even if the records are the same. */
  replaceAll(items?: readonly T[] | null): void {
    this.#items = [...(items ?? [])];
    this.#tell('all');
  }

  /**
   * Replaces the records of a visible list. Records that remain keep their order, and new ones are added at
   * the end.
   */
  renew(items: readonly T[] = []): void {
    const wanted = new Set(items);
    const staying = new Set(this.#items.filter(item => wanted.has(item)));
    this.replaceAll([...staying, ...items.filter(item => !staying.has(item))]);
  }

  add(item: T, index = this.#items.length): void {
    const at = Math.max(0, Math.min(index, this.#items.length));
    this.#items.splice(at, 0, item);
    this.#tell('add', at);
  }

  remove(index: number): T | undefined {
    if (!(index in this.#items)) return undefined;
    const [item] = this.#items.splice(index, 1);
    this.#tell('remove', index);
    return item;
  }

  replaceAt(index: number, item: T): void {
    if (!(index in this.#items)) return;
    this.#items[index] = item;
    this.#tell('replace', index);
  }

  /** Updates the row of a record whose fields have changed. */
  refreshItem(item: T): void {
    const index = this.#items.indexOf(item);
    if (index >= 0) this.#tell('update', index);
  }

  /** Updates all rows. Used when fields of several records have changed. */
  refresh(): void {
    this.#tell('refresh');
  }

  /** Listens to "collectionChange", which is raised after each change. */
  addListener(_type: 'collectionChange', fn: (change: CollectionChange) => void, owner?: unknown): void {
    this.#changed.add(fn, owner);
  }

  removeListener(_type: 'collectionChange', fn: (change: CollectionChange) => void, owner?: unknown): void {
    this.#changed.remove(fn, owner);
  }

  [Symbol.iterator](): Iterator<T> {
    return this.#items[Symbol.iterator]();
  }

  #tell(kind: CollectionChange['kind'], index = -1): void {
    this.#changed.emit([{ kind, index }]);
  }
}

classes.register('ListCollection', ListCollection);
