import { Random } from '#platform/core/Random';
import type { Calls, Props } from '#platform/core/remote/calls';
import { powerOf } from '#sandbox/content/attributes';
import { rounds } from '#sandbox/content/stages';
import { attributesOf } from './attributes';
import { seconds } from './clock';
import { answer, keep, keepForAll, whenJoined, whenLeft } from './core/area';
import type { Entity } from './core/Entity';
import type { Areas, Character, World } from './core/World';
import { codeOf, rowsOf } from './tables';

// All players of the server: the real ones, online or offline, and about forty simulated ones. The simulated players
// are created from random numbers with a fixed seed.
//
// `everybody` returns a `Person` for each player of the server. State that was declared with `keep` also works for a
// `Person`:
//   for (const { rid, props } of everybody(player)) …
//   friends(personOf(player))
//
// Example of a function that sets properties of simulated players when they are created:
//   onSimulatedPlayer((person, chance) => {
//     person.props.maxTowerId = Math.round(person.props.level * chance.range(0.5, 1));
//   });
//
// Example of a function that adds data to the public profiles of players:
//   describe(({ props }) => ({ pet: { id: props.battlePetId, lv: 3, star: 1 } }));

type Player = Entity<'Player'>;
interface Here {
  readonly world: World;
  readonly character?: Character;
}

const COUNT = 42;
/** ID of the first simulated player. Real players have higher IDs. */
const FIRST_RID = 90_001;
const HIGHEST_LEVEL = 100;

const HOUR = 3600;

/** `end`: time in seconds at which a real player was last online. */
const stay = keep('stay', () => ({ end: 0 }));
whenJoined(player => {
  player.props.uplineTime = seconds(player);
}, -1);
whenLeft(player => {
  stay(player).end = seconds(player);
});

export class Person {
  readonly props: Props<'Player'>;
  /** Properties of a simulated player that have changed since its creation. Only these are saved. */
  changes: Record<string, unknown> = {};

  constructor(
    readonly world: World,
    readonly character: Character,
  ) {
    const own: Record<string, unknown> = character.props;
    this.props = new Proxy(own, {
      get: (_, name: string) => (name in own ? own[name] : firstValues(world)[name]),
      set: (_, name: string, value) => {
        const { player } = this;
        if (player) (player.props as Record<string, unknown>)[name] = value;
        else own[name] = this.changes[name] = value;
        world.save();
        return true;
      },
    }) as Props<'Player'>;
  }

  get rid(): number {
    return this.character.rid;
  }
  get name(): string {
    return this.props.name;
  }
  get isMadeUp(): boolean {
    return !this.character.account;
  }
  /** The player's entity, if the player is online. */
  get player(): Player | undefined {
    return this.world.players.find(({ character }) => character === this.character);
  }
  /** Whether the person is online. Simulated players are offline for one hour in four. */
  get isOnline(): boolean {
    return this.isMadeUp ? (this.rid + Math.floor(seconds(this) / HOUR)) % 4 > 0 : !!this.player;
  }
  /** Time in seconds at which an offline person was last online. */
  get leftAt(): number {
    return this.isMadeUp ? HOUR * Math.floor(seconds(this) / HOUR) : stay(this).end;
  }
}

const defaults = new WeakMap<World, Record<string, unknown>>();
function firstValues(world: World): Record<string, unknown> {
  let known = defaults.get(world);
  if (!known) {
    const { props } = world.schema.classOf('Player')!;
    defaults.set(world, (known = Object.fromEntries(props.map(({ name, first }) => [name, first]))));
  }
  return known;
}

// Simulated players

/** Seed and saved data of the simulated players. Tests must set the seed before they use simulated players. */
export const crowd = keepForAll('people', () => ({
  seed: 1,
  kept: {} as Record<number, { props: Character['props']; areas: Areas }>,
}));

type Creation = (person: Person, chance: Random) => void;
const creations: Creation[] = [];
/** Registers a function that is called for each simulated player when the player is created. */
export function onSimulatedPlayer(creation: Creation): void {
  creations.push(creation);
}

const FAMILY = [
  '慕容',
  '上官',
  '独孤',
  '南宫',
  '司空',
  '东方',
  '赵',
  '顾',
  '沈',
  '白',
  '楚',
  '江',
  '燕',
  '谢',
];
const GIVEN = [
  ['长风', '无涯', '惊鸿', '问剑', '听潮', '孤舟', '破军', '凌霄', '千山', '归尘', '横刀'],
  ['清漪', '初雪', '挽月', '拂衣', '如烟', '落雁', '采薇', '映雪', '惜花', '青萝', '疏影'],
];
const GUILDS = ['听雨楼', '青云门', '天机阁', '落霞山庄', ''];

