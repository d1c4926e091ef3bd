import { classes } from '../core/classes';
import { Listeners } from '../core/Listeners';

/** What happened to a collection: which rows a list has to draw again. */
export interface CollectionChange {
  readonly kind: 'all' | 'refresh' | 'add' | 'remove' | 'replace' | 'update';
  readonly index: number;
}

/** The records of a list, compared by identity: screens write into records and fill again. */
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

  /** Takes a copy; every row is drawn again, also with the same records. */
  replaceAll(items?: readonly T[] | null): void {
    this.#items = [...(items ?? [])];
    this.#tell('all');
  }

  /** Other records while the player looks at them: those that he sees keep their places, and new ones follow. */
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

  /** Draws the row of a record that has changed inside. */
  refreshItem(item: T): void {
    const index = this.#items.indexOf(item);
    if (index >= 0) this.#tell('update', index);
  }

  /** Draws all rows again, in the order in which they stand. */
  refresh(): void {
    this.#tell('refresh');
  }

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
