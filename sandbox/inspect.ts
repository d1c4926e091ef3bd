import type { Container } from 'pixi.js';
import { Animator } from '#platform/engine/animation/Animator';
import { isDisplayed } from '#platform/engine/displayed';
import type { Stage } from '#platform/engine/Stage';
import { Button } from '#platform/kit/Button';
import { Group } from '#platform/kit/Group';
import { ItemRenderer } from '#platform/kit/ItemRenderer';
import { RowGroup } from '#platform/kit/RowGroup';
import { TabBar } from '#platform/kit/TabBar';
import type { UIView } from '#ui/UIView';

// What a developer would notice about a window, for the sweep and for photographs.

/** All that shows of an object, itself included, from the back to the front. */
export function* shown(object: Container): Generator<Container> {
  if (!object.visible || !object.alpha) return;
  yield object;
  for (const child of object.children) yield* shown(child);
}

/** Values that nobody filled in, keys that found no message, and fractions that nobody rounded. */
const RAW =
  /\d\.\d{3}(?!亿)|\bundefined\b|\bNaN\b|\bnull\b|\[object|\{\$?\d+\}|\b[a-z][A-Za-z\d]*(?:_[A-Za-z\d]+)+\b/;

/** Texts that show what only code should see. */
export function textFaults(window: Container): string[] {
  const faults = new Set<string>();
  for (const { text } of shown(window) as Iterable<{ text?: unknown }>) {
    if (typeof text === 'string' && RAW.test(text)) faults.add(`It shows "${text}"`);
  }
  return [...faults];
}

/** Players look alike; of others, one has taken another's place. */
const PLAYER = /^avatar_/;

/** Figures that stand twice in a window, its lists aside. */
export function twins(window: Container): string[] {
  const figures: string[] = [];
  for (const each of shown(window))
    if (each instanceof Animator && each.resId && !PLAYER.test(each.resId) && !isInRow(each))
      figures.push(each.resId);
  const again = figures.filter((each, place) => figures.indexOf(each) < place);
  return again.map(each => `Two of its figures are ${each}`);
}

export const isInRow = ({ parent }: Container): boolean =>
  !!parent && (parent instanceof ItemRenderer || isInRow(parent));

export function lacksTitle(window: Container): boolean {
  return (window as unknown as Partial<UIView>).panelBottomView?.titleDisplay?.text === '';
}

/** A finger on the middle of a control: what lies over it there gets the tap instead. */
export function tapOn(control: Container): void {
  if (!isDisplayed(control) || !control.stage) return;
  const { x, y } = middleOf(control);
  tapAt(control.stage, x, y);
}

export function tapAt({ touch }: Stage, x: number, y: number): void {
  touch.begin(x, y);
  touch.end(x, y);
}

export const middleOf = (control: Container) =>
  control.toGlobal({ x: control.width / 2, y: control.height / 2 });

/** Shows one page of a window after the other, also those inside of pages, or `only` one; gives the labels of their tabs. */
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
    // A long bar scrolls.
    bar.scrollH = Math.max(0, tab.x + tab.width - bar.width);
    if (bar.selectedIndex !== index) {
      tapOn(tab);
      await settle();
    }
    // A locked tab tells why, and its page stays closed.
    if (bar.selectedIndex !== index) continue;
    for await (const inner of pagesOf(window, settle, only, [...passed, bar])) yield [label, ...inner];
  }
}

/** A picture with its name below, that leads somewhere. */
const isEntrance = (part: Container): part is Group =>
  part instanceof Group && part.constructor === Group && part.hasListener('tap');

/** By the parts on the way to it, so that it is found again in a window that was opened anew. */
export function controlsOf(window: Container): Map<string, Container> {
  const controls = new Map<string, Container>();
  for (const each of shown(window)) {
    // Tabs have had theirs.
    if (!(each instanceof Button || each instanceof ItemRenderer || isEntrance(each))) continue;
    if (each.parent instanceof TabBar) continue;
    const { x, y } = middleOf(each);
    const found = each.stage!.touch.find(x, y);
    const path: string[] = [];
    let isReached = false;
    for (let at: Container | null = found; at; at = at.parent) isReached ||= at === each;
    for (let at: Container | null = each; at && at !== window; at = at.parent) {
      // One row of a list stands for all.
      const isRow = at instanceof ItemRenderer && at.parent instanceof RowGroup;
      path.unshift(isRow ? at.constructor.name : (isDisplayed(at) && at.name) || '');
    }
    const key = path.join('/');
    if (isReached && !controls.has(key)) controls.set(key, each);
  }
  return controls;
}