function make(world: World, index: number): Person {
  const { seed, kept } = crowd({ world });
  const rid = FIRST_RID + index;
  const chance = new Random(seed * 7919 + index * 104_729);
  const below = (limit: number) => Math.floor(chance.range(0, limit));
  // Minimum level of this person. It varies, so that the weakest simulated players have different levels.
  const least = 4 + ((5 * index) % 6);
  const level = Math.max(least, Math.round(HIGHEST_LEVEL * (1 - index / COUNT) ** 1.4 - below(4)));
  const sex = 1 + below(2);
  const given = GIVEN[sex - 1];
  const guild = below(GUILDS.length);
  const props: Character['props'] = {
    rid,
    // All simulated players have different names, because the lengths of `FAMILY` and `given` have no common divisor.
    name: FAMILY[(index + seed) % FAMILY.length] + given[(index * 5 + seed) % given.length],
    sex,
    job: sex,
    icon: sex,
    level,
    vipLevel: Math.max(0, below(13) - Math.round(6 * (1 - level / HIGHEST_LEVEL))),
    upAvatarId: sex,
    upSoldierId: 1 + below(rowsOf('SoldierData').length),
    maxRoundId: rounds.findLast(round => round.level <= level)?.id ?? 0,
    partyName: GUILDS[guild],
    partyId: GUILDS[guild] ? guild + 1 : 0,
    firstLogin: seconds({ world }) - 86_400 * (1 + below(300)),
  };
  const former = (kept[rid] ??= { props: {}, areas: {} });
  const person = new Person(world, { rid, account: '', svrId: 0, props, areas: former.areas });
  // The seed is squared, because similar seeds would give similar random numbers.
  const fresh = chance.seed ** 2;
  // If one of these functions throws an error, the others still run.
  for (const creation of creations)
    world.attempt('a simulated player', () => creation(person, new Random(fresh)));
  person.changes = former.props;
  Object.assign(props, former.props);
  // Calculates the power from the attributes, so that profiles show the same power as fights.
  props.ability = powerOf(attributesOf(person));
  return person;
}

/**
 * Returns the amount that a simulated player has reached so far this week. `inAWeek` is the amount for the whole week,
 * and `since` is the start of the week in seconds.
 */
export const soFar = (person: Person, inAWeek: number, since: number): number =>
  Math.floor(inAWeek * Math.max(0, Math.min(1, (seconds(person) - since) / (7 * 24 * HOUR))));

const madeUp = new WeakMap<World, readonly Person[]>();
const real = new WeakMap<Character, Person>();

/** Returns the `Person` of a real player. Unlike `Player`, it also exists while the player is offline. */
export function personOf({ world, character }: Required<Here>): Person {
  let person = real.get(character);
  if (!person) real.set(character, (person = new Person(world, character)));
  return person;
}

/**
 * Returns all people on the player's server. If `here` is a world or a simulated player, returns the people of all
 * servers.
 */
export function everybody({ world, character }: Here): Person[] {
  let others = madeUp.get(world);
  if (!others) madeUp.set(world, (others = Array.from({ length: COUNT }, (_, index) => make(world, index))));
  const players = [...world.characters.values()].filter(
    ({ svrId }) => !character?.account || svrId === character.svrId,
  );
  return [...players.map(each => personOf({ world, character: each })), ...others];
}

/** Returns the people sorted by the difference between their power and `ability`, the smallest difference first. */
export const alike = (people: readonly Person[], ability: number): Person[] => {
  const distance = ({ props }: Person) => Math.abs(props.ability - ability);
  return [...people].sort((a, b) => distance(a) - distance(b));
};

export const personById = (here: Here, rid: number): Person | undefined =>
  everybody(here).find(person => person.rid === rid);

/** Previous names of players, the latest first. Old chat messages still show them. */
const former = keepForAll('formerNames', () => ({ list: [] as { name: string; rid: number }[] }));
const MOST_NAMES = 200;

/** IDs of messages such as "me" and "system", which clients show in place of a name. */
const MARKS = ['common_me_name', 'mail_send_name_is_system'];
/** Returns whether a name equals one of the messages in `MARKS`. Players can't use such a name. */
export const isMark = (name: string): boolean =>
  rowsOf('MsgData').some(({ msgId, msg }) => MARKS.includes(msgId) && msg === name);

