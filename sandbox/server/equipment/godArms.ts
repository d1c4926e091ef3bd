/*
 * Keeps the grade, failed attempts and random attributes of eight god equipment slots, and answers
 * the requests that change them. A slot opens when a god piece is put on, through the listener for
 * worn equipment; until then `heldBy` treats it as empty. The handlers check the feature and the
 * held piece, take the price, and only then change the slot and answer the client. The pieces
 * themselves are stored by the `worn` module, so upgrades and diamonds go through `putOn`. Entries
 * of `atts` and `mults` belong together by position, so both lists must grow together.
 */
import { Feature } from '#data/features';
import { PropUtils } from '#data/PropUtils';
import type { ItemExtra } from '#player/items/Item';
import { onDebugAdvancement } from '../advancement/debugAdvancement';
import { countSuits, pieceOf } from '../advancement/suits';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { diamondOf, exchange, type Goods, NO_ITEM, type Stack, stackAt, swap } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { addFinishedUpgrades, upgradeItem, withMarket } from '../shop/market';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { money, pay, reward } from '../wallet';
import { describeSlot, type Piece, putOn, whenReplaced, whenWorn, wornAt } from './worn';

type Player = Entity<'Player'>;

const OF_GODS = 5;
const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8];
/** Number of random attributes that a slot has at its first grade. */
const DRAWN = 2;
const LEVEL_TOO_LOW = 509;

const below = (limit: number) => Math.floor(Math.random() * limit);
/**
 * The list must not be empty, otherwise the result is undefined. `refineOne` checks this before
 * the call.
 */
const anyOf = <T>(list: readonly T[]): T => list[below(list.length)];
/** Returns random row numbers of the attribute table. */
const draw = (count: number): number[] =>
  Array.from({ length: count }, () => 1 + below(rowsOf('TopEquipAttData')[0].data?.length ?? 1));

const slots = keep('godArms', () =>
  SLOTS.map(slotId => {
    // `atts` contains row numbers that start from 1, so they are reduced by 1 when they are used
    // as an index. `mults` counts how often the attribute at the same position was raised.
    const atts = draw(DRAWN);
    return { slotId, gradeLv: 1, failTimes: 0, atts, mults: atts.map(() => 0), isOpen: false };
  }),
);
type Slot = ReturnType<typeof slots>[number];

const isOpen = (player: Player) => isOpenFor(player, Feature.GOD_ARMS);
const gradeOf = ({ gradeLv }: Slot) => rowOf('TopEquipUpgradeData', gradeLv);
/**
 * Accepts every owner that `slots` accepts, not just `Player`, because `describeSlot` also passes
 * other people.
 */
const slotOf = (player: Parameters<typeof slots>[0], slotId: number) =>
  slots(player).find(slot => slot.slotId === slotId);
/** Returns the equipment in a slot, or null if the slot is locked or empty. */
const heldBy = (player: Player, slot: Slot | undefined) =>
  slot?.isOpen ? wornAt(player, slot.slotId) : null;

function send(player: Player): void {
  const all = slots(player);
  player.client.onLoadGodClears(
    all,
    all.map(slot => (slot.isOpen ? 1 : 0)),
  );
  updateAbility(player);
}
whenJoined(send);
// This is the only place that opens a slot. It runs inside `putOn` before the ability is computed,
// so the attributes of a newly opened slot are already included there.
whenWorn((player, slotId, { id }) => {
  if (rowOf('ItemData', id)?.subType === OF_GODS) slotOf(player, slotId)!.isOpen = true;
});
describeSlot((person, slotId) => {
  const slot = slotOf(person, slotId);
  return slot?.isOpen ? { godClears: slot } : {};
});
countSuits([10, 11, 12], player =>
  slots(player).map(slot => ({
    godEquip: pieceOf(heldBy(player, slot)?.id),
    isOpen: slot.isOpen,
    gradeModuleInfo: { grade: slot.gradeLv },
  })),
);
onDebugAdvancement(player => {
  const pieces = rowsOf('ItemData').filter(({ subType }) => subType === OF_GODS);
  const diamonds = rowsOf('ItemData').filter(({ level }) => level === 1);
  // Puts equipment into all slots except the last two.
  for (const slot of slots(player).slice(0, 6)) {
    const { slotId } = slot;
    const [own, set] = [pieces, diamonds].map(list => list.filter(({ equipPart }) => equipPart === slotId));
    // `mults` gets one entry for each existing attribute, so the lists stay parallel. Slot 2, for
    // example, gets grade 3, and its two attributes count as raised 3 and 5 times.
    Object.assign(slot, { gradeLv: 1 + (slotId % 3), mults: slot.atts.map((_, place) => 3 + 2 * place) });
    const extra = slotId % 3 ? JSON.stringify({ diamond: set[0].id }) : '';
    // Goes through `putOn` so that the listener above opens the slot. Slots 3 and 6 get no
    // diamond, because their number is divisible by 3.
    putOn(player, slotId, { id: own[slotId % 2].id, extra });
  }
  reward(player, [
    { id: pieces[0].id, num: 3 },
    { id: pieces[1].id, num: 2 },
  ]);
  send(player);
});

