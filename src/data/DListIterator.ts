import { classes } from '#platform/core/classes';
import type { DLinkedList } from './DLinkedList';
import type { DListNode } from './DListNode';

/**
 * Position in a `DLinkedList`. Has no node before the start and after the end of the list. Unused in this project, but
 * kept for extensions.
 */
export class DListIterator<T = unknown> {
  constructor(
    readonly list: DLinkedList<T>,
    public node: DListNode<T> | undefined = list.head,
  ) {}

  get valid(): boolean {
    return this.node !== undefined;
  }

  get data(): T | undefined {
    return this.node?.data;
  }
  set data(value: T) {
    if (this.node) this.node.data = value;
  }

  start(): void {
    this.node = this.list.head;
  }

  end(): void {
    this.node = this.list.tail;
  }

  /** Returns the current value and moves to the next node. */
  next(): T | undefined {
    const { data } = this;
    this.forth();
    return data;
  }

  hasNext(): boolean {
    return this.valid;
  }

  forth(): void {
    this.node = this.node?.next;
  }

  back(): void {
    this.node = this.node?.prev;
  }

  remove(): boolean {
    return this.list.remove(this);
  }

  toString(): string {
    return `{DListIterator, data=${this.node ? this.node.data : 'null'}}`;
  }
}

classes.register('com.DListIterator', DListIterator);
