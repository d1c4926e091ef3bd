import type { Container } from 'pixi.js';
import { DateUtils } from '#platform/core/DateUtils';
import { guarded } from '#platform/core/log';
import { TimerManager } from '#platform/core/TimerManager';
import { List } from '#platform/kit/List';
import { UIViewBase } from '#platform/views/UIViewBase';
import { StackViewBase } from './StackViewBase';
import { UI } from './UI';

const CHECK_MS = 500;
/** Delay of the refresh after midnight. By then, the server has sent the values of the new day. */
const SYNC_MS = 2000;

/** Refreshes all open windows when a new day begins. */
export function followDays(): void {
  let day = dayOf();
  let since = 0;
  TimerManager.addCycleTask(
    CHECK_MS,
    () => {
      const today = dayOf();
      if (today !== day) since = DateUtils.clientNow;
      day = today;
      if (!since || DateUtils.clientNow - since < SYNC_MS) return;
      since = 0;
      for (const window of UI.in.opened) guarded(() => renew(window), undefined);
    },
    followDays,
    0,
    'followDays',
  );
}

const dayOf = () => DateUtils.serverDateTime?.getDate();

/**
 * Refreshes the visible pages of a window. If the window has no pages, refreshes the whole window. Then selects the
 * same tabs and records again, because the refresh can change the selection.
 */
export function renew(window: Container): void {
  const selections = listsIn(window).map(list => ({
    list,
    index: list.selectedIndex,
    item: list.selectedItem,
  }));
  const pages = pagesIn(window);
  for (const page of pages) page.renew();
  if (!pages.length && window instanceof UIViewBase) window.updateIfReady();
  for (const { list, index, item } of selections) {
    // Only selects the row again if the refresh has selected another one. In a menu, selecting a row would open the
    // window of the row.
    const isReset = list.selectedIndex >= 0 && list.selectedIndex !== index;
    const now = list.collection?.indexOf(item) ?? -1;
    if (isReset && now >= 0 && !list.multiSelect) list.choose(now);
  }
}

/** Returns the lists and tab bars of a window, but not those inside of rows. */
function listsIn(parent: Container): List[] {
  return parent.children.flatMap(child => (child instanceof List ? child : listsIn(child)));
}

function pagesIn(parent: Container): StackViewBase[] {
  return parent.children.flatMap(child => {
    if (!child.visible) return [];
    const inner = pagesIn(child);
    return inner.length || !(child instanceof StackViewBase) ? inner : [child];
  });
}
