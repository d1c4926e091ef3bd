/*
 * Keeps five talisman slots per player, lets the client fill and upgrade them, and turns their
 * content into attributes, suits and buffs. Pieces move between the bag and a slot, while the
 * level and the soul belong to the slot and stay when its piece is replaced. Effects are read from
 * the worn pieces, so an empty slot gives none whatever its level. Request handlers check
 * everything before they pay or swap, then change the slot, inform the client and update the
 * ability.
 */
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import type { ItemExtra } from '#player/items/Item';
import { stepped } from '../../content/attributes';
import { countSuits, pieceOf } from '../advancement/suits';
import { addAttributes, gainsOf, listOf, updateAbility } from '../attributes';
import { exchange, type Goods, type Stack, stackAt, swap } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { onSimulatedPlayer } from '../people';
import { addBuffs } from '../rooms/Team';
import { addUselessCheck, withMarket } from '../shop/market';
import { codeOf, rowOf } from '../tables';
import { notEnough, pay } from '../wallet';
import { onDebugCompanions } from './debugCompanions';

type Player = Entity<'Player'>;
/** A real or simulated player. */
type Person = Parameters<typeof isOpenFor>[0];

const SUIT = 9;
const EQUIPMENT = 7;
const SLOTS = [1, 2, 3, 4, 5];
/** Experience that one upgrade step adds to the soul of a slot. */
const EXP = 10;

/**
 * lv scales the attributes of the piece, and soul adds attributes of its own. exp is the progress
 * towards the next soul level. An upgrade needs a piece in the slot.
 */
interface Slot {
  piece: Pick<Stack, 'id' | 'extra'> | null;
  lv: number;
  soul: number;
  exp: number;
}

const talismans = keep('talismans', () => ({
  slots: Object.fromEntries(
    SLOTS.map((id): [number, Slot] => [id, { piece: null, lv: 1, soul: 1, exp: 0 }]),
  ) as Record<number, Slot>,
}));
type State = ReturnType<typeof talismans>;

/**
 * Returns copies in the order of SLOTS, with the slot ID added. Code that changes a slot has to
 * write to the kept state instead, because changes to these copies are lost.
 */
const slotsOf = ({ slots }: State) => SLOTS.map(slotId => ({ slotId, ...slots[slotId] }));
addUselessCheck((player, itemId) => {
  const slots = slotsOf(talismans(player));
  // An item is useless only when no slot has a further row. The consumed item is read from row 1
  // and taken as the one for the whole table.
  const isLast = (table: 'MagicWeaponLvData' | 'MagicWeaponSoulData', track: 'lv' | 'soul') =>
    rowOf(table, 1)?.consumeItem === itemId && slots.every(slot => !rowOf(table, slot[track] + 1));
  return isLast('MagicWeaponLvData', 'lv') || isLast('MagicWeaponSoulData', 'soul');
});
/**
 * Leaves out empty slots, so that callers can use piece without a null check.
 */
const wornIn = (player: Person) =>
  slotsOf(talismans(player)).flatMap(({ piece, ...slot }) => (piece ? { ...slot, piece } : []));
/**
 * A further feature such as souls counts only while talismans themselves are open too.
 */
const isReady = (player: Person, funcId: number = Feature.TALISMANS) =>
  isOpenFor(player, Feature.TALISMANS) && isOpenFor(player, funcId);
const isLocked = ({ extra }: Pick<Stack, 'extra'>) => !!extra && !!(JSON.parse(extra) as ItemExtra).lock;

countSuits([SUIT], player =>
  slotsOf(talismans(player)).map(({ piece }) => ({ item: pieceOf(piece?.id), isEmpty: !piece })),
);

function load(player: Player): void {
  // The first list holds only filled slots, the second one every slot, since empty slots have
  // levels as well.
  player.client.onLoadTalismanInfos(
    wornIn(player).map(({ slotId, piece }) => ({ slotId, ...piece })),
    slotsOf(talismans(player)).map(({ slotId, lv, soul, exp }) => ({
      ...{ slotId, lv, soulLv: soul, soulExp: exp },
    })),
  );
  updateAbility(player);
}
whenJoined(load, 2);

