/*
 * Keeps the pets of each player on the server and answers the requests to unlock, feed, star up
 * and select them. Upgrade requests look up the stored pet, let the growth helpers change its
 * level or star track in place, and then send the result code with the new state. After a
 * successful upgrade, the player's ability is updated. The same stored pets also supply
 * attributes, skill levels, market hints and profiles through callbacks that are registered when
 * the module loads.
 */
import { Feature } from '#data/features';
import { did } from '../actions';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { NO_ITEM, take } from '../bag';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { describe, onSimulatedPlayer } from '../people';
import { renewFighters, setSkillLevels } from '../rooms/Team';
import { addFinishedUpgrades } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { onDebugCompanions } from './debugCompanions';
import { feed, giftsOf, type Reach, raiseSteps, type Track } from './growth';

type Player = Entity<'Player'>;

/** Player level that unlocks pets. */
const OPEN_AT = rowOf('OpenFunctionData', Feature.PETS)?.openLevel ?? 1;

interface Pet {
  level: Track;
  star: Track;
}

/** Pets that the player owns, by ID. */
const pets = keep('pets', (): Record<number, Pet> => ({}));

/**
 * The star table of a pet is found through the pet's `starId`. The result is undefined for an
 * unknown pet, so callers need a fallback.
 */
const stepsOf = (id: number) => rowOf('PetStarData', rowOf('PetData', id)?.starId)?.data;

function stateOf(player: Player, petId: number) {
  // A pet that the player doesn't own is reported with zeros. Refused requests can thus still be
  // answered with a complete state.
  const { level, star } = pets(player)[petId] ?? { level: { lv: 0, exp: 0 }, star: { lv: 0, exp: 0 } };
  return { petId, petLv: level.lv, exp: level.exp, star: star.lv, starExp: star.exp };
}

addFinishedUpgrades(player =>
  rowsOf('PetData').flatMap(({ id }) => {
    // An unowned pet has level 0, so its next row is row 1 and its upgrades don't count as
    // finished. The level item is read from row 1 and stands for all levels.
    const { petLv, star } = stateOf(player, id);
    const steps = stepsOf(id) ?? [];
    return [
      [rowOf('PetLvData', 1)?.consumeItem, !rowOf('PetLvData', petLv + 1)] as const,
      [steps[0]?.consumeItem, star >= steps.length] as const,
    ];
  }),
);

/** Returns the pet with this ID. Returns undefined if the player doesn't own the pet, or pets are locked. */
const awake = (player: Player, id: number): Pet | undefined =>
  isOpenFor(player, Feature.PETS) ? pets(player)[id] : undefined;

function send(player: Player): void {
  const ids = Object.keys(pets(player)).map(Number);
  player.client.onLoadPetInfo(ids.map(id => stateOf(player, id)));
  updateAbility(player);
}

whenJoined(send);
onDebugCompanions(player => {
  for (const id of [1, 3, 4])
    pets(player)[id] = { level: { lv: 10 * id, exp: 20 }, star: { lv: 3 * id, exp: 1 } };
  player.props.upPetId = player.props.battlePetId = 1;
  send(player);
});

function feedPet(player: Player, id: number, reach: Reach): void {
  const pet = awake(player, id);
  // `feed` changes `pet.level` itself, so `stateOf` must be called afterwards to report the new
  // level. A result other than 0 is an error code.
  const ret = pet ? feed(player, pet.level, lv => rowOf('PetLvData', lv), reach) : codeOf('pet_no_active');
  player.client.onPetLvUp(ret, stateOf(player, id), 0, 0, 0);
  if (ret) return;
  updateAbility(player);
  did(player, 'feedPet');
}

answer('Player', {
  petActive(player, id) {
    // Ignores a second request that was sent before the answer to the first.
    if (pets(player)[id]) return;
    const row = rowOf('PetData', id);
    // `isNew` is checked before `take`, so a locked or unknown pet costs no item.
    const isNew = row?.isStorage === 1 && isOpenFor(player, Feature.PETS);
    const ret = isNew && take(player, row.activationItem ?? 0, 1) ? 0 : NO_ITEM;
    // The pet must be stored before the answer, because `stateOf` reads it from there. A new pet
    // starts at level 1 with one star step, while 0 stands for a pet that isn't owned.
    if (!ret) pets(player)[id] = { level: { lv: 1, exp: 0 }, star: { lv: 1, exp: 0 } };
    player.client.onPetActive(ret, stateOf(player, id));
    if (!ret) updateAbility(player);
  },
  petLvUp: (player, id, autoBuy) => feedPet(player, id, { most: 1, buys: !!autoBuy }),
  // Without `most`, the number of steps isn't limited here.
  petLvUpAll: (player, id, autoBuy) => feedPet(player, id, { buys: !!autoBuy }),
  petStarUpAll(player, id) {
    const pet = awake(player, id);
    const ret = pet ? raiseSteps(player, pet.star, stepsOf(id)) : codeOf('pet_no_active');
    player.client.onPetStarUp(ret, stateOf(player, id));
    if (ret) return;
    updateAbility(player);
    // More stars can improve the pet's skill, so the current fight must be updated.
    renewFighters(player);
  },
  reqBattlePet(player, id) {
    const ret = awake(player, id) ? 0 : codeOf('pet_no_active');
    // Both properties change together: skill levels follow `upPetId`, and the profile follows
    // `battlePetId`.
    if (!ret) player.props.upPetId = player.props.battlePetId = id;
    player.client.onBattlePet(ret, id);
  },
});

setSkillLevels('Pet', player => {
  const { upPetId } = player.props;
  // Star levels count from 1 and rows from 0, so level 3 reads row 2. Without a pet the index is
  // -1, which finds no row and gives skill level 0.
  return stepsOf(upPetId)?.[(pets(player)[upPetId]?.star.lv ?? 0) - 1]?.skillLv ?? 0;
});

/** Returns the stars of a pet, or undefined if the player doesn't own it. */
export function petStars(player: Player, id: number): number | undefined {
  const pet = pets(player)[id];
  return pet && (stepsOf(id)?.[pet.star.lv - 1]?.star ?? 0);
}

// Simulated players, profiles and attributes

onSimulatedPlayer((person, chance) => {
  const { level } = person.props;
  if (level < OPEN_AT) return;
  const rows = rowsOf('PetData').filter(row => row.isStorage);
  // Higher levels widen the choice. At twice the opening level, the random number is scaled to 0
  // to 2 and rounded up, which picks the first or second row. A random 0 gives index -1, so the
  // first row is the fallback.
  const { id } = rows[Math.ceil(chance.range(0, 1) * Math.min(rows.length, level / OPEN_AT)) - 1] ?? rows[0];
  pets(person)[id] = {
    level: { lv: level - OPEN_AT + 1, exp: 0 },
    star: { lv: Math.ceil(level / 8), exp: 0 },
  };
  person.props.upPetId = person.props.battlePetId = id;
});
describe(person => {
  const id = person.props.battlePetId;
  const pet = pets(person)[id];
  return pet ? { pet: { id, lv: pet.level.lv, star: pet.star.lv } } : {};
});

addAttributes(player =>
  Object.entries(isOpenFor(player, Feature.PETS) ? pets(player) : {}).flatMap(([id, { level, star }]) => [
    ...listOf(rowOf('PetLvData', level.lv)?.addAttId),
    ...giftsOf(star, stepsOf(Number(id))),
  ]),
);
