/*
 * Runs a player's spirit on the server: its equipment slots, the two upgrade levels of each slot,
 * the composing of better equipment, and the exteriors of the spirit. Requests check the stored
 * slots and the unlocked features, take the payment, change the slot and answer the client, and
 * successful upgrades update the ability. New equipment enters a slot through `wear`, which also
 * hands out the rewards for new grades. Attributes, buffs, skill levels and the bonus on idle
 * experience are derived from the slots when they are asked for, so they need no stored copy.
 */
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import type { SlotStep, SpiritGrade } from '#features/companions/spirits/tables';
import { addAttributes, gainsOf, listOf, updateAbility } from '../attributes';
import { type Stack, stackAt, swap, take } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { exteriorGains, keepsExteriors, raiseExterior, type Wardrobe, winExterior } from '../exteriors';
import { isOpenFor } from '../functions';
import { describe, onSimulatedPlayer } from '../people';
import { addBuffs, setSkillLevels } from '../rooms/Team';
import { addUselessCheck } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { notEnough, reward } from '../wallet';
import { onDebugCompanions } from './debugCompanions';

type Player = Entity<'Player'>;

const COMPOSING = 90_110;
const EQUIPMENT = 51;
const BEFORE_FIRST_PART = 74;
const EXTERIOR = 4;
/** ID of the only spirit that a player can own. */
const SPIRIT = 1;

interface Slot {
  piece: Pick<Stack, 'id' | 'extra'> | null;
  /** Row number of the slot's level in "SoulStrengthenData", from 1. */
  forge: number;
  /** Row number of the slot's level in "SoulInjectionData", from 1. */
  soul: number;
  /**
   * Highest grade whose reward the player has received for this slot. It never falls, even if a
   * lower piece is put in later.
   */
  award: number;
}

const spirits = keep('spirits', () => ({
  slots: Object.fromEntries(
    rowsOf('SoulStrengthenData').map(({ id }): [number, Slot] => [
      id,
      { piece: null, forge: 1, soul: 1, award: 0 },
    ]),
  ) as Record<number, Slot>,
  exteriors: {} as Wardrobe,
}));
// Registers the spirit's exteriors with the shared code for exteriors, which reads them from this
// state.
keepsExteriors(player => spirits(player).exteriors);
type State = ReturnType<typeof spirits>;

const slotsOf = ({ slots }: State) =>
  Object.entries(slots).map(([id, slot]) => ({ slotId: Number(id), ...slot }));
/**
 * Turns a row number that starts at 1 into an array index. Beyond the last row the result is
 * undefined, which is how callers notice the highest level.
 */
const stepAt = (rows: readonly SlotStep[] = [], place: number): SlotStep | undefined => rows[place - 1];
addUselessCheck((player, itemId) => {
  const { slots } = spirits(player);
  // The same item can serve several slots and both kinds of upgrade, so all rows that use it are
  // collected.
  const forged = rowsOf('SoulStrengthenData').filter(row => row.strengthenItem === itemId);
  const filled = rowsOf('SoulInjectionData').filter(row => row.injectionItem === itemId);
  const isLast =
    forged.every(({ id, datas }) => !stepAt(datas, slots[id].forge + 1)) &&
    filled.every(({ id, datas }) => !stepAt(datas, slots[id].soul + 1));
  // `every` is true for an empty list. Without the check of the lengths, each item that has
  // nothing to do with spirits would count as useless.
  return forged.length + filled.length > 0 && isLast;
});
const gradesOf = (slotId: number): readonly SpiritGrade[] =>
  rowOf('SoulSynthesizingData', slotId)?.datas ?? [];
/**
 * An empty slot has grade 0, which lies below the grades that can be composed.
 */
const gradeOf = ({ piece }: Slot) => (piece && rowOf('ItemData', piece.id)?.equipLv) || 0;

/**
 * Slot whose grade decides the bonus on idle experience. If it is empty, the index below is -1,
 * which finds no row and gives a bonus of 0.
 */
const LEARNING = 5;
/** Returns by how much the spirit increases the idle experience. 0.1 stands for 10%. */
export const learningOf = (player: Player): number =>
  gradesOf(LEARNING)[gradeOf(spirits(player).slots[LEARNING]) - 1]?.expRate ?? 0;

// Login

