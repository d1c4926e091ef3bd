/*
 * Manages equipment suits, the jewellery set into them, recipes that combine equipment, and the
 * dismantling level. Each request is checked first, then changes the player's kept state, and is
 * answered with a code, where 0 means success. The suits, jewels and level have no effect by
 * themselves: the function given to addAttributes turns them into attributes, so changes to them
 * must be followed by updateAbility. The parts build on each other, as jewellery needs a suit with
 * all its pieces active.
 */
import { Feature } from '#data/features';
import { fits } from '#features/equipment/diamonds/fits';
import type { ItemExtra } from '#player/items/Item';
import { onDebugAdvancement } from '../advancement/debugAdvancement';
import { whenResolved } from '../advancement/resolve';
import { addAttributes, gainsOf, listOf, updateAbility } from '../attributes';
import { diamondOf, NO_ITEM, type Stack, stackAt, swap } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { codeOf, rowOf, rowsOf } from '../tables';
import { pay, reward } from '../wallet';
import { putOn, wornAt } from './worn';

type Player = Entity<'Player'>;

const COMPOSING = 10_141;
const OF_GODS = 5;
const JEWELLERY = 61;
const [RED, COLOURED] = [6, 7];
const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8];

const diamonds = keep('diamonds', () => ({
  /** Active bonuses, by suit ID. Each number is the number of pieces that the bonus requires. */
  steps: {} as Record<number, number[]>,
  /** ID of the jewellery item in each slot, by slot ID. */
  jewels: {} as Record<number, number>,
}));

/**
 * Slot 0 is excluded first, so it can't match a row that holds 0 for a slot.
 */
const suitWith = (slotId: number) =>
  slotId
    ? rowsOf('DiamondEquipOutfit').find(row => row.redSlotId === slotId || row.colorSlotId === slotId)
    : undefined;
const isRed = (slotId: number) => suitWith(slotId)?.redSlotId === slotId;

function send(player: Player): void {
  const { steps, jewels } = diamonds(player);
  const { props, client } = player;
  // Gives players without a dismantling level the lowest one.
  props.decompLv ||= 1;
  // The client wants one entry per step: { 1: [2, 4] } becomes suit 1 with 2 and suit 1 with 4.
  // Object keys are strings, so the IDs are converted back.
  client.onLoadSuitInfo(
    Object.entries(steps).flatMap(([id, nums]) => nums.map(num => ({ id: Number(id), num }))),
  );
  client.onLoadJewelrySlots(
    Object.entries(jewels).map(([key, id]) => ({
      slotId: Number(key),
      type: isRed(Number(key)) ? 1 : 2,
      id,
    })),
  );
  updateAbility(player);
}
whenJoined(send);
onDebugAdvancement(player => {
  diamonds(player).steps = { 1: [2, 4, 6, 8], 2: [2] };
  diamonds(player).jewels = { 101: 3802 };
  player.props.planId = Math.max(player.props.planId, 6);
  reward(
    player,
    [2051, 2052, 2311, 2312, 2401, 3801, 3803, 3812].map(id => ({ id, num: 1 })),
  );
  learn(player, 700);
  send(player);
});

// Suits

/** Returns the item in a slot that counts for a suit. For god equipment with a diamond, this is the diamond. */
function worthOf(player: Player, slotId: number) {
  const piece = wornAt(player, slotId);
  const { diamond }: ItemExtra = piece?.extra ? JSON.parse(piece.extra) : {};
  const own = rowOf('ItemData', piece?.id);
  // God equipment without a diamond counts as itself.
  const row = own?.subType === OF_GODS && diamond ? rowOf('ItemData', diamond) : own;
  // Item rows call it color, but fits compares quality, so the value is added under that name. An
  // empty slot gives undefined.
  return row && { ...row, quality: row.color };
}

function activate(player: Player, id: number, num: number): number {
  const { items = [], showRewardItem = [] } = rowOf('DiamondEquipOutfit', id) ?? {};
  const active = diamonds(player).steps[id] ?? [];
  // Steps can only be activated in ascending order, so the number of active steps is the index of
  // the next one. With steps of 2, 4, 6 and 8 pieces and [2] active, the next is 4, and a request
  // for 6 is refused. Once all are active, or if the suit is unknown, this is undefined and
  // matches no step.
  const next = items.map(item => item.num).sort((a, b) => a - b)[active.length];
  if (!isOpenFor(player, Feature.DIAMONDS) || next !== num) return codeOf('diamond_pre_suit_first');
  // The position in SLOTS is also the index of the suit's item for that slot, so both lists must
  // keep the same order.
  const fitting = SLOTS.filter((slotId, place) => {
    const [worn, target] = [worthOf(player, slotId), rowOf('ItemData', showRewardItem[place])];
    return worn && target && fits(worn, { ...target, quality: target.color });
  });
  // Five fitting pieces are enough for the steps of 2 and 4, but not for 6.
  if (fitting.length < num) return codeOf('diamond_can_not_active');
  diamonds(player).steps[id] = [...active, num];
  return 0;
}

// Recipes

/**
 * Combines several copies of a piece of equipment into a better piece. If the player wears one of the copies, the
 * better piece replaces it.
 */
