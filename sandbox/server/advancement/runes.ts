/*
 * Lets players put runes into slots, raise them to the next rune and dismantle spare ones from the
 * bag. Requests change `inlaid` only through `inlay` and `raise`, and both write a place only
 * after `exchange` or `pay` has returned 0. The handlers then answer the client and call
 * `updateAbility`, because the attribute source at the end reads the inlaid runes.
 */
import { Feature } from '#data/features';
import { addAttributes, gainsOf, updateAbility } from '../attributes';
import { countOf, exchange, findCosts, type Goods, NO_ITEM, stackAt } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { codeOf, rowOf, rowsOf } from '../tables';
import { notEnough, pay } from '../wallet';
import { onDebugAdvancement } from './debugAdvancement';
import { countSuits, pieceOf } from './suits';

type Player = Entity<'Player'>;

const RUNE_ITEMS = 4;
const [SLOTS, TYPES] = [8, 5];

/** Runes in the player's slots, by slot and rune type. */
const inlaid = keep('runes', (): Record<number, Record<number, number>> => ({}));

const isSlot = (slotId: number) => Number.isInteger(slotId) && slotId >= 1 && slotId <= SLOTS;
const gradeOf = (itemId: number | undefined) => rowOf('ItemData', itemId)?.equipLv ?? 0;
/**
 * Creates the slot's record if it is missing, so the slot number must be checked before the call.
 * Code that only reads uses `inlaid(player)[slotId]?.` and adds no empty records.
 */
const placesOf = (player: Player, slotId: number) => {
  const slots = inlaid(player);
  slots[slotId] ??= {};
  return slots[slotId];
};
const infoOf = (runes: Readonly<Record<number, number>>) =>
  Object.entries(runes).map(([type, id]) => ({ ruenType: Number(type), ruenItemId: id }));

function send(player: Player): void {
  const slots = Object.entries(inlaid(player)).map(([slotId, runes]) => ({
    slotId: Number(slotId),
    ruenTypeInfo: infoOf(runes),
  }));
  player.client.onRuenInfos(slots);
  updateAbility(player);
}

countSuits([8], player =>
  Object.values(inlaid(player)).flatMap(runes =>
    Object.values(runes).map(id => ({ item: pieceOf(id), isEmpty: !id, grade: gradeOf(id) })),
  ),
);
whenJoined(send);
const runesBy = (type: number) =>
  rowsOf('ItemData').filter(row => row.type === RUNE_ITEMS && row.runeType === type);
onDebugAdvancement(player => {
  // A place stays as it is if slot + type is divisible by 4, such as slot 1 with type 3. Slot 1
  // with type 1 has the sum 2 and gets the third rune of its type. The index goes up to 4, so each
  // type needs at least five runes in `ItemData`.
  for (let slot = 1; slot <= SLOTS; slot++)
    for (let type = 1; type <= TYPES; type++)
      if ((slot + type) % 4) placesOf(player, slot)[type] = runesBy(type)[(slot + type) % 5].id;
  send(player);
});

/** Puts a rune into a slot. The rune that it replaces returns to the bag. */
function inlay(player: Player, slotId: number, type: number, itemId: number): number {
  const row = rowOf('ItemData', itemId);
  if (
    !isOpenFor(player, Feature.RUNES) ||
    !isSlot(slotId) ||
    row?.type !== RUNE_ITEMS ||
    row.runeType !== type
  )
    return NO_ITEM;
  const costs = findCosts(player, itemId, 1);
  if (!costs) return NO_ITEM;
  const places = placesOf(player, slotId);
  const former = places[type];
  // Both runes move in one exchange, so the former rune can use a bag position that the new one
  // frees. If the exchange fails, the slot keeps its former rune.
  const ret = exchange(player, costs, former ? [{ id: former, num: 1 }] : []);
  if (!ret) places[type] = itemId;
  return ret;
}

/**
 * Returns the price for `num` runes of one kind. Missing runes are replaced with the runes of the lowest grade from
 * which they can be made.
 */
