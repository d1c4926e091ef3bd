import { classes } from '#platform/core/classes';
import { DListIterator } from './DListIterator';
import { DListNode } from './DListNode';

type Comparer<T = any> = (a: T, b: T) => number;

/** Flags for `sort`. */
const INSERTION = 2;
const TEXTS = 4;
const IGNORE_CASE = 8;
const DESCENDING = 16;

const numbers: Comparer = (a, b) => a - b;
const texts: Comparer<string> = (a, b) => {
  if (a === b) return 0;
  return a < b ? -1 : 1;
};
const textsAnyCase: Comparer = (a, b) => texts(String(a).toLowerCase(), String(b).toLowerCase());
const reversed =
  (comparer: Comparer): Comparer =>
  (a, b) =>
    comparer(b, a);

/** Returns the comparer for a combination of flags, or undefined if the flags don't select one. */
function comparerOf(flags: number): Comparer | undefined {
  if (flags & TEXTS) {
    const known = flags & ~INSERTION;
    if (known === (TEXTS | DESCENDING)) return reversed(texts);
    if (known === (TEXTS | IGNORE_CASE)) return textsAnyCase;
    return known === (TEXTS | IGNORE_CASE | DESCENDING) ? reversed(textsAnyCase) : texts;
  }
  if (flags & INSERTION) return flags === (INSERTION | DESCENDING) ? reversed(numbers) : numbers;
  return flags & DESCENDING ? reversed(numbers) : undefined;
}

/**
 * Doubly linked list. Values can be added and removed while iterators point into the list. Unused in this project, but
 * kept for extensions.
 */
export class DLinkedList<T = unknown> {
  head: DListNode<T> | undefined;
  tail: DListNode<T> | undefined;
  #count = 0;

  constructor(...values: T[]) {
    this.append(...values);
  }

  get size(): number {
    return this.#count;
  }

  get isEmpty(): boolean {
    return this.#count === 0;
  }