function load(player: Player): void {
  const state = spirits(player);
  // The client gets two lists: the equipment of filled slots only, and the levels of all slots,
  // because an empty slot has levels too.
  const slots = slotsOf(state);
  player.client.onLoadSpiritEquips(
    slots.flatMap(({ slotId, piece }) => (piece ? { slotId, ...piece } : [])),
    slots.map(({ slotId, forge, soul, award }) => ({
      ...{ slotId, forgeLv: forge, soulLv: soul, awardLv: award },
    })),
  );
  // Used to mark the worn exterior in the list. With no exterior worn, no entry is selected.
  const worn = player.props.battleSpiritFashionId;
  player.client.onSpiritFashionList(
    Object.entries(state.exteriors).map(([id, lv]) => ({
      ...{ spiritId: SPIRIT, fashionId: Number(id), selected: Number(id) === worn, lv },
    })),
  );
  updateAbility(player);
}
// Runs at login, after the avatar's exteriors have been sent.
whenJoined(load, 2);

// Slots and requests

/**
 * Puts a piece of equipment into a slot. The player gets a reward for each grade that the slot reaches for the first
 * time.
 */
function wear(player: Player, slotId: number, piece: Pick<Stack, 'id' | 'extra'>): void {
  const slot = spirits(player).slots[slotId];
  slot.piece = { id: piece.id, extra: piece.extra };
  const grade = gradeOf(slot);
  // Must be worked out before `award` is raised. If the slot was rewarded up to grade 2 and now
  // gets a piece of grade 5, the rewards for 3, 4 and 5 are given. Going back to grade 4 and then
  // to 5 gives nothing more.
  const gifts = gradesOf(slotId).filter(({ level = 0 }) => level > slot.award && level <= grade);
  slot.award = Math.max(slot.award, grade);
  const items = gifts.flatMap(({ reward: group }) => (group ? reward(player, group) : []));
  // Grades without a reward group add no items, so the client gets a message only if there is
  // something to show.
  if (items.length) player.client.onSpiritAward(items);
}

const isReady = (player: Player, funcId: number = Feature.SPIRITS) =>
  isOpenFor(player, Feature.SPIRITS) && isOpenFor(player, funcId);

/** Upgrades a slot by one level. Returns false if this isn't possible. */
function raise(player: Player, slotId: number, way: 'forge' | 'soul'): boolean {
  const isForge = way === 'forge';
  const slot = spirits(player).slots[slotId];
  // An empty slot can't be upgraded, although it keeps its levels. The `soul` level also needs its
  // own feature to be open.
  if (!slot?.piece || !isReady(player, isForge ? Feature.SPIRITS : Feature.SPIRIT_SOULS)) return false;
  const row = isForge ? rowOf('SoulStrengthenData', slotId) : rowOf('SoulInjectionData', slotId);
  const item = isForge
    ? rowOf('SoulStrengthenData', slotId)?.strengthenItem
    : rowOf('SoulInjectionData', slotId)?.injectionItem;
  const [now, next] = [0, 1].map(more => stepAt(row?.datas, slot[way] + more));
  // The price is in the row of the current level. The next row must exist before `take` runs, so
  // that nothing is taken at the highest level.
  const isPaid = !!now && !!next && take(player, item ?? 0, now.costNum ?? 0);
  if (isPaid) slot[way]++;
  return isPaid;
}