function compose(player: Player, id: number, level: number): number {
  const row = rowOf('EquipSynthData', id);
  const recipe = row?.items?.find(each => each.level === level);
  if (!row || !recipe || !isOpenFor(player, COMPOSING)) return NO_ITEM;
  const { material, num, itemId } = recipe;
  const worn = wornAt(player, row.part);
  // The worn piece counts as one of the copies. For a recipe of three, two are taken from the bag.
  if (worn?.id === material) {
    const ret = pay(player, [{ id: material, num: num - 1 }]);
    // Leaves before the worn piece is touched, so a failed payment changes nothing here.
    if (ret) return ret;
    putOn(player, row.part, { id: itemId, extra: '' });
    // The new piece starts with empty extra data, which would lose the diamond of the old one, so
    // the diamond is handed back.
    reward(player, diamondOf(worn));
    return 0;
  }
  const ret = pay(player, [{ id: material, num }]);
  if (!ret) reward(player, [{ id: itemId, num: 1 }]);
  return ret;
}

// Jewellery and requests

function inlay(player: Player, slotId: number, stack: Stack | undefined, idx: number): number {
  const suit = suitWith(slotId);
  const { subType, color } = rowOf('ItemData', stack?.id) ?? {};
  // The suit's step for all eight pieces must be active, not just the pieces worn.
  const isWhole = !!suit && diamonds(player).steps[suit.id]?.includes(SLOTS.length);
  // A red slot has no further condition. A coloured slot also requires god equipment in all eight
  // equipment slots.
  const isFree =
    isRed(slotId) || SLOTS.every(slot => rowOf('ItemData', wornAt(player, slot)?.id)?.subType === OF_GODS);
  // An empty bag place has no item row and fails here, which is why the stack can be used without
  // a check further down.
  const fitsSlot = subType === JEWELLERY && color === (isRed(slotId) ? RED : COLOURED);
  if (!isOpenFor(player, Feature.DIAMOND_INLAY) || !isWhole || !isFree || !fitsSlot)
    return codeOf('diamond_inlay_condition_not_enough');
  const { jewels } = diamonds(player);
  const former = jewels[slotId];
  jewels[slotId] = stack!.id;
  // The former jewel takes the bag place that the new one leaves, so no free place is needed.
  // Without a former jewel, the place is emptied.
  swap(player, idx, former ? { id: former, num: 1, extra: '' } : null);
  return 0;
}

function raiseJewel(player: Player, slotId: number): number {
  const { jewels } = diamonds(player);
  const row = rowsOf('SynthesisLvData').find(({ itemId }) => itemId === jewels[slotId]);
  // An empty slot normally finds no row and ends up with 0, so it is refused with the same code as
  // a jewel at its highest level.
  const { nextItemId = 0, costItemId = 0, costNumber = 0 } = row ?? {};
  if (!isOpenFor(player, Feature.DIAMOND_INLAY) || nextItemId <= 0) return codeOf('common_max_lv');
  const ret = pay(player, [{ id: costItemId, num: costNumber }]);
  if (!ret) jewels[slotId] = nextItemId;
  return ret;
}

answer('Player', {
  activeSuitAtt(player, id, num) {
    const ret = activate(player, id, num);
    player.client.onActiveSuitAtt(ret, id, num);
    if (!ret) updateAbility(player);
  },
  composeEquip: (player, id, level) => player.client.onComposeEquip(compose(player, id, level), id, level),
  mountJewelry(player, slotId, idx) {
    // Read before inlay, which puts the former jewel into this place, so the answer names the
    // jewel that was requested.
    const stack = stackAt(player, idx);
    const ret = inlay(player, slotId, stack, idx);
    player.client.onMountJewelry(ret, slotId, stack?.id ?? 0);
    if (!ret) updateAbility(player);
  },
  reqLevelUpJewelry(player, slotId) {
    const ret = raiseJewel(player, slotId);
    player.client.onLevelUpJewelry(ret, slotId, diamonds(player).jewels[slotId] ?? 0);
    if (!ret) updateAbility(player);
  },
});

// Dismantling and attributes

function learn(player: Player, exp: number): void {
  const { props } = player;
  props.decompExp = (props.decompExp ?? 0) + exp;
  // Experience is a running total and isn't spent on levels. If levels 1 to 3 needed 0, 100 and
  // 500, a total of 120 would give level 2.
  const reached = rowsOf('EquipDecomposeLevelData').filter(row => (row.exp ?? 0) <= props.decompExp!);
  // The 1 also covers an empty list, for which Math.max would return -Infinity.
  props.decompLv = Math.max(1, ...reached.map(({ id }) => id));
  updateAbility(player);
}
whenResolved(learn);

addAttributes(player => {
  // A locked feature also withholds the attributes of jewels and of the dismantling level, while
  // the kept state remains.
  if (!isOpenFor(player, Feature.DIAMONDS)) return [];
  const { steps, jewels } = diamonds(player);
  const { items = [] } = rowOf('EquipDecomposeLevelData', player.props.decompLv || 1) ?? {};
  return [
    ...Object.entries(steps).flatMap(([id, nums]) => {
      // Steps don't add up: with [2, 4] active, only the attributes listed for 4 pieces apply.
      const highest = Math.max(...nums);
      return listOf(
        rowOf('DiamondEquipOutfit', Number(id))?.items?.find(({ num }) => num === highest)?.propId,
      );
    }),
    ...Object.values(jewels).flatMap(id => gainsOf({ id, extra: '' })),
    ...items.map(({ property: name, num: value }) => ({ name, value })),
  ];
});
