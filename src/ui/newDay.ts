import type { Container } from 'pixi.js';
import { DateUtils } from '#platform/core/DateUtils';
import { guarded } from '#platform/core/log';
import { TimerManager } from '#platform/core/TimerManager';
import { TabBar } from '#platform/kit/TabBar';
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

/** Refreshes the visible pages of a window. If the window has no pages, refreshes the whole window. */
export function renew(window: Container): void {
  const pages = pagesIn(window);
  for (const page of pages) page.renew();
  if (pages.length || !(window instanceof UIViewBase)) return;
  const tabs = tabBarsIn(window).map(bar => ({ bar, index: bar.selectedIndex }));
  window.updateIfReady();
  // Selects the previous tab again, because refreshing a window selects the tab with which it was opened.
  for (const { bar, index } of tabs) bar.choose(index);
}

function tabBarsIn(parent: Container): TabBar[] {
  return parent.children.flatMap(child => (child instanceof TabBar ? child : tabBarsIn(child)));
}

function pagesIn(parent: Container): StackViewBase[] {
  return parent.children.flatMap(child => {
    if (!child.visible) return [];
    const inner = pagesIn(child);
    return inner.length || !(child instanceof StackViewBase) ? inner : [child];
  });
}
