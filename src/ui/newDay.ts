import type { Container } from 'pixi.js';
import { moment } from '#data/moment';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { callAhead } from '#platform/core/frame';
import { guarded } from '#platform/core/log';
import { NumberUtils } from '#platform/core/NumberUtils';
import { TimerManager } from '#platform/core/TimerManager';
import { isDisplayed } from '#platform/engine/displayed';
import { InputField } from '#platform/kit/InputField';
import { List } from '#platform/kit/List';
import { Scroller } from '#platform/kit/Scroller';
import { TabBar } from '#platform/kit/TabBar';
import { UIViewBase } from '#platform/views/UIViewBase';
import { StackViewBase } from './StackViewBase';
import { UI } from './UI';
import { UIView } from './UIView';
import { StepNumView } from './widgets/StepNumView';

declare module '#platform/core/App' {
  interface AppEvents {
    /** For small parts beside the windows, which show the day themselves. */
    newDay: undefined;
    /** The hours of an activity begin or end. */
    newHours: undefined;
  }
}

const LOOK_MS = 500;
const MOST_TURNS = 5;

/**
 * What is open when a day ends shows the next one, as if it were opened then. When the hours of an activity begin or end,
 * it shows what is so now, and what goes on in it goes on.
 */
export function followDays(): void {
  let day = dayOf();
  let last = '';
  TimerManager.addCycleTask(
    LOOK_MS,
    () => {
      const { hours, settlesIn } = moment();
      if (settlesIn || hours === last) return;
      const isNewDay = dayOf() !== day;
      const isFirst = !last;
      last = hours;
      day = dayOf();
      if (isFirst && !isNewDay) return;
      for (const window of UI.in.opened) guarded(() => renew(window, isNewDay), undefined);
      App.dispatch(isNewDay ? 'newDay' : 'newHours');
    },
    followDays,
    0,
    'followDays',
  );
}

/** Rates, prices and purchases left go by these, in many windows. */
const renewAll = () => {
  for (const window of UI.in.opened) guarded(() => renew(window, false), undefined);
};
for (const change of [Events.vipLevelChanged, Events.monthCardChanged])
  App.addL(change, () => callAhead(renewAll));

const dayOf = () => DateUtils.serverDateTime?.getDate();

/** The innermost pages that show; a window without pages as a whole. What the player has chosen or typed stays so. */
export function renew(window: Container, isNewDay = true): void {
  if (window instanceof UIView && window.isResult) return;
  const pages = pagesIn(window);
  const fields = partsIn(window, isField);
  const typing = fields.find(field => field instanceof InputField && field.hasFocus);
  if (typing) {
    // His input method would lose what it is composing.
    typing.addOnceListener('focusOut', () =>
      callAhead(() => isDisplayed(window) && window.stage && renew(window, isNewDay)),
    );
    return;
  }
  const entries = [...partsIn(window, isScroller).map(readingOf), ...fields.map(entryOf)];
  const choices = partsIn(window, hasChoice).map(list => ({
    list,
    item: list.selectedItem,
    index: list.selectedIndex,
  }));
  const screens = pages.length || !(window instanceof UIViewBase) ? pages : [window];
  const held = screens.map(screen => screen.holdChoice());
  List.keepChoices(() => {
    for (const screen of screens) {
      if (isNewDay && screen instanceof StackViewBase) screen.renew();
      else screen.updateIfReady();
    }
  });
  for (const { list, item, index } of choices) {
    if (!list.stage) continue;
    const found = list.placeOf(item);
    if (list instanceof TabBar) {
      // Tabs before his may have gone. Those without an id are made anew.
      if (found >= 0) list.choose(found);
      else if (item?.id === undefined) list.choose(index);
      continue;
    }
    // In others a tap on a row may be a deed.
    const place = list.hasListener('change') ? found : -1;
    if (place < 0 || place === list.selectedIndex) continue;
    list.selectedIndex = place;
    list.dispatch('change');
  }
  for (const putBack of [...held, ...entries]) putBack?.();
}

/** What shows of a kind, without what such a part has within it. */
function partsIn<P extends Container>(parent: Container, isWanted: (part: Container) => part is P): P[] {
  return parent.children.flatMap(child => {
    if (!child.visible) return [];
    return isWanted(child) ? child : partsIn(child, isWanted);
  });
}

const hasChoice = (part: Container): part is List => part instanceof List && part.selectedIndex >= 0;
const isScroller = (part: Container): part is Scroller => part instanceof Scroller;
/** Where the player enters texts and numbers. */
type Field = InputField | StepNumView;
const isField = (part: Container): part is Field => part instanceof InputField || part instanceof StepNumView;

/** Goes back to what he reads, or as far as there is still something. */
function readingOf(scroller: Scroller): () => void {
  const { viewport } = scroller;
  const { scrollH = 0, scrollV = 0 } = viewport ?? {};
  return () => {
    if (!viewport?.stage || !(scrollH || scrollV)) return;
    // How high its rows are shows as they come into sight, and the list may be long enough only then.
    for (let turn = 0; turn < MOST_TURNS; turn++) {
      Object.assign(viewport, { scrollH, scrollV });
      viewport.validateNow();
      if (viewport.scrollH === scrollH && viewport.scrollV === scrollV) break;
    }
    scroller.scrollBy(0);
  };
}

/** Puts back what he has entered and not used yet. */
function entryOf(field: Field): () => void {
  if (field instanceof StepNumView) {
    const { num } = field;
    return () => {
      if (field.stage) field.num = NumberUtils.limit(num, field.minimum, field.maximum);
    };
  }
  const { text } = field;
  return () => {
    if (!field.stage || field.text === text) return;
    field.text = text;
    field.dispatch('change');
  };
}

function pagesIn(parent: Container): StackViewBase[] {
  return parent.children.flatMap(child => {
    if (!child.visible) return [];
    const inner = pagesIn(child);
    return inner.length || !(child instanceof StackViewBase) ? inner : [child];
  });
}
