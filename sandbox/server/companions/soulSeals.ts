/*
 * Manages the soul seals of a player: slots that each hold one seal and have two upgrade levels of
 * their own. Requests upgrade a slot, move seals between bag and slots, or compose a better seal
 * from several others. They change the stored slots, answer the client and then update the
 * player's ability if something succeeded. Prices, limits and attribute IDs come from formulas
 * that take the slot's levels, so the tables hold formula IDs in these places. The filled slots
 * also count for suits and give buffs to the avatar.
 */
import { Formula } from '#data/Formula';
import type { Prop } from '#data/PropUtils';
import type { SealCosts } from '#features/companions/soulSeals/tables';
import { countSuits, pieceOf } from '../advancement/suits';
import { addAttributes, gainsOf, listOf, updateAbility } from '../attributes';
import { type Goods, type Stack, stackAt, swap, take } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { onSimulatedPlayer } from '../people';
import { addBuffs } from '../rooms/Team';
import { addFinishedUpgrades } from '../shop/market';
import { rowOf, rowsOf } from '../tables';
import { money, notEnough, pay, reward } from '../wallet';
import { onDebugCompanions } from './debugCompanions';

type Player = Entity<'Player'>;

const [SEALS, COMPOSING] = [10_144, 10_145];
const SUIT = 18;
const EQUIPMENT = 64;
const BEFORE_FIRST_PART = 80;

/**
 * The levels belong to the slot and not to the seal. They remain when another seal is put in, and
 * they give nothing while the slot is empty.
 */
interface Slot {
  piece: Pick<Stack, 'id' | 'extra'> | null;
  lv: number;
  raise: number;
}

/**
 * Each row of the table gets an empty slot from the start. A slot ID without a row finds nothing,
 * and requests for it are refused.
 */
const seals = keep('soulSeals', () => ({
  slots: Object.fromEntries(
    rowsOf('SoulSealData').map(({ id }): [number, Slot] => [id, { piece: null, lv: 0, raise: 0 }]),
  ) as Record<number, Slot>,
}));
type State = ReturnType<typeof seals>;

const slotsOf = ({ slots }: State) =>
  Object.entries(slots).map(([id, slot]) => ({ slotId: Number(id), ...slot }));
const formula = (formulaId = 0, ...levels: number[]) =>
  Formula.FormulaData.find(({ id }) => id === formulaId)?.exprts(...levels) ?? 0;
/**
 * Gives 0 for an empty slot, an unknown item or an item without a grade, so that any graded seal
 * is better.
 */
const gradeOf = (piece: Slot['piece']) => (piece && rowOf('ItemData', piece.id)?.equipLv) || 0;
/** Returns a seal in the format of the client's calls. */
const itemOf = (piece: Slot['piece']) => ({ idx: 0, num: piece ? 1 : 0, ...(piece ?? { id: 0, extra: '' }) });

countSuits([SUIT], player =>
  slotsOf(seals(player)).map(({ piece, raise }) => ({ soulSealEquip: pieceOf(piece?.id), rLv: raise })),
);

function load(player: Player): void {
  player.client.onLoadSoul(
    slotsOf(seals(player)).map(({ slotId, piece, lv, raise }) => ({
      ...{ slotId, item: itemOf(piece), iLv: lv, rLv: raise, awardLv: gradeOf(piece) },
    })),
  );
  updateAbility(player);
}
whenJoined(load, 2);

addFinishedUpgrades(player =>
  rowsOf('SoulSealData').flatMap(({ id, s, r }) => {
    const { lv, raise } = seals(player).slots[id];
    return [
      [s?.item?.[0].id, lv >= (s?.maxLv ?? 0)] as const,
      [r?.item?.[0].id, raise >= formula(r?.maxLv)] as const,
    ];
  }),
);

const isReady = (player: Player, funcId = SEALS) => isOpenFor(player, SEALS) && isOpenFor(player, funcId);

// Levels

const priceOf = ({ item = [], money: coins = [] }: SealCosts = {}, level: number): Goods[] => [
  ...item.map(({ id, num }) => ({ id, num: formula(num, level) })),
  ...coins.map(({ moneyType, num }) => money(moneyType, formula(num, level))),
];

/** Upgrades a slot by one level. Returns false if this isn't possible. */
function rise(player: Player, slotId: number, way: 'lv' | 'raise'): boolean {
  const slot = isReady(player) ? seals(player).slots[slotId] : undefined;
  const { s, r } = rowOf('SoulSealData', slotId) ?? {};
  const [row, most] = way === 'lv' ? [s, s?.maxLv ?? 0] : [r, formula(r?.maxLv)];
  // `pay` must come last, since it takes the payment if it can. It returns 0 on success and an
  // error otherwise. The price depends on the level before the upgrade, so it is calculated before
  // the slot changes.
  if (!slot?.piece || slot[way] >= most || pay(player, priceOf(row, slot[way]))) return false;
  slot[way]++;
  return true;
}

// Seals and requests

const isGrownFor = ({ props }: Player, itemId = 0): boolean => {
  const { equipConditionLevel = 0, equipConditionGrade = 0 } = rowOf('ItemData', itemId) ?? {};
  return props.level >= equipConditionLevel && props.grade >= equipConditionGrade;
};
/**
 * Returns the seal at a position in the bag. Returns undefined if the seal doesn't fit into the slot, or the player's
 * level or rebirth grade is too low for the seal.
 */