/**
 * Returns true if the price was paid, because pay returns 0 on success. As it takes the payment,
 * it has to be the last condition that callers test.
 */
function buy(player: Player, goods: Goods, marketId: number | undefined, buys: boolean): boolean {
  return !pay(player, buys ? withMarket(player, goods, marketId) : [goods]);
}

answer('Player', {
  useTalismanEquip(player, slotId, idx) {
    const slot = isReady(player) ? talismans(player).slots[slotId] : undefined;
    const stack = stackAt(player, idx);
    const row = rowOf('ItemData', stack?.id);
    // Two slots must not hold pieces with the same equipPart. The target slot is left out, so a
    // piece can be replaced by one for the same part.
    const isTwice = wornIn(player).some(
      each => each.slotId !== slotId && rowOf('ItemData', each.piece.id)?.equipPart === row?.equipPart,
    );
    const fits = row?.subType === EQUIPMENT && player.props.level >= (row.equipConditionLevel ?? 0);
    if (!slot || !stack || !fits || isTwice) return;
    // The former piece takes the bag place of the new one, so no free place is needed. Slots store
    // no number, hence the 1. For an empty slot, null is passed instead.
    swap(player, idx, slot.piece && { ...slot.piece, num: 1 });
    slot.piece = { id: stack.id, extra: stack.extra };
    player.client.onTalismanEquipsChange(1, slotId, stack.id, stack.extra);
    updateAbility(player);
  },

  talismanUpLv(player, slotId, autoBuy) {
    const slot = isReady(player) ? talismans(player).slots[slotId] : undefined;
    const {
      consumeItem: id = 0,
      consumeNumber: num = 0,
      itemMarketId,
    } = rowOf('MagicWeaponLvData', slot?.lv) ?? {};
    // The order matters: a slot that is empty or at its last level is refused before buy can take
    // anything.
    const isRaised =
      !!slot?.piece &&
      !!rowOf('MagicWeaponLvData', slot.lv + 1) &&
      buy(player, { id, num }, itemMarketId, !!autoBuy);
    if (isRaised) slot.lv++;
    player.client.onTalismanUpLv(isRaised ? 0 : notEnough(), slotId, slot?.lv ?? 0, autoBuy, 0, 0);
    if (isRaised) updateAbility(player);
  },

  soulUpLv(player, slotId, autoBuy) {
    const slot = isReady(player, Feature.TALISMAN_SOULS) ? talismans(player).slots[slotId] : undefined;
    const row = rowOf('MagicWeaponSoulData', slot?.soul);
    const { consumeItem: id = 0, consumeNumber: num = 0, itemMarketId, baseLv = 0, exp = 0 } = row ?? {};
    // The soul is limited by the slot's level through baseLv, and it stops at the last row of its
    // table.
    const isReachable = !!slot?.piece && slot.lv >= baseLv && !!rowOf('MagicWeaponSoulData', slot.soul + 1);
    const isRaised = isReachable && buy(player, { id, num }, itemMarketId, !!autoBuy);
    if (isRaised) {
      slot.exp += EXP;
      // With a need of 25, three steps give 10, 20 and 30; the third raises the soul, and the
      // surplus 5 is dropped.
      if (slot.exp >= exp) {
        slot.soul++;
        slot.exp = 0;
      }
    }
    // Distinguishes a step that could not be paid from one that is not possible yet, such as with
    // too low a slot level.
    const ret = isRaised ? 0 : isReachable ? notEnough() : codeOf('talisman_soul_low');
    player.client.onSoulUpLv(ret, slotId, slot?.soul ?? 0, slot?.exp ?? 0, autoBuy, 0, 0);
    if (isRaised) updateAbility(player);
  },

  talismanLock(player, idx, wantsLock) {
    const stack = stackAt(player, idx);
    if (!stack || rowOf('ItemData', stack.id)?.subType !== EQUIPMENT || !isReady(player)) return;
    // Removes a former lock but keeps the other data of the piece, so locking twice has the same
    // result as locking once.
    const { lock: _former, ...rest }: ItemExtra = stack.extra ? JSON.parse(stack.extra) : {};
    const extra = wantsLock ? { ...rest, lock: 1 } : rest;
    // Without remaining keys, extra becomes an empty string rather than an empty object. isLocked
    // treats it as unlocked.
    swap(player, idx, { ...stack, extra: Object.keys(extra).length ? JSON.stringify(extra) : '' });
    player.client.onTalismanLock(1, idx, wantsLock);
  },

  talismanResolve(player, items) {
    const stacks = items.flatMap(({ idx, id }) => {
      const stack = stackAt(player, idx);
      // The client names both place and ID. If the bag has changed in the meantime, the IDs differ
      // and the piece is not taken.
      const isFree = stack?.id === id && rowOf('ItemData', id)?.subType === EQUIPMENT && !isLocked(stack);
      return isFree ? { idx, id, num: 1 } : [];
    });
    // All or nothing: if one of three pieces is locked, two remain, 2 differs from 3, and the
    // whole request is refused.
    const isAllFree = isReady(player) && stacks.length > 0 && stacks.length === items.length;
    // Merges equal drops, so two pieces that each give 5 of an item become one entry of 10.
    const sums = new Map<number, number>();
    for (const { id } of stacks) {
      for (const drop of dropsOf(rowOf('ItemData', id)?.decomposeDropId)) {
        sums.set(drop.id, (sums.get(drop.id) ?? 0) + drop.num);
      }
    }
    const goods = Array.from(sums, ([id, num]) => ({ id, num }));
    const ret = isAllFree ? exchange(player, stacks, goods) : codeOf('talisman_none_resolved');
    player.client.onTalismanResolve(ret, ret ? 0 : stacks.length);
  },
});

