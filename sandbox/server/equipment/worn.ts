/*
 * Stores what each player wears, together with the upgrade levels and stars of the eight slots,
 * and answers the requests that change them. Levels and stars belong to the slot, so they remain
 * when a piece is replaced. Other modules join in through `whenWorn`, `whenReplaced` and
 * `describeSlot`. Every change ends in `onChange`, which recomputes the ability and the measured
 * actions. The attributes registered at the end are derived from the stored state and the tables.
 */
import { Feature } from '#data/features';
import type { PieceCount } from '#player/equipment/tables';
import { action } from '#sandbox/content/actions';
import { forged, forgingCost } from '#sandbox/content/equipment/forge';
import { bestPieces } from '#sandbox/content/equipment/worn';
import { addMeasure, remeasure } from '../actions';
import { countSuits, pieceOf } from '../advancement/suits';
import { addAttributes, gainsOf, listOf, updateAbility } from '../attributes';
import { type Stack, stackAt, swap, take } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { describe, onSimulatedPlayer } from '../people';
import { addFinishedUpgrades, addUselessCheck } from '../shop/market';
import { rowOf, rowsOf } from '../tables';
import { money, notEnough, pay } from '../wallet';

type Player = Entity<'Player'>;

const WORN = 1;
const EQUIPMENT = 3;
/** Item sub-types of equipment: normal, gold, god, limited and red. */
const WEARABLE = [3, 4, 5, 47, 50];
/** Sub-types of equipment that can have stars. */
const RISING = [5, 50];
const NO_ITEM = 508;
const LEVEL_TOO_LOW = 509;

/**
 * Slot numbers start from 1, whereas the lists in `equipment` start from 0, so the entry of a slot
 * is at `slotId - 1`.
 */
const slots = [1, 2, 3, 4, 5, 6, 7, 8];

/**
 * Kinds of upgrades: 1 强化, 2 精炼, 3 铸魂, 4 宝石镶嵌. The player property named in `next` contains the slot that is upgraded
 * next.
 */
const kinds = {
  1: { funcId: 40010, next: 'qiangSlotId' },
  2: { funcId: 40020, next: 'gemSlotId' },
  3: { funcId: 40030, next: 'castSlotId' },
  4: { funcId: 40060, next: undefined },
} as const;
type Kind = keyof typeof kinds;
const allKinds = [1, 2, 3, 4] as const;

// Worn equipment, upgrade levels and stars. Each list has one entry for each equipment slot.
const equipment = keep('equipment', () => ({
  worn: slots.map((): Piece | null => null),
  levels: { 1: slots.map(() => 0), 2: slots.map(() => 0), 3: slots.map(() => 0), 4: slots.map(() => 0) },
  stars: slots.map(() => ({ starLv: 0, starExp: 0 })),
}));

whenJoined(player => {
  const { worn, levels, stars } = equipment(player);
  // The selected slots are derived from the levels, so they are set again on each joining, before
  // the client gets its data.
  for (const kind of allKinds) nameNext(player, kind);
  player.client.syncEquipConfigData(allKinds.flatMap(kind => configsOf(player, kind)));
  player.client.onLoadHeroEquips(
    worn.flatMap((piece, index) => (piece ? { slotId: slots[index], ...piece } : [])),
    slots.map((slotId, index) => {
      const [intensifyLv, gemLv, castingLv] = [levels[1][index], levels[2][index], levels[3][index]];
      return { slotId, intensifyLv, gemLv, castingLv };
    }),
    stars.map((star, index) => ({ slotId: slots[index], ...star })),
  );
  // Here `gemLv` is the level of kind 4. In the list sent above, the same name stands for kind 2.
  player.client.onLoadGemInfos(levels[4].map((gemLv, index) => ({ slotId: slots[index], gemLv })));
  updateAbility(player);
});

countSuits([1, 14, 15, 16, 17], player =>
  equipment(player).worn.map(piece => ({ equip: pieceOf(piece?.id) })),
);
countSuits([4, 5, 6, 7], player => {
  const { levels } = equipment(player);
  return slots.map((_, index) => ({
    intensifyLv: levels[1][index],
    gemLv: levels[2][index],
    castingLv: levels[3][index],
    newGemLv: levels[4][index],
  }));
});

/** Returns the equipment in a slot, or null if the slot is empty. */
export const wornAt = (player: Player, slotId: number) => equipment(player).worn[slotId - 1] ?? null;

/**
 * `extra` is JSON text or an empty string. A worn piece has no count; it gets `num: 1` when it
 * returns to the bag.
 */