  /** Adds values at the end. Returns the node of the first added value. */
  append(...values: T[]): DListNode<T> | undefined {
    const nodes = values.map(value => this.#link(new DListNode(value), this.tail));
    return nodes[0];
  }

  /** Adds values at the start, in the given order. Returns the node of the last added value. */
  prepend(...values: T[]): DListNode<T> | undefined {
    let node: DListNode<T> | undefined;
    for (const value of values) node = this.#link(new DListNode(value), node);
    return node;
  }

  /** Inserts a value after the iterator's node. If the iterator has no node, adds the value at the end. */
  insertAfter(iterator: DListIterator<T>, value: T): DListNode<T> | undefined {
    if (iterator.list !== this) return undefined;
    return this.#link(new DListNode(value), this.#placeOf(iterator) ?? this.tail);
  }

  /** Inserts a value before the iterator's node. If the iterator has no node, adds the value at the start. */
  insertBefore(iterator: DListIterator<T>, value: T): DListNode<T> | undefined {
    if (iterator.list !== this) return undefined;
    return this.#link(new DListNode(value), this.#placeOf(iterator)?.prev);
  }

  /** Removes the iterator's node and moves the iterator to the next node. */
  remove(iterator: DListIterator<T>): boolean {
    const node = this.#placeOf(iterator);
    if (!node) return false;
    iterator.forth();
    this.unlink(node);
    return true;
  }

  removeHead(): T | undefined {
    const { head } = this;
    if (head) this.unlink(head);
    return head?.data;
  }

  removeTail(): T | undefined {
    const { tail } = this;
    if (tail) this.unlink(tail);
    return tail?.data;
  }

  /** Moves the nodes of the given lists to the end of this list. The given lists can't be used afterwards. */
  merge(...lists: DLinkedList<T>[]): void {
    for (const list of lists) {
      const { head, tail } = list;
      if (!head) continue;
      head.prev = this.tail;
      if (this.tail) this.tail.next = head;
      else this.head = head;
      this.tail = tail;
      this.#count += list.#count;
    }
  }

  concat(...lists: DLinkedList<T>[]): DLinkedList<T> {
    return new DLinkedList(...[this, ...lists].flatMap(list => list.toArray()));
  }

  /**
   * Sorts the list by a comparer or by a sum of flags. By default, values are compared as numbers. Flags: 2 insertion
   * sort, 4 compare as texts, 8 ignore case, 16 descending. Equal values keep their order.
   */
  sort(comparer?: Comparer<T> | number, flags = 0): void {
    let order: Comparer | undefined = numbers;
    if (typeof comparer === 'number') order = comparerOf(comparer);
    else if (comparer) order = (flags & ~INSERTION) === DESCENDING ? reversed(comparer) : comparer;
    if (!order || this.#count < 2) return;
    this.#relink(this.#nodes().sort((a, b) => order(a.data, b.data)));
  }

  reverse(): void {
    this.#relink(this.#nodes().reverse());
  }

  nodeOf(value: T, from?: DListIterator<T>): DListIterator<T> | undefined {
    return this.#search(value, 'next', from, this.head);
  }

  lastNodeOf(value: T, from?: DListIterator<T>): DListIterator<T> | undefined {
    return this.#search(value, 'prev', from, this.tail);
  }

  /**
   * Removes up to `count` values, starting with the iterator's value, and inserts `values` in their place. Returns the
   * removed values. Without a count, removes all values to the end of the list, but nothing if the iterator is on the
   * last node.
   */
  splice(iterator: DListIterator<T>, count?: number, ...values: T[]): DLinkedList<T> | undefined {
    let node = this.#placeOf(iterator);
    if (!node) return undefined;
    const taken = new DLinkedList<T>();
    if (count === undefined && node === this.tail) return taken;
    let place = node.prev;
    for (let left = count ?? this.#count; node && left > 0; left--) {
      const { next }: DListNode<T> = node;
      this.unlink(node);
      taken.append(node.data);
      node = next;
    }
    for (const value of values) place = this.#link(new DListNode(value), place);
    return taken;
  }

  contains(value: T): boolean {
    return this.nodeOf(value) !== undefined;
  }

  clear(): void {
    this.head = this.tail = undefined;
    this.#count = 0;
  }

  getIterator(): DListIterator<T> {
    return new DListIterator(this);
  }

  getListIterator(): DListIterator<T> {
    return this.getIterator();
  }

  toArray(): T[] {
    return this.#nodes().map(node => node.data);
  }

  join(separator: string): string {
    return this.toArray().join(separator);
  }

  toString(): string {
    return `[DLinkedList > has ${this.#count} nodes]`;
  }

  dump(): string {
    if (!this.#count) return 'DLinkedList, empty';
    const title = `DLinkedList, has ${this.#count} node${this.#count === 1 ? '' : 's'}`;
    return [title, '|< Head', ...this.toArray().map(value => `\t${value}`), 'Tail >|'].join('\n');
  }

  /** Inserts a node after the node `after`, or at the start if `after` is undefined. */
  #link(node: DListNode<T>, after: DListNode<T> | undefined): DListNode<T> {
    if (after) after.insertAfter(node);
    else this.head?.insertBefore(node);
    if (!node.prev) this.head = node;
    if (!node.next) this.tail = node;
    this.#count++;
    return node;
  }

  /** Returns the iterator's node, or undefined if that node was removed from the list. */
  #placeOf({ list, node }: DListIterator<T>): DListNode<T> | undefined {
    return list === this && (node === this.head || node?.prev) ? node : undefined;
  }

  private unlink(node: DListNode<T>): void {
    if (node === this.head) this.head = node.next;
    if (node === this.tail) this.tail = node.prev;
    node.unlink();
    this.#count--;
  }

  #nodes(): DListNode<T>[] {
    const nodes: DListNode<T>[] = [];
    for (let node = this.head; node; node = node.next) nodes.push(node);
    return nodes;
  }

  #relink(nodes: DListNode<T>[]): void {
    nodes.forEach((node, index) => {
      node.prev = nodes[index - 1];
      node.next = nodes[index + 1];
    });
    this.head = nodes[0];
    this.tail = nodes.at(-1);
  }

  #search(
    value: T,
    direction: 'next' | 'prev',
    from: DListIterator<T> | undefined,
    end: DListNode<T> | undefined,
  ): DListIterator<T> | undefined {
    if (from && from.list !== this) return undefined;
    let node = from ? from.node : end;
    while (node && node.data !== value) node = node[direction];
    return node && new DListIterator(this, node);
  }
}

classes.register('com.DLinkedList', DLinkedList);
