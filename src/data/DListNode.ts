/*
 * Keeps the links between neighbouring nodes consistent in both directions, while head, tail and
 * count are left to the list.
 */
import { classes } from '#platform/core/classes';

/** Node of a `DLinkedList`. Unused in this project, but kept for extensions. */
export class DListNode<T = unknown> {
  prev: DListNode<T> | undefined;
  next: DListNode<T> | undefined;

  constructor(public data: T) {}

  insertAfter(node: DListNode<T>): void {
    node.prev = this;
    node.next = this.next;
    if (this.next) this.next.prev = node;
    this.next = node;
  }

  insertBefore(node: DListNode<T>): void {
    node.next = this;
    node.prev = this.prev;
    if (this.prev) this.prev.next = node;
    this.prev = node;
  }

  unlink(): void {
    if (this.prev) this.prev.next = this.next;
    if (this.next) this.next.prev = this.prev;
    // Without links, a removed node that isn't the head is recognised by the list as no longer
    // having a place.
    this.prev = this.next = undefined;
  }

  toString(): string {
    return `[DListNode, data=${this.data}]`;
  }
}

classes.register('com.DListNode', DListNode);
