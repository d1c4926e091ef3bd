import type { Container } from 'pixi.js';
import { engineTime } from '#platform/core/clock';
import { Animator } from '#platform/engine/animation/Animator';
import { isDisplayed } from '#platform/engine/displayed';
import type { Stage } from '#platform/engine/Stage';
import { DOUBLE_TAP_MS } from '#platform/engine/Touch';
import { Button } from '#platform/kit/Button';
import { Group } from '#platform/kit/Group';
import { ItemRenderer } from '#platform/kit/ItemRenderer';
import { RowGroup } from '#platform/kit/RowGroup';
import { TabBar } from '#platform/kit/TabBar';
import type { UIView } from '#ui/UIView';

// Functions that find the visible parts, pages, controls and obvious faults of a window. Tests and `npm run photo` use
// them.

/** Yields the object and its visible descendants, from back to front. */
export function* shown(object: Container): Generator<Container> {
  if (!object.visible || !object.alpha) return;
  yield object;
  for (const child of object.children) yield* shown(child);
}

/** Matches missing values, placeholders without a value, keys without a message, and fractions that aren't rounded. */
const RAW =
  /\d\.\d{3}(?!亿)|\bundefined\b|\bNaN\b|\bnull\b|\[object|\{\$?\d+\}|\b[a-z][A-Za-z\d]*(?:_[A-Za-z\d]+)+\b/;

/** Returns a fault for each visible text that contains raw data. */
export function textFaults(window: Container): string[] {
  const faults = new Set<string>();
  for (const { text } of shown(window) as Iterable<{ text?: unknown }>) {
    if (typeof text === 'string' && RAW.test(text)) faults.add(`Raw data in the text "${text}"`);
  }
  return [...faults];
}

/** Matches the names of players' figures. They are ignored, because several players may look the same. */
const PLAYER = /^avatar_/;

/**
 * Returns a fault for each figure that a window shows twice, because one of the two is usually wrong. Figures in rows
 * of lists may appear several times.
 */
export function twins(window: Container): string[] {
  const figures: string[] = [];
  for (const each of shown(window))
    if (each instanceof Animator && each.resId && !PLAYER.test(each.resId) && !isInRow(each))
      figures.push(each.resId);
  const again = figures.filter((each, place) => figures.indexOf(each) < place);
  return again.map(each => `The figure ${each} is shown twice`);
}

export const isInRow = ({ parent }: Container): boolean =>
  !!parent && (parent instanceof ItemRenderer || isInRow(parent));

export function lacksTitle(window: Container): boolean {
  return (window as unknown as Partial<UIView>).panelBottomView?.titleDisplay?.text === '';
}

/**
 * Taps the middle of a control. If another object covers the control, that object gets the tap. Unless this is the second tap
 * of a double tap, the control counts as seen, even if it has only just appeared.
 */
export function tapOn(control: Container): void {
  if (!isDisplayed(control) || !control.stage) return;
  const { x, y } = middleOf(control);
  const { touch } = control.stage;
  const { lastTap } = touch;
  if (lastTap?.control !== touch.find(x, y) || engineTime() > lastTap.at + DOUBLE_TAP_MS) {
    Object.assign(touch, { lastTap: undefined, ignoredSince: Number.NEGATIVE_INFINITY });
    for (let at: Container | null = control; at; at = at.parent)
      Object.assign(at, { replacedAt: Number.NEGATIVE_INFINITY });
  }
  tapAt(control.stage, x, y);
}

export function tapAt({ touch }: Stage, x: number, y: number): void {
  touch.begin(x, y);
  touch.end(x, y);
}

export const middleOf = (control: Container) =>
  control.toGlobal({ x: control.width / 2, y: control.height / 2 });

/**
 * Opens each page of a window, including pages inside other pages. For each page, yields the labels of the tabs that
 * lead to it. If `only` is set, opens just the page with these labels.
 */
export async function* pagesOf(
  window: Container,
  settle: () => Promise<void>,
  only?: readonly string[],
  passed: readonly Container[] = [],
): AsyncGenerator<string[]> {
  const bar = [...shown(window)].find(
    (each): each is TabBar => each instanceof TabBar && each.elementCount > 1 && !passed.includes(each),
  );
  if (!bar) {
    yield [];
    return;
  }
  for (let index = 0; index < bar.elementCount; index++) {
    const tab = bar.rendererAt(index);
    const { label = `${index + 1}` } = (bar.collection?.itemAt(index) ?? {}) as { label?: string };
    if (!tab?.visible || (only && only[passed.length] !== label)) continue;
    const scrollH = Math.max(0, tab.x + tab.width - bar.width);
    if (bar.scrollH !== scrollH) {
      bar.scrollH = scrollH;
      // Tabs ignore taps while the bar moves.
      await settle();
    }
    if (bar.selectedIndex !== index) {
      tapOn(tab);
      await settle();
    }
    // The tap hasn't selected the tab, so the tab is locked.
    if (bar.selectedIndex !== index) continue;
    for await (const inner of pagesOf(window, settle, only, [...passed, bar])) yield [label, ...inner];
  }
}

/** Returns whether a part is a plain group that can be tapped, such as a picture with its name below. */
const isEntrance = (part: Container): part is Group =>
  part instanceof Group && part.constructor === Group && part.hasListener('tap');

/**
 * Returns the controls that can be tapped. The key consists of the names of the control and its parents. It stays the
 * same when the window is opened again.
 */
export function controlsOf(window: Container): Map<string, Container> {
  const controls = new Map<string, Container>();
  for (const each of shown(window)) {
    // Leaves out tabs, because `pagesOf` taps them.
    if (!(each instanceof Button || each instanceof ItemRenderer || isEntrance(each))) continue;
    if (each.parent instanceof TabBar) continue;
    const { x, y } = middleOf(each);
    const found = each.stage!.touch.find(x, y);
    const path: string[] = [];
    let isReached = false;
    for (let at: Container | null = found; at; at = at.parent) isReached ||= at === each;
    for (let at: Container | null = each; at && at !== window; at = at.parent) {
      // All rows of a list get the same key, so that the result contains only the first row.
      const isRow = at instanceof ItemRenderer && at.parent instanceof RowGroup;
      path.unshift(isRow ? at.constructor.name : (isDisplayed(at) && at.name) || '');
    }
    const key = path.join('/');
    if (isReached && !controls.has(key)) controls.set(key, each);
  }
  return controls;
}
