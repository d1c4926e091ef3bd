import type { Container } from 'pixi.js';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { guarded } from '#platform/core/log';
import { TimerManager } from '#platform/core/TimerManager';
import { TabBar } from '#platform/kit/TabBar';
import { UIViewBase } from '#platform/views/UIViewBase';
import { StackViewBase } from './StackViewBase';
import { UI } from './UI';

declare module '#platform/core/App' {
  interface AppEvents {
    /** For small parts beside the windows, which show the day themselves. */
    newDay: undefined;
  }
}

const LOOK_MS = 500;
/** By then the server has sent the new day's counts. */
const PATIENCE_MS = 2000;

/** What is open when a day ends shows the next one, as if it were opened then. */
export function followDays(): void {
  let day = dayOf();
  let since = 0;
  TimerManager.addCycleTask(
    LOOK_MS,
    () => {
      const today = dayOf();
      if (today !== day) since = DateUtils.clientNow;
      day = today;
      if (!since || DateUtils.clientNow - since < PATIENCE_MS) return;
      since = 0;
      for (const window of UI.in.opened) guarded(() => renew(window), undefined);
      App.dispatch('newDay');
    },
    followDays,
    0,
    'followDays',
  );
}

const dayOf = () => DateUtils.serverDateTime?.getDate();

/** The innermost pages that show; a window without pages as a whole. */
export function renew(window: Container): void {
  const pages = pagesIn(window);
  for (const page of pages) page.renew();
  if (pages.length || !(window instanceof UIViewBase)) return;
  const tabs = tabBarsIn(window).map(bar => ({ bar, index: bar.selectedIndex }));
  window.updateIfReady();
  // It begins with its opener's tab again.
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
