/*
 * Keeps the level, exteriors and worn exterior of each player's first war spirit, and answers the
 * client's requests to change them. The request handlers read the shared record from `spirits`,
 * check it, reply with 0 or an error code, and then refresh what depends on the change. The same
 * record feeds the callbacks registered here for attributes, skills, buffs, appearance and
 * profiles, so the handlers don't pass these values on themselves. Which spirit fights is stored
 * apart from the record, in `battleWarSpiritId` of the player's props.
 */
import { Formula } from '#data/Formula';
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import type { WarSpiritLevel } from '#features/companions/warSpirits/tables';
import { powerOf } from '../../content/attributes';
import { suitLevel } from '../advancement/suits';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { take } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { exteriorGains, keepsExteriors, raiseExterior, type Wardrobe, winExterior } from '../exteriors';
import { isOpenFor } from '../functions';
import { describe, onSimulatedPlayer } from '../people';
import { addBuffs, addMemberProps, addSkills, type Leader, renewFighters } from '../rooms/Team';
import { addUselessCheck } from '../shop/market';
import { codeOf, rowOf } from '../tables';
import { notEnough } from '../wallet';
import { onDebugCompanions } from './debugCompanions';

type Player = Entity<'Player'>;

const SEALS = 18;
const EXTERIOR = 4;
/** ID of the first war spirit, the only one with exteriors. */
const MAIN = 1;

/**
 * Level 0 means that the war spirit hasn't been woken, and `wornId` 0 that no exterior is worn.
 * `exteriors` holds levels by exterior ID.
 */
const spirits = keep('warSpirits', () => ({ lv: 0, wornId: 0, exteriors: {} as Wardrobe }));
type State = ReturnType<typeof spirits>;

/**
 * Gives undefined for a level without a table row. The callers use this to recognise the last
 * level.
 */
const levelAt = (lv: number): WarSpiritLevel | undefined =>
  rowOf('WarSpirit', MAIN)?.datas?.find(({ level }) => level === lv);
/**
 * The row's `maxLv` is the ID of a formula, not a level. The formula turns the soul seal level
 * into the cap. If the row or the formula is missing, the cap is 0 and no level can be raised.
 */
const highest = (player: Player) =>
  Formula.FormulaData.find(({ id }) => id === rowOf('WarSpirit', MAIN)?.maxLv)?.exprts(
    suitLevel(player, SEALS),
  ) ?? 0;
const isReady = (player: Player) => isOpenFor(player, Feature.WAR_SPIRITS);

function send(player: Player): void {
  const { lv, wornId, exteriors } = spirits(player);
  // Object keys are strings, so the exterior IDs are turned back into numbers for the client.
  player.client.onWarSpiritData([
    {
      ...{ id: MAIN, lv, selectExteId: wornId },
      exteriorList: Object.entries(exteriors).map(([id, level]) => ({ id: Number(id), lv: level })),
    },
  ]);
  updateAbility(player);
}
// Runs at login, after the soul seals have been sent, because they limit the level of the war spirits.
whenJoined(send, 3);

// Items for raising the level become useless only at the last level of the table. The cap from the
// soul seals doesn't count here, because it can still rise with the seals.
addUselessCheck((player, itemId) => {
  const { datas = [] } = rowOf('WarSpirit', MAIN) ?? {};
  const { lv } = spirits(player);
  const isLast = lv > 0 && !levelAt(lv + 1);
  return isLast && datas.some(({ costItem }) => costItem === itemId);
});
keepsExteriors(player => spirits(player).exteriors);

answer('Player', {
  reqActiveWarSpirit(player, warSpiritId) {
    const state = spirits(player);
    const { activeItem = 0, costNum = 0 } = rowOf('WarSpirit', MAIN) ?? {};
    // `take` comes last in the chain, so payment is only tried once all other conditions hold.
    const isWoken = warSpiritId === MAIN && isReady(player) && !state.lv && take(player, activeItem, costNum);
    if (isWoken) state.lv = 1;
    player.client.onActiveWarSpirit(isWoken ? 0 : notEnough(), warSpiritId);
    if (isWoken) updateAbility(player);
  },
  reqLvUpWarSpirit(player, warSpiritId) {
    const state = spirits(player);
    const now = levelAt(state.lv);
    const mayRise = warSpiritId === MAIN && isReady(player) && !!now && state.lv < highest(player);
    // The price is in the row of the current level: going from level 3 to 4 costs what row 3 says.
    // The row of the next level must exist before anything is taken.
    const isRaised = mayRise && !!levelAt(state.lv + 1) && take(player, now.costItem ?? 0, now.costNum ?? 0);
    if (isRaised) state.lv++;
    player.client.onLvUpWarSpirit(isRaised ? 0 : notEnough(), warSpiritId);
    if (isRaised) updateAbility(player);
  },
  reqUpBattleWarSpirit(player, warSpiritId) {
    // All war spirits depend on the one stored level, so none can be selected before the first one
    // has been woken.
    const isActive = !!rowOf('WarSpirit', warSpiritId) && isReady(player) && spirits(player).lv > 0;
    const isFree = isActive && mayFightAs(player, warSpiritId);
    if (isFree) player.props.battleWarSpiritId = warSpiritId;
    const reason = isActive ? 'war_spirit_soul_locked' : 'war_spirit_not_active';
    player.client.onUpBattleWarSpirit(isFree ? 0 : codeOf(reason), warSpiritId);
  },
});