answer('Player', {
  useSpiritEquip(player, slotId, idx) {
    const slot = spirits(player).slots[slotId];
    const stack = stackAt(player, idx);
    const row = rowOf('ItemData', stack?.id);
    // The part number of the equipment is the slot ID plus 74, so slot 5 takes part 79.
    const fits = row?.subType === EQUIPMENT && row.equipPart === slotId + BEFORE_FIRST_PART;
    const isGrown = player.props.level >= (row?.equipConditionLevel ?? 0);
    // The request is dropped without an answer if the piece doesn't fit or the player's level is
    // too low.
    if (!slot || !stack || !fits || !isGrown) return;
    // The former piece must go into the bag before `wear` replaces it in the slot. It takes the
    // position of the new piece and gets a count of 1, which slots don't store.
    swap(player, idx, slot.piece && { ...slot.piece, num: 1 });
    wear(player, slotId, stack);
    player.client.onSpiritEquipChange(1, slotId, stack.id, stack.extra);
    updateAbility(player);
  },
  upSpiritEquipSlot(player, slotId) {
    const isRaised = raise(player, slotId, 'forge');
    player.client.onUpSpiritEquipSlot(isRaised ? 0 : notEnough(), slotId);
    if (isRaised) updateAbility(player);
  },
  reqLvUpSoul(player, slotId) {
    const isRaised = raise(player, slotId, 'soul');
    player.client.onLvUpSoul(isRaised ? 0 : notEnough(), slotId);
    if (isRaised) updateAbility(player);
  },
  reqSynthEquip(player, slotId, grade) {
    const slot = spirits(player).slots[slotId];
    const {
      synthesizingItem = 0,
      finalItem = 0,
      costNum = 0,
    } = gradesOf(slotId).find(({ level }) => level === grade) ?? {};
    // Read before `wear` runs, because the slot's piece changes afterwards.
    const former = slot?.piece;
    // If the slot contains equipment of the required kind, this equipment is also used up, and the new equipment goes
    // into the slot.
    const usesWorn = !!former && former.id === synthesizingItem;
    const isGrown = player.props.level >= (rowOf('ItemData', finalItem)?.equipConditionLevel ?? 0);
    const isMade =
      !!slot &&
      !!synthesizingItem &&
      isReady(player, COMPOSING) &&
      take(player, synthesizingItem, costNum - (usesWorn ? 1 : 0));
    const made = { id: finalItem, extra: '' };
    if (isMade) {
      // The better piece of equipment goes into the slot, the other piece into the bag.
      const isHigher = !former || (rowOf('ItemData', finalItem)?.equipLv ?? 0) > gradeOf(slot);
      // When the worn piece is used up, the new one takes its place whatever the player's level
      // is. Otherwise the player must have the level for it, or it goes into the bag.
      const isBetter = usesWorn || (isGrown && isHigher);
      const left = isBetter ? former : made;
      // Nothing is returned if the worn piece was used up, or if the slot was empty and now holds
      // the new piece.
      if (left && !usesWorn) reward(player, [{ id: left.id, num: 1 }]);
      if (isBetter) wear(player, slotId, made);
    }
    // The client expects the equipment that is now in the slot. This isn't always the new equipment.
    player.client.onSynthEquip(isMade ? 0 : notEnough(), slotId, grade, slot?.piece ?? { id: 0, extra: '' });
    if (isMade) updateAbility(player);
  },
  reqBattleSpirit(player, spiritId) {
    const row = spiritId === SPIRIT ? rowOf('SoulTreasureData', spiritId) : undefined;
    // Counts filled slots. The spirit can be selected only once their number reaches `wearNum`.
    const worn = slotsOf(spirits(player)).filter(({ piece }) => piece).length;
    const isHatched = !!row && isReady(player) && worn >= (row.wearNum ?? 0);
    player.client.onBattleSpirit(isHatched ? 0 : codeOf('spirit_soul_unlock_condition'), spiritId);
    if (isHatched) player.props.upSpiritId = player.props.battleSpiritId = spiritId;
  },
});

// Exteriors

const isOwn = (spiritId: number, id: number) =>
  !!rowOf('SoulTreasureData', spiritId)?.fashionId?.includes(id) && spiritId === SPIRIT;

answer('Player', {
  reqActiveSpiritFashion(player, spiritId, id) {
    // The ownership check comes first, so an exterior of another spirit never reaches
    // `winExterior`. The upgrade below follows the same order.
    const isWon = isOwn(spiritId, id) && winExterior(player, spirits(player).exteriors, id, EXTERIOR);
    player.client.onActiveSpiritFashion(isWon ? 0 : notEnough(), spiritId, id);
    if (isWon) updateAbility(player);
  },
  reqLvUpSpiritFashion(player, spiritId, id) {
    const isRaised = isOwn(spiritId, id) && raiseExterior(player, spirits(player).exteriors, id, EXTERIOR);
    player.client.onLvUpSpiritFashion(isRaised ? 0 : notEnough(), spiritId, id);
    if (isRaised) updateAbility(player);
  },
  reqUpBattleSpiritFashion(player, spiritId, id) {
    // An ID of 0 takes the exterior off. Any other exterior must have been unlocked.
    const isWorn = spiritId === SPIRIT && (!id || !!spirits(player).exteriors[id]);
    if (isWorn) player.props.battleSpiritFashionId = id;
    player.client.onUpBattleSpiritFashion(
      isWorn ? 0 : codeOf('war_spirit_exterior_not_active'),
      spiritId,
      id,
    );
  },
});

// Attributes, buffs and skills

const slotGains = ({ slotId, piece, forge, soul, ...slot }: Slot & { slotId: number }): Prop[] => {
  // The slot ID was split off for the table lookups, so the slot is put together again for
  // `gradeOf`.
  const grade = gradeOf({ piece, forge, soul, ...slot });
  // The basic attributes come from the row of the current grade alone, while the special
  // attributes of all lower grades add up. Grade 3 thus gives one `attId`, but the `specialAttId`
  // of grades 1, 2 and 3.
  const upTo = gradesOf(slotId).filter(({ level = 0 }) => level <= grade);
  return [
    ...(piece ? gainsOf(piece) : []),
    ...listOf(upTo.find(({ level }) => level === grade)?.attId),
    ...upTo.flatMap(({ specialAttId }) => listOf(specialAttId)),
    ...listOf(stepAt(rowOf('SoulStrengthenData', slotId)?.datas, forge)?.attId),
    ...listOf(stepAt(rowOf('SoulInjectionData', slotId)?.datas, soul)?.attId),
  ];
};
// The slots and exteriors give their attributes even if the spirit is locked.
addAttributes(player => {
  const state = spirits(player);
  return [...slotsOf(state).flatMap(slotGains), ...exteriorGains(state.exteriors)];
});

