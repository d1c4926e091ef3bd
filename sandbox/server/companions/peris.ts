/*
 * Keeps the peris that a player owns and answers requests to activate, feed, upgrade and choose
 * them. A peri has three separate tracks: level, boundary and star. The star track stays locked at
 * 0 until the boundary reaches its last level. The chosen peri's boundary defines its skill level,
 * and its star defines the hero's buff, while all owned peris give attributes. Requests change the
 * saved tracks first, then send the new state to the client and update the ability.
 */
import { Feature } from '#data/features';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { NO_ITEM, take } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { describe, onSimulatedPlayer } from '../people';
import { addBuffs, renewFighters, setSkillLevels } from '../rooms/Team';
import { addFinishedUpgrades } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { onDebugCompanions } from './debugCompanions';
import { feed, giftsOf, type Reach, raiseSteps, type Track } from './growth';

type Player = Entity<'Player'>;

/** Player level that unlocks peris. */
const OPEN_AT = rowOf('OpenFunctionData', Feature.PERIS)?.openLevel ?? 1;

interface Peri {
  level: Track;
  boundary: Track;
  star: Track;
}

/** Peris that the player owns, by ID. */
const peris = keep('peris', (): Record<number, Peri> => ({}));

/**
 * Boundary steps of a peri, where level n is at index n - 1. An unknown ID gives an empty list.
 */
const stepsOf = (id: number) =>
  rowOf('SpiritGradationData', rowOf('SpiritData', id)?.spiritGradationId)?.data ?? [];
const starsOf = (id: number) => rowOf('SpiritStarData', rowOf('SpiritData', id)?.starId)?.data ?? [];

/**
 * Shared by all players as the state of peris they don't own, so it must never be changed.
 */
const none: Track = { lv: 0, exp: 0 };

/**
 * Also works for peris that the player doesn't own, with 0 for all values, so refused requests can
 * be answered with it too.
 */
function stateOf(player: Player, periId: number) {
  const { level, boundary, star } = peris(player)[periId] ?? { level: none, boundary: none, star: none };
  return {
    periId,
    periLv: level.lv,
    exp: level.exp,
    jjlv: boundary.lv,
    jjexp: boundary.exp,
    starLv: star.lv,
    starExp: star.exp,
  };
}

addFinishedUpgrades(player =>
  rowsOf('SpiritData').flatMap(({ id }) => {
    const { periLv, jjlv, starLv } = stateOf(player, id);
    return [
      [rowOf('SpiritLvData', 1)?.consumeItem, !rowOf('SpiritLvData', periLv + 1)] as const,
      [stepsOf(id)[0]?.consumeItem, jjlv >= stepsOf(id).length] as const,
      [starsOf(id)[0]?.consumeItem, starLv >= starsOf(id).length] as const,
    ];
  }),
);

/**
 * Returns a peri only if the player owns it and both functions are open. Boundary requests pass
 * their own function ID, which may open later than peris do.
 */
const awake = (player: Player, id: number, funcId: number = Feature.PERIS): Peri | undefined =>
  isOpenFor(player, Feature.PERIS) && isOpenFor(player, funcId) ? peris(player)[id] : undefined;

/** Unlocks the stars of a peri when it has reached the highest boundary level. */
function openStars(id: number, peri: Peri): void {
  // Star level 0 means locked. With 7 boundary steps, reaching boundary 7 sets the star to 1.
  // Further calls change nothing, so this can run after each boundary upgrade.
  if (!peri.star.lv && peri.boundary.lv >= stepsOf(id).length) peri.star.lv = 1;
}

function send(player: Player): void {
  const ids = Object.keys(peris(player)).map(Number);
  player.client.onLoadPeriInfo(ids.map(id => stateOf(player, id)));
  updateAbility(player);
}

whenJoined(send);
onDebugCompanions(player => {
  // Each entry holds the peri's ID, boundary level and star level. Existing progress of these
  // peris is overwritten.
  for (const [id, boundary, star] of [
    [1, 4, 0],
    [2, 7, 9],
  ]) {
    peris(player)[id] = {
      level: { lv: 12, exp: 20 },
      boundary: { lv: boundary, exp: 0 },
      star: { lv: star, exp: 0 },
    };
  }
  player.props.upPeriId = player.props.battlePeriId = 1;
  send(player);
});

const ASLEEP = () => codeOf('peri_no_active');

function feedPeri(player: Player, id: number, reach: Reach): void {
  const peri = awake(player, id);
  const ret = peri ? feed(player, peri.level, lv => rowOf('SpiritLvData', lv), reach) : ASLEEP();
  player.client.onPeriLvUp(ret, stateOf(player, id), 0, 0, 0);
  if (!ret) updateAbility(player);
}