export type Piece = Pick<Stack, 'id' | 'extra'>;
type Change = (player: Player, slotId: number, piece: Piece) => void;
const changes: Change[] = [];
/** Registers a function that is called when the player puts on equipment. */
export function whenWorn(change: Change): void {
  changes.push(change);
}

export function putOn(player: Player, slotId: number, { id, extra }: Piece): void {
  // Stored before the listeners run, so `wornAt` already returns the new piece to them. The
  // ability is computed last, because listeners may change state that it depends on. Copying only
  // `id` and `extra` keeps other bag data out of the worn list.
  equipment(player).worn[slotId - 1] = { id, extra };
  for (const change of changes) change(player, slotId, { id, extra });
  player.client.onHeroEquipsChange(WORN, slotId, id, extra);
  onChange(player);
}

/**
 * If `back` is null, nothing returns to the bag.
 */
type Replace = (former: Piece, next: Piece) => readonly [back: Piece | null, next: Piece];
/**
 * Without a registered function, both pieces stay unchanged. There is one such function at a time:
 * a second registration replaces the first, unlike the lists of listeners.
 */
let replace: Replace = (former, next) => [former, next];
/**
 * Sets the function that is called when equipment is replaced. This function returns the piece that goes into the bag,
 * and the piece that the player then wears.
 */
export function whenReplaced(by: Replace): void {
  replace = by;
}

type Tell = (person: Parameters<typeof equipment>[0], slotId: number) => object;
const tellers: Tell[] = [];
/** Registers a function that returns additional data of a slot for the player's public profile. */
export function describeSlot(tell: Tell): void {
  tellers.push(tell);
}

// Other players

/** Simulated players wear the best equipment for their level. Their upgrade levels are random. */
onSimulatedPlayer((person, chance) => {
  const own = equipment(person);
  const { level } = person.props;
  // Drawn once per person, so all slots get the same level. For example, 0.4 at level 50 gives
  // level 20 in each slot.
  const zeal = chance.range(0, 0.6);
  own.levels[1] = slots.map(() => Math.round(zeal * level));
  // The list is read by index, so `bestPieces` must return the pieces in the order of the slots.
  own.worn = bestPieces(level).map(({ id }) => ({ id, extra: '' }));
});

describe(person => {
  const { worn, levels, stars } = equipment(person);
  // A level without a table entry gives an empty list, so the profile always has a `props` array.
  const attsOf = (kind: Kind, index: number) => ({
    props: forged(kind, slots[index], levels[kind][index]) ?? [],
  });
  return {
    avatar: {
      equips: worn.flatMap((piece, index) => {
        if (!piece) return [];
        const { id: itemId, extra } = piece;
        const slot = {
          slotId: slots[index],
          itemId,
          extra,
          starLv: stars[index].starLv,
          qiangCfg: attsOf(1, index),
          gemCfg: attsOf(2, index),
          castCfg: attsOf(3, index),
          newGemCfg: attsOf(4, index),
        };
        // Merges the data of all registered functions into the slot. If two of them return the
        // same field, the later one wins.
        return Object.assign(slot, ...tellers.map(tell => tell(person, slots[index])));
      }),
    },
  };
});

// Putting on equipment

answer('Player', {
  useEquip(player, slotId, idx) {
    const { worn } = equipment(player);
    const stack = stackAt(player, idx);
    // An empty bag place gives no row, so `fits` is false and the request is refused.
    const row = rowOf('ItemData', stack?.id);
    const { level, grade, planId } = player.props;
    const fits = row?.type === EQUIPMENT && WEARABLE.includes(row.subType) && row.equipPart === slotId;
    if (!stack || !fits || !slots.includes(slotId)) return player.client.onCommonRet(NO_ITEM);
    // A missing condition counts as 0 and is thus fulfilled.
    const isRipe = level >= (row.equipConditionLevel ?? 0) && grade >= (row.equipConditionGrade ?? 0);
    if (!isRipe || planId < (row.wakeLv ?? 0)) {
      return player.client.onCommonRet(LEVEL_TOO_LOW);
    }
    // Read before `putOn`, which overwrites this entry.
    const former = worn[slotId - 1];
    const [back, next] = former ? replace(former, stack) : [null, stack];
    // The former piece takes the bag place of the new one, so no free place is needed. In an empty
    // slot, `back` is null.
    swap(player, idx, back && { ...back, num: 1 });
    putOn(player, slotId, next);
  },
});

function onChange(player: Player): void {
  updateAbility(player);
  remeasure(player);
}

addMeasure(action('wear'), player => equipment(player).worn.filter(Boolean).length);
/**
 * Returns a measuring function for one kind: the sum of its levels over all slots.
 */
