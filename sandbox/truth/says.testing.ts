import type { Container } from 'pixi.js';
import { isDisplayed } from '#platform/engine/displayed';
import { Button } from '#platform/kit/Button';
import { GlyphLabel } from '#platform/kit/GlyphLabel';
import { Image } from '#platform/kit/Image';
import { ItemRenderer } from '#platform/kit/ItemRenderer';
import { Label } from '#platform/kit/Label';
import { List } from '#platform/kit/List';
import { TabBar } from '#platform/kit/TabBar';
import { ToggleButton } from '#platform/kit/ToggleButton';
import { RedMarker } from '#ui/red/RedMarker';
import { shown } from '../inspect';

export interface Says {
  /** Seconds. */
  readonly at: number;
  /** What a window says, by the way to each of its parts. */
  readonly parts: ReadonlyMap<string, string>;
}

export function saysOf(window: Container): Says {
  const says = new Map<string, string>();
  const rows: RowKeys = new Map();
  for (const each of shown(window)) {
    const said = sayingOf(each);
    if (said === undefined) continue;
    const path = pathOf(each, window, rows);
    let key = path;
    for (let again = 2; says.has(key); again++) key = `${path}#${again}`;
    says.set(key, said);
  }
  return { at: Date.now() / 1000, parts: says };
}

function sayingOf(each: Container): string | undefined {
  if (each instanceof RedMarker) return 'a red point';
  if (each instanceof Label) return each.text ? `"${each.text}" in ${coloursOf(each)}` : undefined;
  if (each instanceof Image)
    return typeof each.source === 'string' ? `the picture ${each.source}` : undefined;
  if (each instanceof Button) {
    const isOff = !each.enabled || each.touchBlocked;
    return `a button${isOff ? ', disabled' : ''}${each instanceof ToggleButton && each.selected ? ', ticked' : ''}`;
  }
  // Amounts are drawn letter by letter.
  if (each instanceof GlyphLabel) return each.text ? `"${each.text}"` : undefined;
  if (each instanceof List && !(each instanceof TabBar)) return `${each.elementCount} rows`;
  return each instanceof ItemRenderer && each.parent instanceof List ? 'a row' : undefined;
}

/** Whether the control itself has a red point. */
export const isRed = (control: Container): boolean =>
  control.children.some(each => each instanceof RedMarker && each.visible && each.renderable);

function coloursOf({ runs, textColor }: Label): string {
  const colours = runs.map(({ style }: { style?: { textColor?: unknown } }) => style?.textColor ?? textColor);
  return [...new Set(colours)].map(colour => Number(colour).toString(16)).join(' ');
}

/** Of lists that don't change meanwhile. */
type RowKeys = Map<List, readonly string[]>;

export function pathOf(each: Container, window: Container, rows: RowKeys = new Map()): string {
  const path: string[] = [];
  for (let at: Container | null = each; at && at !== window; at = at.parent) {
    const list = at.parent;
    if (list instanceof List && at instanceof ItemRenderer) {
      if (!rows.has(list)) rows.set(list, rowKeys(list));
      path.unshift(`[${rows.get(list)![at.itemIndex]}]`);
    } else if (isDisplayed(at) && at.name) path.unshift(at.name);
  }
  return path.join('/');
}

// Rows are known by their records, wherever they stand.

const numbers = new WeakMap<object, number>();
let last = 0;

/** Names of what tells one record from another. */
const ID = /^(id|idx|rid|key)$|[a-z](Id|Idx|Rid|Key)$|^name$/;

function recordKey(record: unknown): string {
  if (typeof record !== 'object' || !record) return String(record);
  const fields = record as Record<string, unknown>;
  const names = new Set<string>();
  for (let at = record; at && at !== Object.prototype; at = Object.getPrototypeOf(at))
    for (const name of Object.getOwnPropertyNames(at)) if (ID.test(name)) names.add(name);
  const values = [...names]
    .map(name => fields[name])
    .filter(value => value && !/object|function/.test(typeof value));
  if (values.length) return values.join(' ');
  if (!numbers.has(record)) numbers.set(record, ++last);
  return `#${numbers.get(record)}`;
}

function rowKeys({ collection }: List): string[] {
  const keys = [...(collection ?? [])].map(recordKey);
  // Without records of their own, rows are known by their place.
  return keys.map((key, index) =>
    key.startsWith('#') || keys.indexOf(key) !== keys.lastIndexOf(key) ? `${index}` : key,
  );
}

export const rowKey = (list: List, index: number): string => rowKeys(list)[index];

/** What is chosen in each list, by the way to it. */
export function choicesOf(window: Container): Map<string, string> {
  return new Map(listsOf(window).map(list => [pathOf(list, window), rowKey(list, list.selectedIndex)]));
}

/** Chooses the same rows, as far as they are there. */
export function choose(window: Container, choices: ReadonlyMap<string, string>): boolean {
  let isChanged = false;
  for (const list of listsOf(window)) {
    const wanted = choices.get(pathOf(list, window));
    if (wanted === undefined || wanted === rowKey(list, list.selectedIndex)) continue;
    const index = Array.from({ length: list.elementCount }, (_, at) => rowKey(list, at)).indexOf(wanted);
    if (index < 0) continue;
    list.selectedIndex = index;
    list.dispatch('change');
    list.dispatch('itemTap', { item: list.selectedItem, index, renderer: list.rendererAt(index) });
    isChanged = true;
  }
  return isChanged;
}

const listsOf = (window: Container): List[] =>
  [...shown(window)].filter(
    (each): each is List => each instanceof List && !(each instanceof TabBar) && each.selectedIndex >= 0,
  );

const CLOCK = /(\d+):(\d\d)(?::(\d\d))?|(\d+)(?=小时|分钟?"|分后|秒|s"|\)|）)/g;
const clocksIn = (text: string) =>
  [...text.matchAll(CLOCK)].map(([found]) => found.split(':').reduce((sum, part) => sum * 60 + +part, 0));

/** Count-downs go on by as many seconds as have passed, or begin anew. */
function isSame(one: string | undefined, other: string | undefined, passed: number): boolean {
  if (one === other) return true;
  if (one?.replace(CLOCK, '') !== other?.replace(CLOCK, '')) return false;
  const [first, second] = [one!, other!].map(clocksIn);
  return (
    first.length === second.length &&
    first.every((time, place) => Math.abs(Math.abs(time - second[place]) - passed) <= passed + 2)
  );
}

/** Rows that are out of sight say nothing. */
function isOutOfSight(path: string, { parts }: Says): boolean {
  for (let end = path.indexOf(']'); end >= 0; end = path.indexOf(']', end + 1)) {
    if (!parts.has(path.slice(0, end + 1))) return true;
  }
  return false;
}

/** The parts that say something else. */
export function differences(one: Says, other: Says): string[] {
  const passed = Math.abs(other.at - one.at);
  return [...new Set([...one.parts.keys(), ...other.parts.keys()])].filter(
    path =>
      !isSame(one.parts.get(path), other.parts.get(path), passed) &&
      !isOutOfSight(path, one) &&
      !isOutOfSight(path, other),
  );
}