answer('Player', {
  periActive(player, id) {
    // Ignores a second request that was sent before the answer to the first.
    if (peris(player)[id]) return;
    const row = rowOf('SpiritData', id);
    const isNew = row?.isStorage === 1 && isOpenFor(player, Feature.PERIS);
    // `take` comes last, so the item is only used up when the other conditions for the activation
    // hold.
    const ret = isNew && take(player, row.activationItem ?? 0, 1) ? 0 : NO_ITEM;
    if (!ret) {
      const peri = { level: { lv: 1, exp: 0 }, boundary: { lv: 1, exp: 0 }, star: { lv: 0, exp: 0 } };
      // Needed for peris whose boundary table has at most one step, because they start at the
      // highest boundary.
      openStars(id, peri);
      peris(player)[id] = peri;
    }
    player.client.onPeriActive(ret, stateOf(player, id));
    if (!ret) updateAbility(player);
  },
  // Takes a single feeding step, which may not complete the level.
  periLvUp: (player, id, autoBuy) => feedPeri(player, id, { most: 1, buys: !!autoBuy }),
  // Without a step limit, feeding goes on until the next level or until the player can't pay. It
  // doesn't continue to the highest level.
  periLvUpAll: (player, id, autoBuy) => feedPeri(player, id, { buys: !!autoBuy }),
  periJjLvUpAll(player, id) {
    const peri = awake(player, id, Feature.PERI_BOUNDARIES);
    const ret = peri ? raiseSteps(player, peri.boundary, stepsOf(id)) : ASLEEP();
    // Must run before the answer, so that the client learns about the unlocked stars together with
    // the last boundary level.
    if (peri) openStars(id, peri);
    player.client.onPeriJjLvUp(ret, stateOf(player, id));
    if (ret) return;
    updateAbility(player);
    // The boundary level defines the peri's skill, so the current fight must be updated.
    renewFighters(player);
  },
  reqPeriStarLvUpAll(player, id) {
    const peri = awake(player, id);
    // False for a peri with locked stars, and also for one that isn't owned or whose function is
    // closed. All of these get the same error code.
    const isOpen = !!peri?.star.lv;
    const ret = isOpen ? raiseSteps(player, peri.star, starsOf(id)) : codeOf('peri_star_open_condition');
    player.client.onPeriStarLvUp(ret, stateOf(player, id));
    if (!ret) updateAbility(player);
  },
  reqBattlePeri(player, id) {
    const ret = awake(player, id) ? 0 : ASLEEP();
    // Both properties must stay equal: skills and buffs read `upPeriId`, while the profile reads
    // `battlePeriId`.
    if (!ret) player.props.upPeriId = player.props.battlePeriId = id;
    player.client.onBattlePeri(ret, id);
  },
});

setSkillLevels('Peri', player => {
  const { upPeriId } = player.props;
  // Boundary 4 uses the skill level at index 3. Without a chosen peri the index is -1, which finds
  // no row and gives level 0.
  return stepsOf(upPeriId)[(peris(player)[upPeriId]?.boundary.lv ?? 0) - 1]?.skillLv ?? 0;
});
/** Peris can't be attacked, so the hero gets the peri's buff. */
addBuffs('Avatar', player => {
  const { upPeriId } = player.props;
  const { buffId = 0, data } = rowOf('SpiritStarData', rowOf('SpiritData', upPeriId)?.starId) ?? {};
  // A locked star also leads to index -1, so the buff gets level 0.
  return [[buffId, data?.[(peris(player)[upPeriId]?.star.lv ?? 0) - 1]?.buffLv ?? 0]];
});

/** Returns the stars of a peri, or undefined if the player doesn't own it. */
export function periStars(player: Player, id: number): number | undefined {
  const peri = peris(player)[id];
  // A peri with locked stars gives 0, not undefined, because undefined would tell the bonds that
  // the player doesn't own it. The result is the row's star number, not the star level.
  return peri && (starsOf(id)[peri.star.lv - 1]?.star ?? 0);
}

// Simulated players, profiles and attributes

onSimulatedPlayer((person, chance) => {
  const { level } = person.props;
  if (level < OPEN_AT) return;
  // Relies on peri IDs that run from 1 without gaps: with 5 peris, a random 3.7 gives ID 4.
  const id = 1 + Math.floor(chance.range(0, rowsOf('SpiritData').length));
  // One boundary level for every 12 player levels, rounded up and limited by the table: level 47
  // gives boundary 4.
  const boundary = Math.min(stepsOf(id).length, Math.ceil(level / 12));
  // A player who has just reached the opening level gets a peri of level 1.
  const peri = {
    level: { lv: level - OPEN_AT + 1, exp: 0 },
    boundary: { lv: boundary, exp: 0 },
    star: { lv: 0, exp: 0 },
  };
  openStars(id, peri);
  peris(person)[id] = peri;
  person.props.upPeriId = person.props.battlePeriId = id;
});
describe(person => {
  const id = person.props.battlePeriId;
  const peri = peris(person)[id];
  if (!peri) return {};
  return { peri: { id, lv: peri.level.lv, jjlv: peri.boundary.lv, starLv: peri.star.lv } };
});

addAttributes(player =>
  Object.entries(isOpenFor(player, Feature.PERIS) ? peris(player) : {}).flatMap(
    ([key, { level, boundary, star }]) => {
      const id = Number(key);
      // Experience within the level adds a share of the base attributes, `exp / base`. Without a
      // base this part is left out, which avoids a division by zero.
      const { addAttId, baseAttId, base = 0 } = rowOf('SpiritLvData', level.lv) ?? {};
      return [
        ...listOf(addAttId),
        ...(base ? listOf(baseAttId, level.exp / base) : []),
        ...(isOpenFor(player, Feature.PERI_BOUNDARIES) ? giftsOf(boundary, stepsOf(id)) : []),
        ...giftsOf(star, starsOf(id)),
      ];
    },
  ),
);
