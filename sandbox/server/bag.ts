import type { Row } from '#data/tables';
import type { Struct } from '#platform/core/remote/calls';
import type { ItemExtra } from '#player/items/Item';
import { seconds } from './clock';
import { keep, whenJoined } from './core/area';
import type { Entity } from './core/Entity';
import { gainExp } from './levels';
import { codeOf, rowOf } from './tables';

type Player = Entity<'Player'>;
type ItemRow = Row<'ItemData'>;
type Change = Pick<Struct<'ItemChange'>, 'idx' | 'type' | 'id' | 'num' | 'extra' | 'fromId' | 'mod'>;

export interface Stack {
  readonly id: number;
  readonly num: number;
  /** Additional data of the item as JSON, such as random attributes. */
  readonly extra: string;
}

export interface Goods {
  readonly id: number;
  readonly num: number;
}

/** Returns the total number of each item, by item ID. */
export function sumOf(goods: readonly Goods[]): Map<number, number> {
  const sums = new Map<number, number>();
  for (const { id, num } of goods) sums.set(id, (sums.get(id) ?? 0) + num);
  return sums;
}
/** Adds up the entries for the same item, so that the list has only one entry for each item. */
export const merged = (goods: readonly Goods[]): Goods[] =>
  Array.from(sumOf(goods), ([id, num]) => ({ id, num }));

/** Number of items to take from a position in the bag. */
export interface Cost {
  readonly idx: number;
  readonly num: number;
}

/** ID of the item that represents experience. */
export const EXPERIENCE = 24;
export const EQUIPMENT_PAGE = 2;

const GRIDS: Readonly<Record<number, number>> = { 1: 1000, [EQUIPMENT_PAGE]: 100 };
const GRIDS_A_PURCHASE = 5;
/** Types of items that can't be stacked: each piece needs its own position in the bag. */
const SINGLE = [3, 4, 6];
const ROLLED = 4;

export const NO_ITEM = 508;

/** Items that each new player gets. */
const starters: Goods[] = [
  { id: 421, num: 1 },
  { id: 401, num: 3 },
  { id: 201, num: 5 },
  { id: 2001, num: 1 },
];

const bags = keep('bag', () => ({
  /** Items by their position in the bag. Items never move. New items use the first free position. */
  places: {} as Record<number, Stack>,
  buyTimes: 0,
  isNew: true,
}));

const below = (limit: number) => Math.floor(Math.random() * limit);

whenJoined(player => {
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
/**
 * Registers a function that returns a number of additional positions for the bag's equipment page. Call
 * `sendCapacities` when this number has changed.
 */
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

/** Returns the positions from which `num` items can be taken. Returns undefined if the player has fewer. */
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

/** Returns whether each piece of this item needs its own position in the bag. */
export const isSingle = (id: number): boolean => SINGLE.includes(rowOf('ItemData', id)?.type ?? 0);

/**
 * Gives goods to the player, including money and experience. If the bag has too little room, gives nothing and returns
 * false.
 */
export function give(player: Player, goods: readonly Goods[], fromId = 0): boolean {
  return !exchange(player, [], goods, fromId);
}

/** Takes items from the player. If the player has too few, takes nothing and returns false. */
export function take(player: Player, id: number, num: number): boolean {
  const costs = findCosts(player, id, num);
  return !!costs && !exchange(player, costs, []);
}

/** Returns the diamond in a piece of equipment as goods. The player gets it back when the piece is used up. */
export function diamondOf(piece: Pick<Stack, 'extra'> | null | undefined): Goods[] {
  const { diamond }: ItemExtra = piece?.extra ? JSON.parse(piece.extra) : {};
  return diamond ? [{ id: diamond, num: 1 }] : [];
}

/**
 * Takes and gives items in one step. Returns 0, or an error code if items are missing or the bag has too little room.
 * After an error code, the bag is unchanged. New items can use the positions of taken items. The player gets the
 * diamonds of taken equipment back.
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
  for (const { id, num } of merged(goods)) {
    const row = rowOf('ItemData', id);
    if (id === EXPERIENCE) gainExp(player, num);
    else if (row?.listType) changes.push(...stow(player, row, num, fromId));
    else gainMoney(player, id, num);
  }
  if (changes.length) player.client.onItemChange(changes);
  return 0;
}

/** Replaces the item at a position by `piece`, or removes it if `piece` is null. */
export function swap(player: Player, idx: number, piece: Stack | null): void {
  const { places } = bags(player);
  const { id, extra } = places[idx];
  if (piece) places[idx] = piece;
  else delete places[idx];
  player.client.onItemChange([
    { idx, type: piece ? 1 : 0, ...(piece ?? { id, extra, num: 0 }), fromId: 0, mod: 0 },
  ]);
}

/**
 * Adds purchased positions to the bag's equipment page. Returns the total number of purchases, and the new size of the
 * page.
 */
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

/**
 * Returns whether the bag has room for the goods. If a page of the bag is already overfull, new items can only replace
 * others.
 */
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

/** Returns the additional data of a new item: the current time if the item expires, and random attributes. */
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
