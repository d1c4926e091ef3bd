import { Random } from '#platform/core/Random';
import type { Calls, Props } from '#platform/core/remote/calls';
import { powerOf } from '#sandbox/content/attributes';
import { rounds } from '#sandbox/content/stages';
import { attributesOf } from './attributes';
import { seconds } from './clock';
import { answer, farewell, greet, keep, keepForAll } from './core/area';
import type { Entity } from './core/Entity';
import type { Areas, Character, World } from './core/World';
import { codeOf, rowsOf } from './tables';

// All who play here: the real players, in the game or away, and some forty made-up ones, the same for a seed.
//
//   for (const { rid, props } of everybody(player)) …      rankings, guilds, opponents' lists
//   personById(player, rid)?.props.ability                  what all players have is read, and written, there
//   personOf(player)                                        himself
//   friends(person)                                         an area's own `keep` works for persons, too
//
//   invite(player, person, isAccepted => …);                the made-up answer after a moment, if he is still here
//   const ask = question(player => …, (player, person, isAccepted) => …);      a question that is kept; see there
//   ask(player, person);
//
//   furnish((person, chance) => {                           what an area gives the made-up, once for a start
//     person.props.maxTowerId = Math.round(person.props.level * chance.range(0.5, 1));
//   });
//   soFar(person, 40, weekStart(person))                    and how much of a week's points he has by now
//   describe(({ props }) => ({ pet: { id: props.battlePetId, lv: 3, star: 1 } }));   and what others see of a person

type Player = Entity<'Player'>;
interface Here {
  readonly world: World;
  readonly character?: Character;
}

const COUNT = 42;
/** Below those of the real. */
const FIRST_RID = 90_001;
const HIGHEST_LEVEL = 100;

const HOUR = 3600;

/** The last stay of a real player. */
const stay = keep('stay', () => ({ end: 0 }));
greet(player => {
  player.props.uplineTime = seconds(player);
}, -1);
farewell(player => {
  stay(player).end = seconds(player);
});

export class Person {
  readonly props: Props<'Player'>;
  /** Where what the made-up become is kept, apart from what they were made as. */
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
  /** While he is in the game. */
  get player(): Player | undefined {
    return this.world.players.find(({ character }) => character === this.character);
  }
  /** The made-up come and go by the hour. */
  get isOnline(): boolean {
    return this.isMadeUp ? (this.rid + Math.floor(seconds(this) / HOUR)) % 4 > 0 : !!this.player;
  }
  /** When he went away, in seconds; for who is away. */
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

// The made-up

/** A test that wants other people sets the seed before it asks for anybody. */
export const crowd = keepForAll('people', () => ({
  seed: 1,
  kept: {} as Record<number, { props: Character['props']; areas: Areas }>,
}));

type Furnish = (person: Person, chance: Random) => void;
const furnishings: Furnish[] = [];
export function furnish(by: Furnish): void {
  furnishings.push(by);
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
  // From a master of all arts to a newcomer.
  const least = 4 + ((5 * index) % 6);
  const level = Math.max(least, Math.round(HIGHEST_LEVEL * (1 - index / COUNT) ** 1.4 - below(4)));
  const sex = 1 + below(2);
  const given = GIVEN[sex - 1];
  const guild = below(GUILDS.length);
  const props: Character['props'] = {
    rid,
    // No two have the same name: the steps through both lists have no common factor with their lengths.
    name: FAMILY[(index + seed) % FAMILY.length] + given[(index * 5 + seed) % given.length],
    sex,
    job: sex,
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
  // From neighbouring seeds every second person would draw the same.
  const fresh = chance.seed ** 2;
  // A fault in one area leaves the others their people.
  for (const by of furnishings) world.attempt('a made-up player', () => by(person, new Random(fresh)));
  person.changes = former.props;
  Object.assign(props, former.props);
  // What they show is what they fight with.
  props.ability = powerOf(attributesOf(person));
  return person;
}

/** Of what a made-up player does in a week, what he has done since then, which is in seconds. */
export const soFar = (person: Person, inAWeek: number, since: number): number =>
  Math.floor(inAWeek * Math.max(0, Math.min(1, (seconds(person) - since) / (7 * 24 * HOUR))));

const madeUp = new WeakMap<World, readonly Person[]>();
const real = new WeakMap<Character, Person>();

/** A real player, here or away. */
export function personOf({ world, character }: Required<Here>): Person {
  let person = real.get(character);
  if (!person) real.set(character, (person = new Person(world, character)));
  return person;
}

/** For a player those of his own server, himself included; for a world and for the made-up, who are at home on each, all. */
export function everybody({ world, character }: Here): Person[] {
  let others = madeUp.get(world);
  if (!others) madeUp.set(world, (others = Array.from({ length: COUNT }, (_, index) => make(world, index))));
  const players = [...world.characters.values()].filter(
    ({ svrId }) => !character?.account || svrId === character.svrId,
  );
  return [...players.map(each => personOf({ world, character: each })), ...others];
}

/** Those nearest in power come first. */
export const alike = (people: readonly Person[], ability: number): Person[] => {
  const distance = ({ props }: Person) => Math.abs(props.ability - ability);
  return [...people].sort((a, b) => distance(a) - distance(b));
};

export const personById = (here: Here, rid: number): Person | undefined =>
  everybody(here).find(person => person.rid === rid);

/** Names that players have given up, the latest first: old lines of the chat still have them. */
const former = keepForAll('formerNames', () => ({ list: [] as { name: string; rid: number }[] }));
const MOST_NAMES = 200;

/** What clients write in place of the reader's name, and of whoever sends the server's letters. */
const MARKS = ['common_me_name', 'mail_send_name_is_system'];
/** It would be taken for another one. */
export const isMark = (name: string): boolean =>
  rowsOf('MsgData').some(({ msgId, msg }) => MARKS.includes(msgId) && msg === name);

/** Nobody else may have one of these: who is meant by the former ones is still he. */
export const namesOf = (person: Person): string[] => [
  person.name,
  ...former(person).list.flatMap(({ name, rid }) => (rid === person.rid ? name : [])),
];

/** Clients may still know him by a name that he has given up. */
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

/** What a made-up person answers, after a moment. One in eight wants to be left alone; a real one is asked himself. */
export function invite(by: Player, person: Person, answered: (isAccepted: boolean) => void): void {
  if (person.isMadeUp) by.addOnceTimer(1 + 2 * Math.random(), () => answered(person.rid % 8 > 0));
}

/**
 * For questions that are kept until they are answered, since they have a price or bar others: `open` gives whom a
 * player has asked. If he leaves before a made-up one has answered, the answer awaits his return.
 */
export function question(
  open: (player: Player) => readonly (Person | undefined)[],
  answered: (player: Player, person: Person, isAccepted: boolean) => void,
): (player: Player, person: Person) => void {
  const ask = (player: Player, person: Person) =>
    invite(player, person, isAccepted => answered(player, person, isAccepted));
  greet(player => {
    for (const person of open(player)) if (person) ask(player, person);
  }, 1);
  return ask;
}

// What others see

type Profile = Parameters<Calls<'Player', 'client'>['onAnotherPlayerInfo']>[0];
type Parts = { readonly [K in keyof Profile]?: Partial<Profile[K]> };
const descriptions: ((person: Person) => Parts)[] = [];
export function describe(by: (person: Person) => Parts): void {
  descriptions.push(by);
}

/** The short record of a player. */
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

/** Some places are for players of all servers. His own come first: names are free on each. */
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