function partsFor(player: Player, itemId: number, num: number): Goods[] {
  const held = Math.min(num, countOf(player, itemId));
  const rest = { id: itemId, num: num - held };
  const below = (id: number) => rowsOf('RuneData').find(row => row.nextItemId === id);
  // Walks down to the rune that no other rune turns into, and multiplies the number at each step.
  // If 2 runes are needed and 1 is held, the rest is 1. With a `costNumber` of 3 on two lower
  // grades, it becomes 3, then 9. Held runes of the grades in between aren't counted.
  for (let lower = below(itemId); lower; lower = below(lower.itemId)) {
    rest.id = lower.itemId;
    rest.num *= lower.costNumber ?? 1;
  }
  return [{ id: itemId, num: held }, rest].filter(({ num }) => num > 0);
}

function raise(player: Player, slotId: number, type: number): number {
  const places = inlaid(player)[slotId];
  const row = isOpenFor(player, Feature.RUNES) ? rowOf('RuneData', places?.[type]) : undefined;
  if (!row?.nextItemId) return codeOf('common_max_lv');
  // The rune in the slot is itself one of the `costNumber` runes, so the price covers one fewer: 2
  // if `costNumber` is 3.
  const ret = pay(player, partsFor(player, row.itemId, (row.costNumber ?? 1) - 1));
  if (!ret) places[type] = row.nextItemId;
  return ret;
}

answer('Player', {
  reqInleyRuen(player, slotId, type, itemId) {
    const ret = inlay(player, slotId, type, itemId);
    player.client.onInleyRuen(ret, slotId, type, itemId);
    if (!ret) updateAbility(player);
  },
  reqAutoInleyRuen(player, slotId) {
    let isChanged = false;
    for (let type = 1; type <= TYPES; type++) {
      // Takes the last held rune in table order, so this relies on `ItemData` listing the runes of
      // a type by ascending grade.
      const best = runesBy(type).findLast(({ id }) => countOf(player, id) > 0);
      const isBetter = best && gradeOf(best.id) > gradeOf(inlaid(player)[slotId]?.[type]);
      if (isBetter && !inlay(player, slotId, type, best.id)) isChanged = true;
    }
    const ret = isChanged ? 0 : codeOf('rune_no_better');
    player.client.onAutoInleyRuen(ret, slotId, isChanged ? infoOf(placesOf(player, slotId)) : []);
    if (isChanged) updateAbility(player);
  },
  reqLevelUpRuen(player, slotId, type) {
    const ret = raise(player, slotId, type);
    player.client.onLevelUpRuen(ret, slotId, type, inlaid(player)[slotId]?.[type] ?? 0);
    if (!ret) updateAbility(player);
  },
  reqAutoLevelUpRuen(player, slotId) {
    let steps = 0;
    // `raise` returns 0 on success, so the inner loop repeats until the rune has no successor or
    // the payment fails.
    for (let type = 1; type <= TYPES; type++) while (!raise(player, slotId, type)) steps++;
    const ret = steps ? 0 : notEnough();
    player.client.onAutoLevelUpRuen(ret, slotId, steps ? infoOf(placesOf(player, slotId)) : []);
    if (steps) updateAbility(player);
  },
  /** Dismantles runes. Gives the player half of the lowest-grade runes from which they can be made. */
  reqResolveRuen(player, items) {
    const gains: Goods[] = [];
    for (const { idx, id, num } of items) {
      const row = rowOf('ItemData', id);
      const grade = gradeOf(id);
      // Grade 1 is refused, because the formula below would give half a rune.
      const isThere = stackAt(player, idx)?.id === id && row?.type === RUNE_ITEMS && grade > 1;
      if (!isThere || !isOpenFor(player, Feature.RUNES)) return player.client.onResolveRuen(NO_ITEM, 0);
      // Each grade counts as two runes of the grade below, and half of that is returned: 3 runes
      // of grade 4 give 3 * 4 = 12, and one rune of grade 2 gives 1.
      gains.push({ id: runesBy(row.runeType!)[0].id, num: num * 2 ** (grade - 2) });
    }
    // Nothing has changed up to here, so one unsuitable item refuses the whole request. `exchange`
    // checks the numbers and refuses a position that is listed twice.
    const ret = items.length ? exchange(player, items, gains) : codeOf('rune_not_chosen');
    player.client.onResolveRuen(ret, items.length);
  },
});

addAttributes(player =>
  isOpenFor(player, Feature.RUNES)
    ? Object.values(inlaid(player)).flatMap(runes =>
        Object.values(runes).flatMap(id => gainsOf({ id, extra: '' })),
      )
    : [],
);