// Exteriors

const wardrobeOf = (player: Player, warSpiritId: number, id: number): Wardrobe | undefined => {
  // Gives the stored object itself rather than a copy. Undefined means another war spirit, an
  // exterior that isn't in its list, a closed function or level 0.
  const isOwn = warSpiritId === MAIN && rowOf('WarSpirit', MAIN)?.fashionId?.includes(id);
  return isOwn && isReady(player) && spirits(player).lv ? spirits(player).exteriors : undefined;
};

answer('Player', {
  reqActiveExterior(player, warSpiritId, id) {
    const wardrobe = wardrobeOf(player, warSpiritId, id);
    const isWon = !!wardrobe && winExterior(player, wardrobe, id, EXTERIOR);
    const reason = wardrobe ? notEnough() : codeOf('war_spirit_not_active');
    player.client.onActiveExterior(isWon ? 0 : reason, warSpiritId, id);
    if (isWon) updateAbility(player);
  },
  reqLvUpExterior(player, warSpiritId, id) {
    const wardrobe = wardrobeOf(player, warSpiritId, id);
    const isRaised = !!wardrobe && raiseExterior(player, wardrobe, id, EXTERIOR);
    player.client.onLvUpExterior(isRaised ? 0 : notEnough(), warSpiritId, id);
    if (isRaised) updateAbility(player);
  },
  reqUpBattleExterior(player, warSpiritId, id) {
    const state = spirits(player);
    // ID 0 takes the exterior off, so it needs no entry in `exteriors`.
    const isWorn = warSpiritId === MAIN && isReady(player) && (!id || !!state.exteriors[id]);
    if (isWorn) state.wornId = id;
    const ret = isWorn ? 0 : codeOf('war_spirit_exterior_not_active');
    player.client.onUpBattleExterior(ret, warSpiritId, id);
    // The worn exterior adds no attributes, it only changes `transFashionId`. That is why the
    // fighters are renewed here and the ability isn't updated.
    if (isWorn) renewFighters(player);
  },
});

// Attributes and the hero's transformation

const gainsOf = ({ lv, exteriors }: State): Prop[] => [
  ...listOf(levelAt(lv)?.attId),
  ...exteriorGains(exteriors),
];
// A stored level gives nothing while the function is closed to the player.
addAttributes(player => (isReady(player) ? gainsOf(spirits(player)) : []));

addMemberProps('Avatar', player => ({
  transFashionId: player.props.battleWarSpiritId === MAIN ? spirits(player).wornId : 0,
}));
/** Returns the table rows of the selected war spirit and of its level. The level is at least 1. */
function fighting(player: Leader) {
  const row = rowOf('WarSpirit', player.props.battleWarSpiritId);
  return row && { row, step: levelAt(Math.max(1, spirits(player).lv)) };
}
// The first skill and the first of the remaining skills share the first level. Skills a, b, c with
// the levels 2, 5 become a 2, b 2, c 5. Skills without a level get 0, and without a table row the
// result is the single pair 0, 0.
addSkills('Avatar', player => {
  const { row, step } = fighting(player) ?? {};
  const [plain = 0, ...skills] = rowOf('HeroData', row?.heroId)?.skillList ?? [];
  const levels = step?.skillLv ?? [];
  return [[plain, levels[0] ?? 0], ...skills.map((id, place) => [id, levels[place] ?? 0] as const)];
});
// Buffs and their levels are paired by position. A buff without a level gets 0.
addBuffs('Avatar', player => {
  const { row, step } = fighting(player) ?? {};
  return (row?.buffId ?? []).map((id, place) => [id, step?.buffLv?.[place] ?? 0]);
});

// The state must be complete before `send`, which reads it for the client and updates the ability.
onDebugCompanions(player => {
  const [first, second] = rowOf('WarSpirit', MAIN)?.fashionId ?? [];
  const state = spirits(player);
  Object.assign(state, { lv: 24, wornId: first });
  Object.assign(state.exteriors, { [first]: 3, [second]: 1 });
  player.props.battleWarSpiritId = MAIN;
  send(player);
});

/** Returns whether the player's soul seals have unlocked the war spirit. */
export const mayFightAs = (player: Player, id: number): boolean =>
  !!rowOf('WarSpirit', id) &&
  spirits(player).lv > 0 &&
  (rowOf('WarSpirit', id)!.needSuitLv ?? 0) <= suitLevel(player, SEALS);

// Simulated players and profiles

const OPEN_AT = rowOf('OpenFunctionData', Feature.WAR_SPIRITS)?.openLevel ?? 1;

// Simulated players gain one level for every two player levels above the opening level: at the
// opening level they have 1, five levels later 1 + 2 = 3.
onSimulatedPlayer(person => {
  const { props } = person;
  if (props.level < OPEN_AT) return;
  spirits(person).lv = 1 + Math.floor((props.level - OPEN_AT) / 2);
  props.battleWarSpiritId = MAIN;
});
// The power shown covers the attributes of the level only, without those of the exteriors.
describe(person => {
  const id = person.props.battleWarSpiritId;
  const { lv } = spirits(person);
  return id ? { warSpirit: { id, lv, warSpiritAbility: powerOf(listOf(levelAt(lv)?.attId)) } } : {};
});