// Equipment in the slots

addFinishedUpgrades(player =>
  slots(player).map(slot => {
    // An empty or locked slot gives id 0 and counts as unfinished. A held piece is finished when
    // its upgrade row names no next item.
    const { id = 0 } = heldBy(player, slot) ?? {};
    return [upgradeItem(OF_GODS), id > 0 && !rowOf('ItemUpgradeData', id)?.nextItemId];
  }),
);

/** Upgrades the equipment in a slot by one step. Returns 0 or an error code. */
function upgrade(player: Player, slotId: number): number {
  const piece = heldBy(player, slotOf(player, slotId));
  const { nextItemId, cost } = rowOf('ItemUpgradeData', piece?.id) ?? {};
  // A closed feature, an empty slot and a piece without a successor all give the same code.
  if (!isOpen(player) || !piece || !nextItemId) return codeOf('common_max_lv');
  // The level is compared with the requirement of the next piece, not of the current one.
  // Otherwise an upgrade could produce a piece that the player may not wear yet.
  if (player.props.level < (rowOf('ItemData', nextItemId)?.equipConditionLevel ?? 0)) return LEVEL_TOO_LOW;
  const price: Goods[] = [];
  if (cost?.item) price.push({ id: cost.item.id, num: cost.item.number });
  if (cost?.money) price.push(money(cost.money.id, cost.money.number));
  const ret = pay(player, price);
  // Spreading `piece` keeps its `extra`, so a mounted diamond survives the upgrade. This runs only
  // after the payment has succeeded.
  if (!ret) putOn(player, slotId, { ...piece, id: nextItemId });
  return ret;
}

type Infos = readonly (Goods & { readonly idx: number })[];

/** Returns whether `items` contains only god equipment that is at the given positions in the bag. */
const areThere = (player: Player, items: Infos) =>
  items.length > 0 &&
  items.every(({ idx, id }) => stackAt(player, idx)?.id === id && rowOf('ItemData', id)?.subType === OF_GODS);

function offer(player: Player, slot: Slot | undefined, items: Infos): number {
  // A missing slot, or a grade whose row has no `number`, leaves 0 here and is refused below as
  // the highest grade.
  const { itemList = [], number = 0 } = (slot && gradeOf(slot)) ?? {};
  if (!isOpen(player) || !heldBy(player, slot) || !number) return codeOf('common_grade_max');
  // Materials must be listed in the row of the current grade and must belong to the same slot.
  // `slot!` is valid because `heldBy` returns null for a missing slot, which ends the function
  // earlier.
  const fits = ({ id }: Goods) => itemList.includes(id) && rowOf('ItemData', id)?.equipPart === slot!.slotId;
  if (items.length !== number || !areThere(player, items) || !items.every(fits)) return NO_ITEM;
  return exchange(player, items, []);
}

