import type { Row } from '#data/tables';
import type { Struct } from '#platform/core/remote/calls';
import type { ItemExtra } from '#player/items/Item';
import { seconds } from './clock';
import { greet, keep } from './core/area';
import type { Entity } from './core/Entity';
import { gainExp } from './levels';
import { codeOf, rowOf } from './tables';

type Player = Entity<'Player'>;
type ItemRow = Row<'ItemData'>;
type Change = Pick<Struct<'ItemChange'>, 'idx' | 'type' | 'id' | 'num' | 'extra' | 'fromId' | 'mod'>;

export interface Stack {
  readonly id: number;
  readonly num: number;
  /** Data of this piece, as JSON. */
  readonly extra: string;
}

export interface Goods {
  readonly id: number;
  readonly num: number;
}

/** Total amounts by item ID. */
export function sumOf(goods: readonly Goods[]): Map<number, number> {
  const sums = new Map<number, number>();
  for (const { id, num } of goods) sums.set(id, (sums.get(id) ?? 0) + num);
  return sums;
}
/** Merges entries of the same item. */
export const merged = (goods: readonly Goods[]): Goods[] =>
  Array.from(sumOf(goods), ([id, num]) => ({ id, num }));

/** Amount to take from a place in the bag. */
export interface Cost {
  readonly idx: number;
  readonly num: number;
}

/** Item ID that stands for experience. */
export const EXPERIENCE = 24;
export const EQUIPMENT_PAGE = 2;

const GRIDS: Readonly<Record<number, number>> = { 1: 1000, [EQUIPMENT_PAGE]: 100 };
const GRIDS_A_PURCHASE = 5;
/** Item types that can't be stacked. */
const SINGLE = [3, 4, 6];
const ROLLED = 4;

export const NO_ITEM = 508;

/** Items of a new player. */
const starters: Goods[] = [
  { id: 421, num: 1 },
  { id: 401, num: 3 },
  { id: 201, num: 5 },
  { id: 2001, num: 1 },
];

const bags = keep('bag', () => ({
  /** Stacks by place. Stacks keep their place, and empty places are used again. */
  places: {} as Record<number, Stack>,
  buyTimes: 0,
  isNew: true,
}));

const below = (limit: number) => Math.floor(Math.random() * limit);

greet(player => {
  const bag = bags(player);
  if (bag.isNew) {
    bag.isNew = false;
    for (const { id, num } of starters) stow(player, rowOf('ItemData', id)!, num, 0);
  }
  const items = Object.entries(bag.places).map(([idx, stack]) => ({ idx: Number(idx), ...stack }));
  player.client.onLoadItems(0, items, 0);
  sendCapacities(player);
});

const lent: ((player: Player) => number)[] = [];
/** Adds places to the equipment page. The area must call `sendCapacities` after each change. */
export const lendGrids = (count: (player: Player) => number) => void lent.push(count);

export function sendCapacities(player: Player): void {
  const capacities = Object.keys(GRIDS).map(page => ({
    listType: Number(page),
    count: gridsOf(player, Number(page)),
  }));
  player.client.onItemCapacity(bags(player).buyTimes, capacities);
}

export function stackAt(player: Player, idx: number): Stack | undefined {
  return bags(player).places[idx];
}

export function countOf(player: Player, id: number): number {
  return Object.values(bags(player).places).reduce(
    (sum, stack) => sum + (stack.id === id ? stack.num : 0),
    0,
  );
}

/** Finds the places of an amount of items. Returns undefined if the player has less. */
export function findCosts(player: Player, id: number, num: number): Cost[] | undefined {
  const costs: Cost[] = [];
  let missing = num;
  for (const [idx, stack] of Object.entries(bags(player).places)) {
    if (stack.id !== id || missing <= 0) continue;
    const taken = Math.min(stack.num, missing);
    costs.push({ idx: Number(idx), num: taken });
    missing -= taken;
  }
  return missing > 0 ? undefined : costs;
}

/** Whether each piece needs its own place. */
export const isSingle = (id: number): boolean => SINGLE.includes(rowOf('ItemData', id)?.type ?? 0);

/** Gives items, money and experience. Gives nothing and returns false if there isn't enough room. */
export function give(player: Player, goods: readonly Goods[], fromId = 0): boolean {
  return !exchange(player, [], goods, fromId);
}

/** Takes items. Takes nothing and returns false if the player has less. */
export function take(player: Player, id: number, num: number): boolean {
  const costs = findCosts(player, id, num);
  return !!costs && !exchange(player, costs, []);
}

/** Diamond in a piece of equipment. It is returned when the piece is removed. */
export function diamondOf(piece: Pick<Stack, 'extra'> | null | undefined): Goods[] {
  const { diamond }: ItemExtra = piece?.extra ? JSON.parse(piece.extra) : {};
  return diamond ? [{ id: diamond, num: 1 }] : [];
}

/**
 * Takes and gives items in one step. Returns 0, or the code of the reason if the player has less or lacks room; then
 * nothing changes. New items can use places that have become free. Diamonds of removed pieces are returned.
 */