function fitting(player: Player, slotId: number, idx: number): Stack | undefined {
  const stack = stackAt(player, idx);
  const row = rowOf('ItemData', stack?.id);
  // The parts of seals follow the slot IDs with a fixed distance. A seal for slot 3 has part 83.
  const fits = row?.subType === EQUIPMENT && row.equipPart === slotId + BEFORE_FIRST_PART;
  return fits && isGrownFor(player, stack?.id) ? stack : undefined;
}

answer('Player', {
  reqSoulIntensify(player, slotId) {
    const isRaised = rise(player, slotId, 'lv');
    player.client.onSoulIntensify(isRaised ? 0 : notEnough(), slotId);
    if (isRaised) updateAbility(player);
  },
  reqSoulRaise(player, slotId) {
    const isRaised = rise(player, slotId, 'raise');
    player.client.onSoulRaise(isRaised ? 0 : notEnough(), slotId);
    if (isRaised) updateAbility(player);
  },
  reqSoulEquipOnce(player, wanted) {
    const { slots } = seals(player);
    // Each entry is handled on its own. Entries that don't fit are left out of the answer, and the
    // others still take effect. If seals are locked, the empty list leads to an error without any
    // change.
    const worn = (isReady(player) ? wanted : []).flatMap(({ slotId, idx }) => {
      const slot = slots[slotId];
      const stack = slot && fitting(player, slotId, idx);
      if (!stack) return [];
      const { id, extra } = stack;
      // Puts the former seal at the position in the bag that the new one leaves, or nothing if the
      // slot was empty. Slots store no count, so the seal gets a count of 1 again.
      swap(player, idx, slot.piece && { ...slot.piece, num: 1 });
      slot.piece = { id, extra };
      return { slotId, item: itemOf(slot.piece) };
    });
    player.client.onSoulEquipOnce(worn.length ? 0 : notEnough(), worn, 0);
    if (worn.length) updateAbility(player);
  },
  reqCpsSoulEquip(player, slotId, grade) {
    const slot = isReady(player, COMPOSING) ? seals(player).slots[slotId] : undefined;
    const {
      synthesizingItem = 0,
      finalItem = 0,
      costNum = 0,
    } = rowOf('SoulSealCpsData', slotId)?.datas?.find(({ level }) => level === grade) ?? {};
    const former = slot?.piece ?? null;
    // If the slot contains a seal of the required kind, this seal is also used up, and the new seal goes into the slot.
    const usesWorn = !!former && former.id === synthesizingItem;
    const isMade =
      !!slot && !!synthesizingItem && take(player, synthesizingItem, costNum - (usesWorn ? 1 : 0));
    const made = { id: isMade ? finalItem : 0, extra: '' };
    if (isMade) {
      // The better seal goes into the slot, the other seal into the bag.
      const isBetter = usesWorn || (isGrownFor(player, finalItem) && gradeOf(made) > gradeOf(former));
      // If the new seal is better, the former one is left over, or nothing if the slot was empty.
      // Otherwise the new seal itself goes into the bag. A used-up seal must not be given back,
      // hence the check of `usesWorn` below.
      const left = isBetter ? former : made;
      if (isBetter) slot.piece = made;
      if (left && !usesWorn) reward(player, [{ id: left.id, num: 1 }]);
    }
    // The client expects the seal that is now in the slot, which isn't always the new one.
    player.client.onCpsSoulEquip(isMade ? 0 : notEnough(), slotId, grade, itemOf(slot?.piece ?? null));
    if (isMade) updateAbility(player);
  },
});

// Attributes and simulated players

const slotGains = ({ slotId, piece, lv, raise }: Slot & { slotId: number }): Prop[] => {
  // Upgrade levels count only while a seal is in the slot.
  if (!piece) return [];
  const { s, r } = rowOf('SoulSealData', slotId) ?? {};
  return [
    ...gainsOf(piece),
    ...listOf(formula(s?.attId, lv, gradeOf(piece))),
    ...listOf(formula(r?.attId, raise)),
  ];
};
// Seals give their attributes even if soul seals are locked.
addAttributes(player => slotsOf(seals(player)).flatMap(slotGains));

addBuffs('Avatar', player =>
  slotsOf(seals(player)).flatMap(({ slotId, piece, raise }) => {
    // Only the `raise` level decides the strength of the buff. The `lv` level has no influence
    // here.
    const { buffId = 0, buff } = rowOf('SoulSealData', slotId)?.r ?? {};
    return piece ? [[buffId, formula(buff, raise)] as const] : [];
  }),
);

/**
 * Fills the slots for debug and simulated players without any payment. Slots with odd IDs get a
 * seal one grade lower, but at least grade 1. For grade 4, slot 1 gets a seal of grade 3 with
 * levels 10 and 7, and slot 2 gets grade 4 with levels 14 and 9.
 */
function grow(state: State, grade: number): void {
  for (const { slotId } of slotsOf(state)) {
    const own = Math.max(1, grade - (slotId % 2));
    const id = rowOf('SoulSealCpsData', slotId)?.datas?.find(({ level }) => level === own)?.finalItem;
    if (id) {
      state.slots[slotId] = { piece: { id, extra: '' }, lv: 3 * own + slotId, raise: 2 * own + 1 };
    }
  }
}

onDebugCompanions(player => {
  grow(seals(player), 4);
  load(player);
});

const OPEN_AT = rowOf('OpenFunctionData', SEALS)?.openLevel ?? 1;
onSimulatedPlayer(person => {
  const { level } = person.props;
  // The grade rises by one for every 8 levels after the opening level, up to 8. A person 16 levels
  // above it gets 1 + 2 = 3.
  if (level >= OPEN_AT) grow(seals(person), Math.min(8, 1 + Math.floor((level - OPEN_AT) / 8)));
});