answer('Player', {
  upHeroEquip(player, slotId, _flag, isWhole) {
    const ret = upgrade(player, slotId);
    if (ret) player.client.onCommonRet(ret);
    else if (isWhole) while (!upgrade(player, slotId));
  },

  godUpGrade(player, slotId, materials) {
    const slot = slotOf(player, slotId);
    // The materials are handed over before the random roll, so a failed attempt uses them up too.
    const ret = offer(player, slot, materials);
    if (ret || !slot) return player.client.onGodUpGrade(ret || NO_ITEM, slotId, false, []);
    // Read before the grade changes: the chance and the consolation drop belong to the old grade,
    // whereas the number of new attributes below comes from the new one.
    const { successRate = 0, addRate = 0, dropId } = gradeOf(slot)!;
    // Each failure raises the next chance. With a `successRate` of 0.3 and an `addRate` of 0.1,
    // two failures give 0.3 + 0.1 * 2 = 0.5. A success sets the count back to 0.
    const isSuccess = Math.random() < successRate + addRate * slot.failTimes;
    const atts: number[] = [];
    if (isSuccess) {
      slot.gradeLv++;
      slot.failTimes = 0;
      atts.push(...draw(gradeOf(slot)?.randomAttNumber ?? 0));
      slot.atts.push(...atts);
      // New attributes start without any raises. Without these entries, `mults` would be shorter
      // than `atts` and their shares couldn't be computed.
      slot.mults.push(...atts.map(() => 0));
    } else {
      slot.failTimes++;
      reward(player, dropId);
    }
    player.client.onGodUpGrade(0, slotId, isSuccess, atts);
    player.client.onCommonRet(codeOf(isSuccess ? 'god_grade_risen' : 'god_grade_failed'));
    updateAbility(player);
  },

  godEquipResolve(player, items) {
    const gains = items.flatMap(({ id, num }) => dropsOf(rowOf('ItemData', id)?.decomposeDropId, num));
    // Pieces that yield nothing are refused, so they aren't lost without a return.
    const isAllowed = isOpen(player) && areThere(player, items) && gains.length > 0;
    const ret = isAllowed ? exchange(player, items, gains) : NO_ITEM;
    player.client.onGodEquipResolve(ret, items.length);
  },
});

// Attribute slots

const shareOf = (times: number): number => {
  // The result is the part of an attribute's maximum value that the player gets; 1 or more counts
  // as finished. Rounding removes floating-point residue: 0.1 + 0.1 * 2 would be
  // 0.30000000000000004, but becomes 0.3.
  const { initMult = 0, addMult = 0 } = paramOf('GOD_EQUIP_CLEAR') ?? {};
  return Number((initMult + addMult * times).toFixed(2));
};

/**
 * Raises one random attribute that isn't at its maximum. Returns the position of this attribute in the slot, starting
 * from 1. Returns 0 if all attributes are at their maximum.
 */
function refineOne({ mults }: Slot): number {
  const places = [...mults.keys()].filter(place => shareOf(mults[place]) < 1);
  if (!places.length) return 0;
  const place = anyOf(places);
  mults[place]++;
  return place + 1;
}

answer('Player', {
  equipClear(player, slotId) {
    const slot = slotOf(player, slotId);
    const { typeRefreshItemId: id = 0, typeRefreshItemNum: num = 0 } = (slot && gradeOf(slot)) ?? {};
    const ret = isOpen(player) && heldBy(player, slot) ? pay(player, [{ id, num }]) : NO_ITEM;
    // Draws new attributes at all positions but leaves `mults` alone, so the raises stay with the
    // position and apply to whatever attribute is drawn there.
    if (!ret) slot!.atts = draw(slot!.atts.length);
    player.client.onEquipClear(ret, slotId, ret ? [] : slot!.atts);
    if (!ret) updateAbility(player);
  },
  attUpClear(player, slotId, coin) {
    const slot = slotOf(player, slotId);
    const { consumeItem: id = 0, consumeNumber: num = 0, itemMarketId } = (slot && gradeOf(slot)) ?? {};
    const refuse = (ret: number) => player.client.onAttUpClear(ret, slotId, 0, 0, coin, 0, 0);
    if (!slot || !isOpen(player) || !heldBy(player, slot)) return refuse(NO_ITEM);
    // Checked before the payment, so that the player pays nothing when no attribute can rise.
    if (slot.mults.every(times => shareOf(times) >= 1)) return refuse(codeOf('equip_clear_lv_max'));
    const ret = pay(player, coin ? withMarket(player, { id, num }, itemMarketId) : [{ id, num }]);
    if (ret) return refuse(ret);
    // One payment raises two attributes, possibly the same one twice. The arguments are evaluated
    // from left to right, so the second call sees the first raise and returns 0 if that finished
    // the last attribute.
    player.client.onAttUpClear(0, slotId, refineOne(slot), refineOne(slot), coin, 0, 0);
    updateAbility(player);
  },
});

