import type { Container } from 'pixi.js';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { DateUtils } from '#platform/core/DateUtils';
import { Functor } from '#platform/core/Functor';
import { guarded } from '#platform/core/log';
import { TimerManager } from '#platform/core/TimerManager';
import { screen } from '#platform/engine/screen';
import { Group } from '#platform/kit/Group';
import { List } from '#platform/kit/List';
import { UIViewBase } from '#platform/views/UIViewBase';
import { StackViewBase } from './StackViewBase';
import { UI } from './UI';
import { StepNumView } from './widgets/StepNumView';

const CHECK_MS = 500;
const HALF_HOUR = 1_800_000;
/** Delay of the refresh in milliseconds. After midnight, the server has sent the values of the new day by then. */
const SYNC_MS = 2000;
/** Milliseconds in which the server answers the requests of a refreshed page. */
const ANSWER_MS = 500;

/** Milliseconds in which touches are ignored at midnight. The first half second or second is before midnight. */
const MIDNIGHT_MS = 2500;

/** Ignores touches at midnight. Otherwise a tap could pay a price of the new day that hasn't arrived yet. */
const pauseAtMidnight = () => screen.stage?.touch.ignore(MIDNIGHT_MS);

const halfHour = () => Math.floor(DateUtils.serverNow / HALF_HOUR);

/** Refreshes all open windows each half hour, because days and the hours of activities begin and end then. */
export function renewEachHalfHour(): void {
  let last = halfHour();
  const check = () => {
    if (halfHour() === last) return;
    last = halfHour();
    Functor.delay(renewAll, SYNC_MS);
  };
  TimerManager.addCycleTask(CHECK_MS, check, null, 0, 'renewEachHalfHour');
  CronTriggerUtils.registerTriggerTime(23, 59, pauseAtMidnight, undefined, 59);
}

function renewAll(): void {
  for (const window of UI.in.opened) {
    if (window instanceof UIViewBase && window.isRenewed) guarded(() => renew(window), undefined);
  }
}

/**
 * Refreshes the visible pages of a window. If the window has no pages, refreshes the whole window. Then selects the
 * same tabs, records and numbers again, and scrolls to the same places, because the refresh can change them.
 */
export function renew(window: Container): void {
  const selections = listsIn(window).map(list => ({
    list,
    index: list.selectedIndex,
    item: list.selectedItem,
  }));
  const places = scrolledIn(window).map(group => ({ group, scrollH: group.scrollH, scrollV: group.scrollV }));
  const scrollBack = () => {
    for (const { group, scrollH, scrollV } of places)
      if (!group.scrollH && !group.scrollV) {
        group.scrollH = scrollH;
        group.scrollV = scrollV;
      }
  };
  const numbers = numbersIn(window).map(control => ({ control, num: control.num }));
  const pages = pagesIn(window);
  for (const page of pages) page.renew();
  if (!pages.length && window instanceof UIViewBase) window.updateIfReady();
  for (const { list, index, item } of selections) {
    // In a menu, selecting a row would open the window of the row. A menu keeps its selected index, and can be without
    // a selected row.
    const isMenu = list.selectedIndex === index && !list.needSelection;
    const isReset = list.selectedIndex >= 0 && list.selectedItem !== item && !isMenu;
    const now = list.collection?.indexOf(item) ?? -1;
    if (isReset && now >= 0 && !list.multiSelect) list.choose(now);
  }
  for (const { control, num } of numbers)
    control.num = Math.max(control.minimum, Math.min(num, control.maximum));
  scrollBack();
  // Some pages scroll to the start again when the server has answered.
  Functor.delay(scrollBack, ANSWER_MS);
}

/** Returns all parts of a window that have been scrolled. */
function scrolledIn(parent: Container): Group[] {
  return parent.children.flatMap(child => {
    const isScrolled = child instanceof Group && (child.scrollH || child.scrollV);
    return isScrolled ? [child, ...scrolledIn(child)] : scrolledIn(child);
  });
}

/** Returns the lists and tab bars of a window, but not those inside of rows. */
function listsIn(parent: Container): List[] {
  return parent.children.flatMap(child => (child instanceof List ? child : listsIn(child)));
}

/** Returns the controls with which the player has chosen a number, for example of items to use. */
function numbersIn(parent: Container): StepNumView[] {
  return parent.children.flatMap(child => (child instanceof StepNumView ? child : numbersIn(child)));
}

function pagesIn(parent: Container): StackViewBase[] {
  return parent.children.flatMap(child => {
    if (!child.visible) return [];
    const inner = pagesIn(child);
    return inner.length || !(child instanceof StackViewBase) ? inner : [child];
  });
}