/** Returns the current name and all previous names of a person. Other players can't use them. */
export const namesOf = (person: Person): string[] => [
  person.name,
  ...former(person).list.flatMap(({ name, rid }) => (rid === person.rid ? name : [])),
];

/** Returns the person with this name. Current names are preferred to previous ones. */
export function personByName(here: Here, name: string): Person | undefined {
  const people = everybody(here);
  const person = people.find(each => each.name === name);
  if (person) return person;
  const known = former(here).list.find(each => each.name === name);
  return known && people.find(({ rid }) => rid === known.rid);
}

export function rename({ world, props, character }: Entity<'Player'>, name: string): void {
  const names = former({ world });
  names.list = [{ name: props.name, rid: character.rid }, ...names.list].slice(0, MOST_NAMES);
  props.name = name;
}

/**
 * Lets a simulated player answer an invitation after one to three seconds. One in eight declines. Has no effect for
 * real players, who answer themselves.
 */
export function invite(by: Player, person: Person, answered: (isAccepted: boolean) => void): void {
  if (person.isMadeUp) by.addOnceTimer(1 + 2 * Math.random(), () => answered(person.rid % 8 > 0));
}

/**
 * Returns a function that asks a simulated player a question, such as a marriage proposal. `open` returns the people
 * whose answers a player is waiting for. These people are asked again at the player's next login.
 */
export function question(
  open: (player: Player) => readonly (Person | undefined)[],
  answered: (player: Player, person: Person, isAccepted: boolean) => void,
): (player: Player, person: Person) => void {
  const ask = (player: Player, person: Person) =>
    invite(player, person, isAccepted => answered(player, person, isAccepted));
  whenJoined(player => {
    for (const person of open(player)) if (person) ask(player, person);
  }, 1);
  return ask;
}

// Public profiles

type Profile = Parameters<Calls<'Player', 'client'>['onAnotherPlayerInfo']>[0];
type Parts = { readonly [K in keyof Profile]?: Partial<Profile[K]> };
const descriptions: ((person: Person) => Parts)[] = [];
export function describe(by: (person: Person) => Parts): void {
  descriptions.push(by);
}

/** Returns the short profile of a person. */
export function summaryOf({ props, isOnline, leftAt, rid }: Person): Profile['master'] {
  const { name, sex, icon, ability, vipLevel, monthCard_m, level, grade, partyName } = props;
  const { upAvatarId, mateRid, mateName, mateIcon } = props;
  const mate = mateRid ? { mateRid, mateName, mateIcon } : {};
  return {
    ...{ rid, name, sex, icon, ability, vipLevel, monthCard_m, level, grade, partyName, isOnline },
    ...{ avatarId: upAvatarId, offlineTime: isOnline ? 0 : leftAt, ...mate },
  };
}

export function profileOf(person: Person): Profile {
  const { upAvatarId, battleweaponId, battlefashionId } = person.props;
  const profile: Record<string, object> = {
    master: summaryOf(person),
    avatar: { id: upAvatarId, weaponId: battleweaponId, fashionId: battlefashionId, equips: [] },
    soldier: { id: person.props.upSoldierId, fashionId: 0, lv: 1, starLv: 0, soldierAbility: 0 },
    pet: { id: 0, lv: 0, star: 0 },
    peri: { id: 0, lv: 0, jjlv: 0, starLv: 0 },
    stoic: { id: 0, imgId: 0, lv: 0, fmlv: 0 },
    spirit: { id: 0, fasId: 0, equips: [], slots: [] },
  };
  for (const by of descriptions) {
    for (const [name, part] of Object.entries(by(person))) profile[name] = { ...profile[name], ...part };
  }
  return profile as Profile;
}

/** Returns a person by ID or name. If a name exists on several servers, prefers the player's own server. */
const whoIs = (player: Player, rid: number, name: string): Person | undefined => {
  const { world } = player;
  return rid ? personById({ world }, rid) : (personByName(player, name) ?? personByName({ world }, name));
};

answer('Player', {
  getAnotherPlayerInfo(player, rid, name) {
    const person = whoIs(player, rid, name);
    if (person) player.client.onAnotherPlayerInfo(profileOf(person), true);
    else player.client.onCommonRet(codeOf('fighter_math_bookmake_orid_err'));
  },
  lookPlayerDetailInfo(player, name) {
    const person = whoIs(player, 0, name);
    if (person) player.client.onLookPlayerDetailInfo(name, [{ playerInfo: summaryOf(person) }]);
  },
});
