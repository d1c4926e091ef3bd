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

/** Visible content of a window. */
export interface Says {
  /** Time at which the content was read, in seconds. */
  readonly at: number;
  /** Description of each visible text, picture, button and row. The key is its path in the window. */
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
  // A `GlyphLabel` shows its text with a bitmap font, for example an amount.
  if (each instanceof GlyphLabel) return each.text ? `"${each.text}"` : undefined;
  if (each instanceof List && !(each instanceof TabBar)) return `${each.elementCount} rows`;
  return each instanceof ItemRenderer && each.parent instanceof List ? 'a row' : undefined;
}

/** Returns whether the control itself has a red point. Red points of other controls inside it don't count. */
export const isRed = (control: Container): boolean =>
  control.children.some(each => each instanceof RedMarker && each.visible && each.renderable);

function coloursOf({ runs, textColor }: Label): string {
  const colours = runs.map(({ style }: { style?: { textColor?: unknown } }) => style?.textColor ?? textColor);
  return [...new Set(colours)].map(colour => Number(colour).toString(16)).join(' ');
}

/** Keys of the rows in each list. They are cached, and become invalid when a list changes. */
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

// The key of a row depends on the record that the row shows. So a row keeps its key when the order of the rows changes.

const numbers = new WeakMap<object, number>();
let last = 0;

/** Matches names of fields that identify a record. */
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
  // Uses the index as the key if the record contains no ID, or if several rows have the same key.
  return keys.map((key, index) =>
    key.startsWith('#') || keys.indexOf(key) !== keys.lastIndexOf(key) ? `${index}` : key,
  );
}

export const rowKey = (list: List, index: number): string => rowKeys(list)[index];

/** Returns the key of the selected row for each list. The key of the map is the path of the list. */
export function choicesOf(window: Container): Map<string, string> {
  return new Map(listsOf(window).map(list => [pathOf(list, window), rowKey(list, list.selectedIndex)]));
}

/** Selects the given rows if they exist. Returns whether the selection has changed. */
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

/**
 * Returns whether two texts are the same. Times in the texts may differ by `passed` seconds, and countdowns may have
 * started again.
 */
function isSame(one: string | undefined, other: string | undefined, passed: number): boolean {
  if (one === other) return true;
  if (one?.replace(CLOCK, '') !== other?.replace(CLOCK, '')) return false;
  const [first, second] = [one!, other!].map(clocksIn);
  return (
    first.length === second.length &&
    first.every((time, place) => Math.abs(Math.abs(time - second[place]) - passed) <= passed + 2)
  );
}

/** Returns whether the path belongs to a row that isn't visible in the window. Its content is unknown. */
function isOutOfSight(path: string, { parts }: Says): boolean {
  for (let end = path.indexOf(']'); end >= 0; end = path.indexOf(']', end + 1)) {
    if (!parts.has(path.slice(0, end + 1))) return true;
  }
  return false;
}

/** Returns the paths of all parts that differ between two readings of a window. */
export function differences(one: Says, other: Says): string[] {
  const passed = Math.abs(other.at - one.at);
  return [...new Set([...one.parts.keys(), ...other.parts.keys()])].filter(
    path =>
      !isSame(one.parts.get(path), other.parts.get(path), passed) &&
      !isOutOfSight(path, one) &&
      !isOutOfSight(path, other),
  );
}