addBuffs('Avatar', player =>
  slotsOf(spirits(player)).flatMap(({ slotId, ...slot }) => {
    // Only the row of the exact grade counts, so a buff doesn't stack with the buffs of lower
    // grades.
    const { buffId, buffLevel = 1 } = gradesOf(slotId).find(({ level }) => level === gradeOf(slot)) ?? {};
    return buffId ? [[buffId, buffLevel] as const] : [];
  }),
);

/**
 * The level of the first skill depends on the slot with the lowest `forge` level. The other skills depend on the `soul`
 * levels.
 */
setSkillLevels('Spirit', player => {
  const slots = slotsOf(spirits(player));
  // The weakest slot sets the limit, so raising a single slot further doesn't help. The comparison
  // uses the `level` in the row, not the row number stored in `forge`.
  const least = Math.min(
    ...slots.map(
      ({ slotId, forge }) => stepAt(rowOf('SoulStrengthenData', slotId)?.datas, forge)?.level ?? 0,
    ),
  );
  const steps = rowOf('SoulTreasureData', SPIRIT)?.datas ?? [];
  // The index of the first condition that isn't met equals the number of conditions that are, as
  // long as the rows are in ascending order. With conditions 0, 10 and 20 and a lowest level of
  // 12, the index is 2, and so is the skill level. If all conditions are met, the index is -1 and
  // the number of rows is used.
  const reached = steps.findIndex(({ actConditions = 0 }) => actConditions > least);
  const levels = [reached < 0 ? steps.length : reached];
  for (const { slotId, soul } of slots) {
    const { skill = 0, skilllv = 0 } = rowOf('SoulInjectionData', slotId)?.datas?.[soul - 1] ?? {};
    // Skill numbers start at 1, so skill 2 is stored at index 1, next to the first skill from
    // above.
    if (skill) levels[skill - 1] = skilllv;
  }
  return levels;
});

/**
 * Fills the slots for debug and simulated players. Slots with odd IDs get a piece one grade lower,
 * but at least grade 1, while both upgrade levels follow the full grade. For grade 4, slot 1 gets
 * a piece of grade 3, `forge` 13 and `soul` 4. `award` is set to the grade of the piece, so
 * putting on a piece of that grade later gives no reward.
 */
const grow = (state: State, grade: number): void => {
  for (const [key, slot] of Object.entries(state.slots)) {
    const slotId = Number(key);
    const own = Math.max(1, grade - (slotId % 2));
    const id = gradesOf(slotId).find(({ level }) => level === own)?.finalItem;
    // A slot without a recipe for this grade keeps its former state.
    if (!id) continue;
    Object.assign(slot, { piece: { id, extra: '' }, forge: 3 * grade + slotId, soul: grade, award: own });
  }
};

onDebugCompanions(player => {
  const state = spirits(player);
  grow(state, 4);
  // Leaves out the second exterior, so that the debug state contains both unlocked and locked
  // ones.
  const [first, , third] = rowOf('SoulTreasureData', SPIRIT)?.fashionId ?? [];
  Object.assign(state.exteriors, { [first]: 3, [third]: 1 });
  Object.assign(player.props, { upSpiritId: SPIRIT, battleSpiritId: SPIRIT, battleSpiritFashionId: first });
  load(player);
});

// Simulated players and profiles

const OPEN_AT = rowOf('OpenFunctionData', Feature.SPIRITS)?.openLevel ?? 1;

onSimulatedPlayer(person => {
  const { props } = person;
  if (props.level < OPEN_AT) return;
  // Starts at grade 1 at the opening level and gains one for every 8 levels, up to 8. A person 20
  // levels above it gets 1 + 2 = 3.
  grow(spirits(person), Math.min(8, 1 + Math.floor((props.level - OPEN_AT) / 8)));
  props.upSpiritId = props.battleSpiritId = SPIRIT;
});
describe(person => {
  const { upSpiritId, battleSpiritFashionId } = person.props;
  // As at login, `equips` lists filled slots only, while `slots` lists all of them with their
  // levels.
  const slots = slotsOf(spirits(person));
  return {
    spirit: {
      id: upSpiritId,
      fasId: battleSpiritFashionId,
      equips: slots.flatMap(({ slotId, piece }) => (piece ? { slotId, ...piece } : [])),
      slots: slots.map(({ slotId, forge, soul, award }) => ({
        ...{ slotId, forgeLv: forge, soulLv: soul, awardLv: award },
      })),
    },
  };
});