const totalOf = (kind: Kind) => (player: Player) =>
  equipment(player).levels[kind].reduce((sum, lv) => sum + lv, 0);
addMeasure(action('intensify'), totalOf(1));
addMeasure(action('refine'), totalOf(2));

// Forging

/**
 * Selects the slot with the lowest level for the next upgrade. Call this function before sending the answer, because
 * the client reads the selected slot when the answer arrives.
 */
function nameNext(player: Player, kind: Kind): void {
  const levels = equipment(player).levels[kind];
  const { next } = kinds[kind];
  // `indexOf` finds the first of several equal levels. For levels 2, 1, 1, 2 and so on, the
  // minimum is at index 1, so slot 2 is next. Kind 4 has no such property, because its requests
  // name the slot.
  if (next) player.props[next] = 1 + levels.indexOf(Math.min(...levels));
}

/** Returns the slots with the lowest level. A request to upgrade all slots only upgrades these. */
function lowestOf(player: Player, kind: Kind): number[] {
  const levels = equipment(player).levels[kind];
  const lowest = Math.min(...levels);
  // Levels 2, 1, 1 and then only 2 give slots 2 and 3.
  return slots.filter((_, index) => levels[index] === lowest);
}

/**
 * Returns the attributes of each slot at its current and its next level, and the cost of upgrading all slots with the
 * lowest level.
 */
function configsOf(player: Player, kind: Kind) {
  const levels = equipment(player).levels[kind];
  // This one price is attached to every entry, including those of slots that are already higher.
  const cost = forgingCost(kind, Math.min(...levels), lowestOf(player, kind).length);
  return slots.flatMap((slotId, index) =>
    [levels[index], levels[index] + 1].flatMap(lv => {
      const props = forged(kind, slotId, lv);
      // Levels that the table doesn't contain are left out, so a slot at its highest level has no
      // entry for the next one.
      return props ? { type: kind, slotId, lv, props, ...cost } : [];
    }),
  );
}

addFinishedUpgrades(player =>
  allKinds.flatMap(kind =>
    equipment(player).levels[kind].map(
      (lv, index) => [forgingCost(kind, lv, 1).costId, !forged(kind, slots[index], lv + 1)] as const,
    ),
  ),
);

/** Upgrades slots that have the same level. Returns 0 or an error code. */
function raise(player: Player, kind: Kind, slotIds: readonly number[]): number {
  const levels = equipment(player).levels[kind];
  // Only the first slot is looked at, for the level, the limit and the price. The caller must
  // therefore pass at least one slot, and all slots must have the same level.
  const lv = levels[slotIds[0] - 1];
  if (!isOpenFor(player, kinds[kind].funcId) || !forged(kind, slotIds[0], lv + 1)) return NO_ITEM;
  const { costId, num, costMoneyType, costMoneyNum } = forgingCost(kind, lv, slotIds.length);
  // Material and money are paid in one call, and no level changes before it has succeeded.
  const ret = pay(player, [{ id: costId, num }, money(costMoneyType, costMoneyNum)]);
  if (ret) return ret;
  for (const slotId of slotIds) levels[slotId - 1]++;
  // Must stay before the return, because callers send their answer right afterwards.
  nameNext(player, kind);
  onChange(player);
  return 0;
}

function raiseLowest(player: Player, kind: Kind) {
  // Determined before the upgrade. Afterwards, the risen slots may no longer be the lowest, and
  // the answer would name others.
  const lowest = lowestOf(player, kind);
  // `raise` returns 0 on success, so an error code leads to an empty list, and no configurations
  // are sent either.
  const risen = raise(player, kind, lowest) ? [] : lowest;
  const { levels } = equipment(player);
  return [
    risen.map(slotId => ({ slotId, lv: levels[kind][slotId - 1] })),
    risen.length ? configsOf(player, kind) : [],
  ] as const;
}

function raiseOne(player: Player, kind: Kind, slotId: number) {
  const ret = raise(player, kind, [slotId]);
  return [ret, ret ? [] : configsOf(player, kind)] as const;
}

