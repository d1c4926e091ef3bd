import type { Component } from '#platform/kit/Component';
import type { List } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { Scroller } from '#platform/kit/Scroller';

/**
 * Distributes the items over the width of `limit` columns. If there are fewer items, the gaps between them
 * are wider. Unused in this project, but kept for extensions.
 */
export function adjustListWH(
  list: List,
  limit: number,
  gapFactor = 0,
  rowGap = 0,
  columnsByCount?: Readonly<Record<number, number>>,
): void {
  const count = list.elementCount;
  if (!count) return;
  const columns = columnsByCount?.[count] ?? Math.min(limit, count);
  const rows = Math.max(1, Math.ceil(count / columns));
  const gap = Math.ceil(limit / columns) * gapFactor;
  list.layout = new GridLayout({ columns, rows, gap, rowGap, justify: 'gaps' });
}

/**
 * Updates the two arrows of a list with pages. An arrow that leads to no page is disabled if `mode` is 1,
 * otherwise hidden. If the list has only one page, both arrows are disabled with `disableSingle`, otherwise hidden.
 */
export function changePageBtns(
  page: number,
  first: number,
  last: number,
  previous: Component,
  next: Component,
  mode = 1,
  disableSingle = false,
): void {
  const isSingle = page === 1 && last <= 1;
  const disables = isSingle ? disableSingle : mode === 1;
  const property = disables ? 'enabled' : 'visible';
  // The list may have had only one page before, which hides both arrows.
  if (page === 1 && !isSingle && disables) previous.visible = next.visible = true;
  previous[property] = page !== 1 && page > first;
  next[property] = !isSingle && (page <= first || page < last);
}

/** Scrolls an entry to the start of the visible area. */
export function scrollToIndex(scroller: Scroller, index: number, direction: 'V' | 'H'): void {
  const list = scroller.viewport as List | undefined;
  if (!list?.elementCount) return;
  scroller.stopScroll();
  const isVertical = direction === 'V';
  const content = isVertical ? list.contentHeight : list.contentWidth;
  const shown = isVertical ? scroller.height : scroller.width;
  const position = Math.max(0, Math.min((content / list.elementCount) * index, content - shown));
  list[isVertical ? 'scrollV' : 'scrollH'] = position;
}

/** Picture in a moving row: `att1` is the length of the picture, `att2` its position. */
export interface LoopState {
  readonly att1: number;
  att2: number;
}

/**
 * Moves a row of pictures by `step`. Pictures that leave the row on one side are added on the other side. Unused in this
 * project, but kept for extensions.
 */
export function loopPic(
  pictures: readonly { x: number; y: number }[],
  limit: number,
  _unused: unknown,
  step: number,
  axis: number,
  direction: number,
  states: readonly LoopState[],
): void {
  for (const [index, picture] of pictures.entries()) {
    const state = states[index];
    const before = step - state.att1;
    state.att2 += direction === 1 ? step : -step;
    if (direction === 1 && state.att2 > limit) state.att2 = before;
    else if (direction !== 1 && state.att2 < before) state.att2 = limit;
    picture[axis === 1 ? 'x' : 'y'] = state.att2;
  }
}

/**
 * Returns an object that provides the first `window` entries of a list. `forward` moves entries from the start of
 * the list to its end. `backward` moves entries from the end to the start, and reverses their order. Unused in this
 * project, but kept for extensions.
 */
export function getCircularArray<T>(list: readonly T[], window = 5, shift = 0) {
  const ring = [...list];
  const view = {
    forward: (count = 1) => ring.push(...ring.splice(0, count)),
    backward: (count = 1) => ring.unshift(...ring.splice(Math.max(0, ring.length - count)).reverse()),
    getData: () => ring.slice(0, window),
  };
  if (shift > 0) view.forward(shift);
  else if (shift < 0) view.backward(-shift);
  return view;
}

/** Returns whether two lists have the same entries. Unused in this project, but kept for extensions. */
export function ArrayEquals(a?: readonly unknown[] | null, b?: readonly unknown[] | null): boolean {
  if (!a || !b || a.length !== b.length) return false;
  return a.every((entry, index) => {
    const other = b[index];
    return entry === other || (Array.isArray(entry) && Array.isArray(other) && ArrayEquals(entry, other));
  });
}
