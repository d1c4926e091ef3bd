/*
 * Checks the linked list mainly by making the same changes to a list and to a plain array, then
 * comparing them. `content` reads the list from both ends, so a broken link shows up in either
 * direction. The remaining tests cover fixed cases: sort flags, splicing without a count, merging,
 * searching and iterators on removed nodes.
 */
import { expect, test } from 'vitest';
import { Random } from '#platform/core/Random';
import { DLinkedList } from './DLinkedList';
import type { DListIterator } from './DListIterator';

/** Returns the values, and checks the links in both directions. */
function content<T>(list: DLinkedList<T>): T[] {
  const back: T[] = [];
  // Walking back from the tail while adding at the front restores the forward order, which must
  // equal the walk from the head in `toArray`.
  for (let node = list.tail; node; node = node.prev) back.unshift(node.data);
  expect([back, list.size, list.isEmpty]).toEqual([list.toArray(), back.length, !back.length]);
  expect([list.head?.prev, list.tail?.next]).toEqual([undefined, undefined]);
  return back;
}

/**
 * With an `index` equal to the size, the iterator moves past the last node and has no node.
 */
function at<T>(list: DLinkedList<T>, index: number): DListIterator<T> {
  const iterator = list.getIterator();
  for (let i = 0; i < index; i++) iterator.forth();
  return iterator;
}

test('DLinkedList has the same content as an array after the same random changes', () => {
  const random = new Random(3);
  const below = (count: number) => Math.floor(random.range(0, count));
  const list = new DLinkedList<number>();
  const array: number[] = [];
  for (let step = 0; step < 800; step++) {
    const index = below(array.length + 1);
    const place = at(list, index);
    const isEnd = index === array.length;
    switch (below(9)) {
      case 0:
        list.append(step, -step);
        array.push(step, -step);
        break;
      case 1:
        list.prepend(step, -step);
        array.unshift(step, -step);
        break;
      case 2:
        list.insertAfter(place, step);
        // For an iterator past the end, `index + 1` exceeds the length. The array clamps it, so
        // both sides append.
        array.splice(index + 1, 0, step);
        break;
      case 3:
        list.insertBefore(place, step);
        // Without a node, `insertBefore` adds at the start, not at the end.
        array.splice(isEnd ? 0 : index, 0, step);
        break;
      case 4:
        expect(place.remove()).toBe(!isEnd);
        // The iterator has moved on to the next node. The array still holds the removed value
        // here, so the next one is at `index + 1`.
        expect(place.data).toBe(isEnd ? undefined : array[index + 1]);
        array.splice(index, 1);
        break;
      case 5:
        // The head goes first on both sides. With a single value, that gives the value and then
        // undefined.
        expect([list.removeHead(), list.removeTail()]).toEqual([array.shift(), array.pop()]);
        break;
      case 6: {
        const count = below(4);
        const values = [step, step].slice(below(3));
        const taken = list.splice(place, count, ...values);
        // Past the end, `splice` returns undefined and inserts nothing, so the array must stay
        // unchanged too.
        if (!isEnd) expect(content(taken!)).toEqual(array.splice(index, count, ...values));
        break;
      }
      case 7:
        list.reverse();
        array.reverse();
        break;
      default:
        list.sort();
        array.sort((a, b) => a - b);
    }
    expect(content(list)).toEqual(array);
  }
});

// Flags are sums: 18 is insertion plus descending, and 22 adds texts to that. The 8 alone selects
// no comparer, so the order stays. Next to a comparer, 16 reverses it, but 20 doesn't, because
// only exactly 16, with or without 2, counts there.
test.each<[unknown[], unknown[], (((a: any, b: any) => number) | number)[]]>([
  [[3, 10, 2], [2, 3, 10], []],
  [[3, 10, 2], [10, 3, 2], [18]],
  [[3, 10, 2], [10, 3, 2], [16]],
  [[3, 10, 2], [3, 10, 2], [8]],
  [['b', 'a', 'C', 'ab'], ['C', 'a', 'ab', 'b'], [4]],
  [['b', 'a', 'C', 'ab'], ['b', 'ab', 'a', 'C'], [22]],
  [['b', 'a', 'C', 'ab'], ['a', 'ab', 'b', 'C'], [12]],
  [['b', 'a', 'C', 'ab'], ['C', 'b', 'ab', 'a'], [30]],
  [['ccc', 'a', 'bb'], ['a', 'bb', 'ccc'], [(a, b) => a.length - b.length]],
  [
    ['ccc', 'a', 'bb'],
    ['ccc', 'bb', 'a'],
    [(a, b) => a.length - b.length, 16],
  ],
  [
    ['ccc', 'a', 'bb'],
    ['a', 'bb', 'ccc'],
    [(a, b) => a.length - b.length, 20],
  ],
])('sorts %j as %j with the arguments %j', (values, sorted, order) => {
  const list = new DLinkedList(...values);
  list.sort(...(order as [number, number]));
  expect(content(list)).toEqual(sorted);
});

test('splice without a count removes all values to the end, but nothing if the iterator is on the last node', () => {
  const list = new DLinkedList(1, 2, 3);
  expect(content(list.splice(at(list, 2))!)).toEqual([]);
  expect(content(list.splice(at(list, 1))!)).toEqual([2, 3]);
  expect(content(list)).toEqual([1]);
});

test('`merge` moves the nodes of other lists, and `concat` copies their values', () => {
  const a = new DLinkedList(1);
  const b = new DLinkedList(2, 3);
  const empty = new DLinkedList<number>();
  expect(content(a.concat(b, empty))).toEqual([1, 2, 3]);
  const second = b.head;
  // Must come after `concat`, because merging links the nodes of `a` and `b` into one chain. The
  // empty list in between is skipped.
  empty.merge(a, new DLinkedList(), b);
  expect(content(empty)).toEqual([1, 2, 3]);
  expect(empty.head?.next).toBe(second);
});

test('finds values from the start, from the end and from an iterator', () => {
  const list = new DLinkedList('a', 'b', 'a');
  expect(list.nodeOf('a')?.node).toBe(list.head);
  expect(list.lastNodeOf('a')?.node).toBe(list.tail);
  expect(list.nodeOf('a', at(list, 1))?.node).toBe(list.tail);
  expect([list.nodeOf('c'), list.nodeOf('a', new DLinkedList('a').getIterator())]).toEqual([
    undefined,
    undefined,
  ]);
});

test('an iterator on a removed node counts as being past the end', () => {
  const list = new DLinkedList(1, 2);
  const stale = list.getIterator();
  list.removeHead();
  // `removeHead` cleared the links of the node, and it is no longer the head, so the list finds no
  // place for it.
  expect([stale.remove(), list.splice(stale, 1)]).toEqual([false, undefined]);
  list.insertAfter(stale, 3);
  expect(content(list)).toEqual([2, 3]);
});

test('`toString` and `dump` describe lists, iterators and nodes', () => {
  const list = new DLinkedList('x');
  expect(list.dump()).toBe('DLinkedList, has 1 node\n|< Head\n\tx\nTail >|');
  expect(`${list} ${list.getIterator()} ${list.head}`).toBe(
    '[DLinkedList > has 1 nodes] {DListIterator, data=x} [DListNode, data=x]',
  );
  list.clear();
  expect([list.join(','), list.dump(), list.removeTail()]).toEqual(['', 'DLinkedList, empty', undefined]);
});