// Attributes of talismans

addAttributes(player => {
  if (!isReady(player)) return [];
  return wornIn(player).flatMap(({ piece, lv, soul, exp }): Prop[] => {
    // An attRate of 0.2 turns a value of 100 into 120 before it is passed to stepped.
    const rate = 1 + (rowOf('MagicWeaponLvData', lv)?.attRate ?? 0);
    const raised = gainsOf(piece).map(({ name, value }) => stepped(name, value * rate));
    const { attId, baseAttId, base = 0 } = rowOf('MagicWeaponSoulData', soul) ?? {};
    // Soul attributes need their own feature as well. The second part grows with progress: exp 10
    // with a base of 40 gives a quarter. A base of 0 yields 0 instead of a division by zero.
    const ofSoul = isReady(player, Feature.TALISMAN_SOULS)
      ? [...listOf(attId), ...listOf(baseAttId, base && exp / base)]
      : [];
    return [...raised, ...ofSoul];
  });
});

addBuffs('Avatar', player =>
  isReady(player)
    ? wornIn(player).flatMap(({ piece, lv }) => {
        // A piece without useBuff gives no buff. The level of the buff follows the slot, not the
        // piece.
        const buff = rowOf('ItemData', piece.id)?.useBuff;
        return buff ? [[buff, rowOf('MagicWeaponLvData', lv)?.buffLv ?? 1] as const] : [];
      })
    : [],
);

const talismanOf = (kind: number, quality: number) => ({ id: 3300 + 10 * kind + quality, extra: '' });
function grow(state: State, quality: number): void {
  for (const slotId of SLOTS) {
    // Slots with odd IDs get one quality less, but at least 1. Quality 5 gives slots 1, 3 and 5
    // quality 4 with level 24, and slots 2 and 4 quality 5 with level 30.
    const own = Math.max(1, quality - (slotId % 2));
    state.slots[slotId] = { piece: talismanOf(slotId - 1, own), lv: 6 * own, soul: own, exp: 10 };
  }
}

onDebugCompanions(player => {
  grow(talismans(player), 5);
  load(player);
});

const OPEN_AT = rowOf('OpenFunctionData', Feature.TALISMANS)?.openLevel ?? 1;
onSimulatedPlayer(person => {
  const { level } = person.props;
  // Quality is 2 at OPEN_AT, rises by 1 every 8 levels and reaches its cap of 6 at 32 levels
  // above. Below OPEN_AT, the slots stay empty.
  if (level >= OPEN_AT) grow(talismans(person), Math.min(6, 2 + Math.floor((level - OPEN_AT) / 8)));
});