export function exchange(
  player: Player,
  costs: readonly Cost[],
  gains: readonly Goods[],
  fromId = 0,
): number {
  const { places } = bags(player);
  const goods = [...gains, ...costs.flatMap(({ idx }) => diamondOf(places[idx]))];
  const isThere = costs.every(({ idx, num }) => num > 0 && num <= (places[idx]?.num ?? 0));
  if (!isThere || new Set(costs.map(({ idx }) => idx)).size < costs.length) return NO_ITEM;
  const taken = new Map(costs.map(({ idx, num }) => [idx, num]));
  const kept = Object.entries(places).filter(([idx, { num }]) => num > (taken.get(Number(idx)) ?? 0));
  if (
    !hasRoom(
      player,
      goods,
      kept.map(([, stack]) => stack),
    )
  )
    return codeOf('bag_no_room');
  const changes = costs.map(({ idx, num }) => put(player, idx, places[idx], -num, 0));
  for (const { id, num } of goods) {
    const row = rowOf('ItemData', id);
    if (id === EXPERIENCE) gainExp(player, num);
    else if (row?.listType) changes.push(...stow(player, row, num, fromId));
    else gainMoney(player, id, num);
  }
  if (changes.length) player.client.onItemChange(changes);
  return 0;
}

/** Replaces the piece at a place by another one, or removes it. */
export function swap(player: Player, idx: number, piece: Stack | null): void {
  const { places } = bags(player);
  const { id, extra } = places[idx];
  if (piece) places[idx] = piece;
  else delete places[idx];
  player.client.onItemChange([
    { idx, type: piece ? 1 : 0, ...(piece ?? { id, extra, num: 0 }), fromId: 0, mod: 0 },
  ]);
}

/** Adds bought places and returns the new size of the page. */
export function addGrids(player: Player, times: number): { buyTimes: number; count: number } {
  const bag = bags(player);
  bag.buyTimes += times;
  return { buyTimes: bag.buyTimes, count: gridsOf(player, EQUIPMENT_PAGE) };
}

export const buyTimesOf = (player: Player): number => bags(player).buyTimes;

function gridsOf(player: Player, page: number): number {
  if (page !== EQUIPMENT_PAGE) return GRIDS[page];
  const bought = GRIDS_A_PURCHASE * bags(player).buyTimes;
  return lent.reduce((sum, count) => sum + count(player), GRIDS[page] + bought);
}

/** Whether the items fit into the bag. A page that is already too full may stay so, but not get fuller. */
export function hasRoom(player: Player, goods: readonly Goods[], kept?: readonly Stack[]): boolean {
  const all = Object.values(bags(player).places);
  const held = kept ?? all;
  const needed: Record<number, number> = {};
  for (const { id, num } of goods) {
    const row = rowOf('ItemData', id);
    if (!row?.listType) continue;
    const joins = !row.existSeconds && held.some(stack => stack.id === id);
    const grids = SINGLE.includes(row.type) ? num : joins ? 0 : 1;
    needed[row.listType] = (needed[row.listType] ?? 0) + grids;
  }
  const usedBy = (stacks: readonly Stack[], page: number) =>
    stacks.filter(({ id }) => rowOf('ItemData', id)?.listType === page).length;
  return Object.entries(needed).every(([key, grids]) => {
    const page = Number(key);
    return !grids || usedBy(held, page) + grids <= Math.max(gridsOf(player, page), usedBy(all, page));
  });
}

function gainMoney({ props }: Player, itemId: number, num: number): void {
  for (let kind = 1; ; kind++) {
    const row = rowOf('MoneyListData', kind);
    if (!row) return;
    if (row.itemId === itemId) props[row.propName as 'gold'] += num;
  }
}

function stow(player: Player, row: ItemRow, num: number, fromId: number): Change[] {
  const { places } = bags(player);
  const isSingle = SINGLE.includes(row.type);
  return Array.from({ length: isSingle ? num : 1 }, () => {
    const extra = extraOf(row, seconds(player));
    const same = Object.entries(places).find(([, stack]) => stack.id === row.id && stack.extra === extra);
    const idx = same && !isSingle ? Number(same[0]) : freePlace(places);
    return put(player, idx, places[idx] ?? { id: row.id, num: 0, extra }, isSingle ? 1 : num, fromId);
  });
}

function freePlace(places: Readonly<Record<number, Stack>>): number {
  let idx = 1;
  while (places[idx]) idx++;
  return idx;
}

function put(player: Player, idx: number, stack: Stack, mod: number, fromId: number): Change {
  const { places } = bags(player);
  const held = { ...stack, num: stack.num + mod };
  if (held.num) places[idx] = held;
  else delete places[idx];
  return { idx, type: held.num ? 1 : 0, ...held, fromId, mod };
}

/** Creates the data of a single piece: time, and random attributes. */
function extraOf({ existSeconds, equipAtt, equipAttGroup }: ItemRow, gtime: number): string {
  const extra: ItemExtra = {};
  if (existSeconds) extra.gtime = gtime;
  const base = rowOf('EquipRandomAttData', equipAtt);
  if (base?.type === ROLLED)
    extra.fa = Object.fromEntries(base.att.map((_, place) => [place, below(10_001)]));
  if (equipAttGroup) {
    extra.ra = equipAttGroup
      .flatMap(({ id = [], rate = [] }) => id.filter((_, place) => Math.random() < (rate[place] ?? 0)))
      .flatMap(id => {
        const drawn = rowOf('EquipRandomAttData', rowOf('EquipAttGroupData', id)?.randomAtt?.[0]?.id);
        return drawn ? { aid: drawn.id, asel: 1 + below(drawn.att.length), rand: below(10_001) } : [];
      });
  }
  return Object.keys(extra).length ? JSON.stringify(extra) : '';
}