answer('Player', {
  intensifyEquips(player) {
    // Copied before the upgrade, because `raise` selects the next slot and changes this property.
    // The answer must name the slot that was upgraded.
    const { qiangSlotId: slotId } = player.props;
    player.client.onIntensifyEquips(slotId, 0, ...raiseOne(player, 1, slotId));
  },
  upGemEquips(player) {
    const { gemSlotId: slotId } = player.props;
    player.client.onUpGemEquips(slotId, 0, ...raiseOne(player, 2, slotId));
  },
  castingEquips(player) {
    const { castSlotId: slotId } = player.props;
    player.client.onCastingEquips(slotId, 0, ...raiseOne(player, 3, slotId));
  },
  reqLevelUpGem(player, slotId) {
    // This slot number comes from the request, unlike those of the other single upgrades. Outside
    // 1 to 8 there is no level to read.
    if (!slots.includes(slotId)) return player.client.onLevelUpGem(NO_ITEM, slotId, []);
    const [ret, configs] = raiseOne(player, 4, slotId);
    player.client.onLevelUpGem(ret, slotId, configs);
  },
  // The arguments are evaluated first, so the levels and the next slot are already up to date when
  // the client gets the answer. The same holds for the three handlers below.
  intensifyEquipsAll: player => player.client.onIntensifyEquipsAll(0, ...raiseLowest(player, 1)),
  upGemEquipsAll: player => player.client.onUpGemEquipsAll(0, ...raiseLowest(player, 2)),
  castingEquipsAll: player => player.client.onCastingEquipsAll(0, ...raiseLowest(player, 3)),
  reqLevelUpGemAll: player => player.client.onReqLevelUpGemAll(...raiseLowest(player, 4)),
});

// Stars

const stepOf = (slotId: number, star: number) => rowOf('EquipStarData', slotId)?.data?.[star];
// An item is useless if it pays for stars in some slot, but no slot has a further step that
// requires experience.
addUselessCheck((player, itemId) => {
  const { stars } = equipment(player);
  const isTaker = slots.some(slotId => stepOf(slotId, 0)?.costItem === itemId);
  return isTaker && slots.every((slotId, index) => !stepOf(slotId, stars[index].starLv)?.exp);
});

answer('Player', {
  equipStarLvUp(player, slotId) {
    const { worn, stars } = equipment(player);
    // Undefined for a slot that doesn't exist. `step` is then undefined too, so the request is
    // refused before `star` is changed.
    const star = stars[slotId - 1];
    const step = stepOf(slotId, star?.starLv);
    const piece = rowOf('ItemData', worn[slotId - 1]?.id);
    // `take` comes last in the chain, so nothing is taken unless the feature, the step and the
    // worn piece allow it.
    const isPaid =
      isOpenFor(player, Feature.EQUIPMENT_STARS) &&
      step?.exp &&
      piece &&
      RISING.includes(piece.subType) &&
      take(player, step.costItem ?? 0, step.singleUse ?? 0);
    if (!isPaid) {
      const ret = notEnough();
      return player.client.onEquipStarLvUp(ret, slotId, star?.starLv ?? 0, star?.starExp ?? 0);
    }
    star.starExp += step.upgradeExp ?? 0;
    // Surplus experience is kept. If 100 is needed, 90 + 20 gives one star and leaves 10. One
    // request raises the slot by at most one star.
    if (star.starExp >= step.exp!) {
      star.starExp -= step.exp!;
      star.starLv++;
    }
    player.client.onEquipStarLvUp(0, slotId, star.starLv, star.starExp);
    onChange(player);
  },
});

// Hero attributes

const opened = (player: Player) => allKinds.filter(kind => isOpenFor(player, kinds[kind].funcId));

// Attributes come from four sources: the pieces, suits, upgrades and stars. Upgrade levels and
// stars also count for slots without a piece.
addAttributes(player => {
  const { worn, levels, stars } = equipment(player);
  const pieces = worn.filter(piece => piece !== null);
  const suits = rowsOf('EquipSuitData').flatMap(suit => {
    const count = pieces.filter(({ id }) => suit.unit.includes(id)).length;
    // Suit bonuses add up: three pieces of a suit give `parts1`, `parts2` and `parts3`. The slot
    // numbers serve only as the counts from 1 to 8.
    return slots.slice(0, count).flatMap(each => listOf(suit[`parts${each as PieceCount}`]));
  });
  return [
    ...pieces.flatMap(gainsOf),
    ...suits,
    ...opened(player).flatMap(kind =>
      levels[kind].flatMap((lv, index) => forged(kind, slots[index], lv) ?? []),
    ),
    ...stars.flatMap(({ starLv, starExp }, index) => {
      const step = stepOf(slots[index], starLv);
      // Experience towards the next star already counts in steps of `base`, and a started step
      // counts in full: 25 with a `base` of 10 gives 3, and 0 gives none.
      return [...listOf(step?.addAttId), ...listOf(step?.baseAttId, Math.ceil(starExp / (step?.base ?? 1)))];
    }),
  ];
});