// Diamonds

const extraOf = ({ extra }: Pick<Stack, 'extra'>): ItemExtra => (extra ? JSON.parse(extra) : {});

/** Returns a number by which diamonds are compared: first by colour, then by level. */
const rankOf = (itemId: number) => {
  const { color1 = 0, level = 0 } = rowOf('ItemData', itemId) ?? {};
  // Colour outweighs level as long as levels stay below 100: colour 3 with level 5 gives 305, and
  // colour 4 with level 1 gives 401.
  return 100 * color1 + level;
};

const withDiamond = (piece: Piece, diamond?: number): Piece => {
  // Removes the diamond but keeps all other extra data. If nothing remains, `extra` becomes an
  // empty string instead of "{}", which `extraOf` reads back as an empty object.
  const { diamond: _former, ...extra } = extraOf(piece);
  const all = diamond ? { ...extra, diamond } : extra;
  return { id: piece.id, extra: Object.keys(all).length ? JSON.stringify(all) : '' };
};

/**
 * God equipment that replaces another piece gets the diamond of the previous piece. If the previous piece is a diamond
 * itself, this diamond is put into the god equipment.
 */
whenReplaced((former, next) => {
  const formerRow = rowOf('ItemData', former.id);
  const { diamond } = extraOf(former);
  // Leaves both pieces as they are if the new one isn't god equipment or already has its own
  // diamond, which would otherwise be overwritten.
  if (rowOf('ItemData', next.id)?.subType !== OF_GODS || extraOf(next).diamond) return [former, next];
  if (diamond) return [withDiamond(former), withDiamond(next, diamond)];
  // A row with a `level` marks a diamond. It moves into the new piece, so null is returned for the
  // bag; returning it as well would duplicate it.
  return formerRow?.level ? [null, withDiamond(next, former.id)] : [former, next];
});

answer('Player', {
  mountEquip(player, slotId, idx) {
    const piece = heldBy(player, slotOf(player, slotId));
    const stack = stackAt(player, idx);
    const row = rowOf('ItemData', stack?.id);
    const refuse = (ret: number) => player.client.onMountEquip(ret, slotId, idx);
    if (!isOpenFor(player, Feature.GOD_DIAMONDS) || !piece || !stack || !row?.level) return refuse(NO_ITEM);
    const { diamond } = extraOf(piece);
    // The new diamond must rank strictly higher than the mounted one. Without a mounted diamond,
    // the piece itself is the measure.
    if (row.equipPart !== slotId || rankOf(row.id) <= rankOf(diamond ?? piece.id)) return refuse(NO_ITEM);
    if (player.props.planId < (row.wakeLv ?? 0)) return refuse(LEVEL_TOO_LOW);
    // The former diamond, if there is one, takes the bag place of the new one.
    swap(player, idx, diamond ? { id: diamond, num: 1, extra: '' } : null);
    putOn(player, slotId, withDiamond(piece, row.id));
    reward(player, diamondOf(stack));
    player.client.onMountEquip(0, slotId, idx);
  },
});

addAttributes(player => {
  if (!isOpen(player)) return [];
  return slots(player).flatMap(slot => {
    const { equipLv } = rowOf('ItemData', heldBy(player, slot)?.id) ?? {};
    // The level of the held piece selects the table row, so the same drawn number is worth more or
    // less depending on the piece. Without a piece the list is empty and the random attributes
    // give nothing.
    const kinds = rowOf('TopEquipAttData', equipLv)?.data ?? [];
    const atts = slot.atts.flatMap((att, place) => {
      const { attName: name, maxValue } = kinds[att - 1] ?? {};
      // A maximum of 200 and a share of 0.35 give 70 before `getCeilValue`. Numbers without a row
      // are skipped.
      return name ? { name, value: PropUtils.getCeilValue(maxValue! * shareOf(slot.mults[place]), 1) } : [];
    });
    return [...listOf(gradeOf(slot)?.attId), ...atts];
  });
});
