import type { Calls } from '#platform/core/remote/calls';
import { powerAt } from '#sandbox/content/dungeons/hall';
import { dayNumber, seconds, TIME_ZONE } from '../clock';
import { keepForAll } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { everybody, type Person, personById, summaryOf } from '../people';
import { writeIfAway } from '../social/mail';
import { codeOf, paramOf, rowsOf } from '../tables';

// Guilds and their members: four guilds of simulated players, and those founded by real players.
//
//   const guild = guildOf(player);                 also for a person who is offline
//   tellGuild(player, guild, client => client.onPartyBossState(…));
//   contribute(player, 30, 10);                    contribution for the player, experience for the guild
//   personsOf(player, guild)                       the guild's members

type Player = Entity<'Player'>;
type Struct<K extends keyof Calls<'Player', 'client'>, N extends number> = Parameters<
  Calls<'Player', 'client'>[K]
>[N];
interface Here {
  readonly world: World;
}

export const Job = { LEADER: 0, VICE_LEADER: 1, ELITE: 2, MEMBER: 3 } as const;

export interface Member {
  readonly rid: number;
  job: number;
  donate: number;
  donateToday: number;
}

export interface Guild {
  readonly id: number;
  /** ID of the server on which the guild was founded; 0 for simulated guilds, which belong to all servers. */
  readonly svrId: number;
  readonly createTime: number;
  name: string;
  /** Previous names of the guild. No other guild can use them, because lists may still show them. */
  formerNames?: string[];
  level: number;
  exp: number;
  announcement: string;
  vipAutoAccept: boolean;
  abilityApplyNeed: number;
  /** Number of the day to which `sacrifice` and `sacrificeTimes` belong. */
  day: number;
  sacrifice: number;
  sacrificeTimes: number;
  logs: { time: number; rid: number; name: string; type: number }[];
  members: Member[];
  applicants: number[];
  invitations: { rid: number; inviter: string }[];
  lastAd: number;
}

/** ID of the first guild that a player founds. Smaller IDs belong to simulated guilds. */
const FIRST_ID = 101;
const MOST_LOGS = 50;

const state = keepForAll('guilds', world => ({ nextId: FIRST_ID, list: madeUpGuilds(world) }));

function newGuild(of: Pick<Guild, 'id' | 'svrId' | 'name' | 'createTime'> & Partial<Guild>): Guild {
  return {
    level: 1,
    exp: 0,
    announcement: '',
    vipAutoAccept: false,
    abilityApplyNeed: 0,
    day: 0,
    sacrifice: 0,
    sacrificeTimes: 0,
    logs: [],
    members: [],
    applicants: [],
    invitations: [],
    lastAd: 0,
    ...of,
  };
}

const MOTTOS = [
  '听雨论剑，把酒言欢。每日祭祀，风雨无阻。',
  '青云直上，不问出身，只问肯不肯练。',
  '天机不可泄，但入我阁者，皆可一窥。',
  '落霞满山，归人有家。新人尽管来！',
];
/**
 * Player levels from which the minimum power for joining each simulated guild is calculated. The strongest guild is
 * first.
 */
const ASKED_LEVELS = [60, 40, 20, 0];

function madeUpGuilds(world: World): Guild[] {
  const people = everybody({ world }).filter(({ isMadeUp }) => isMadeUp);
  const names = new Map(people.map(({ props }) => [props.partyId, props.partyName]));
  names.delete(0);
  return Array.from(names, ([id, name]) => {
    const persons = people
      .filter(({ props }) => props.partyId === id)
      .sort((a, b) => b.props.ability - a.props.ability);
    const [leader] = persons;
    const rank = (id - 1) % ASKED_LEVELS.length;
    const jobs = [Job.LEADER, Job.VICE_LEADER, Job.ELITE, Job.ELITE];
    return newGuild({
      ...{ id, name, svrId: 0, createTime: leader.props.firstLogin },
      level: ASKED_LEVELS.length - rank + 1,
      announcement: MOTTOS[rank],
      vipAutoAccept: rank % 2 > 0,
      abilityApplyNeed: ASKED_LEVELS[rank] && Math.round(powerAt(ASKED_LEVELS[rank]) / 100) * 100,
      members: persons.map(({ rid }, index) => ({
        rid,
        job: jobs[index] ?? Job.MEMBER,
        donate: 40 * ((rid * 7) % 97),
        donateToday: 0,
      })),
    });
  });
}

// Queries

/** Returns the guilds that the player can see: those of the player's server, and the simulated ones. */
export function guildsFor(player: Player | Person): Guild[] {
  const { svrId } = player.character;
  return state(player).list.filter(guild => !guild.svrId || !svrId || guild.svrId === svrId);
}

/** Returns the guilds of all servers. */
export const guildsIn = (here: Here): readonly Guild[] => state(here).list;

export const levelRow = ({ level }: Guild) => rowsOf('PartyData').find(({ lv }) => lv === level)!;

export function guildOf(of: Player | Person): Guild | undefined {
  const { partyId } = of.props;
  const guild = partyId ? state(of).list.find(({ id }) => id === partyId) : undefined;
  if (guild) renew(of, guild);
  return guild;
}

export const guildByName = (player: Player | Person, name: string): Guild | undefined =>
  guildsFor(player).find(guild => guild.name === name);

export const memberOf = (guild: Guild, { character }: Player | Person): Member | undefined =>
  guild.members.find(({ rid }) => rid === character.rid);

export const isOfficer = (guild: Guild, of: Player | Person): boolean =>
  (memberOf(guild, of)?.job ?? Job.MEMBER) <= Job.VICE_LEADER;

export const personsOf = (here: Here, { members }: Guild): Person[] =>
  members.flatMap(({ rid }) => personById(here, rid) ?? []);

export const isFull = (guild: Guild): boolean => guild.members.length >= (levelRow(guild).memberNum ?? 0);

export const leaderOf = (here: Here, guild: Guild): Person =>
  personById(here, guild.members.find(({ job }) => job === Job.LEADER)!.rid)!;

// Messages to members

type Client = Player['client'];

/** Calls `notice` for each member who is online. */
export function tellGuild(
  { world }: Here,
  guild: Guild,
  notice: (client: Client, player: Player) => void,
): void {
  for (const player of world.players) if (memberOf(guild, player)) notice(player.client, player);
}

export function tellOfficers(here: Here, guild: Guild, notice: (client: Client) => void): void {
  tellGuild(here, guild, (client, player) => isOfficer(guild, player) && notice(client));
}

export const recordOf = (guild: Guild, person: Person): Struct<'onAddParty', 0> => {
  const { job: partyJob = Job.MEMBER, donate = 0, donateToday = 0 } = memberOf(guild, person) ?? {};
  return { ...summaryOf(person), partyJob, donate, donateToday };
};

/** Returns the guild's applicants if the player is an officer. Returns an empty list for other members. */
export const applicantsFor = (player: Player, guild: Guild): Struct<'onLoadParty', 2> =>
  isOfficer(guild, player)
    ? guild.applicants.flatMap(rid => {
        const person = personById(player, rid);
        return person ? summaryOf(person) : [];
      })
    : [];

/** Sends all data of the guild to a member. */
export function sendGuild(player: Player): void {
  const guild = guildOf(player);
  if (!guild) return;
  const leader = leaderOf(player, guild);
  const { id: partyId, name, level, exp, createTime, announcement, vipAutoAccept } = guild;
  const { abilityApplyNeed, sacrifice, sacrificeTimes } = guild;
  player.client.onLoadParty(
    {
      ...{ partyId, name, level, exp, createTime, announcement, vipAutoAccept, abilityApplyNeed },
      ...{ sacrifice, sacrificeTimes, createRid: leader.rid, createName: leader.name },
    },
    personsOf(player, guild).map(person => recordOf(guild, person)),
    applicantsFor(player, guild),
  );
}

// Foundation and membership

export function found(by: Person, name: string, announcement: string, level: number): Guild {
  const all = state(by);
  const { svrId } = by.character;
  const guild = newGuild({
    ...{ id: all.nextId++, svrId, name, announcement, level, createTime: seconds(by) },
    members: [{ rid: by.rid, job: Job.LEADER, donate: 0, donateToday: 0 }],
  });
  all.list.push(guild);
  forgetWishes(by);
  belong(by, guild);
  return guild;
}

function belong(person: Person, guild: Guild | undefined): void {
  person.props.partyId = guild?.id ?? 0;
  person.props.partyName = guild?.name ?? '';
}

/** Deletes all applications and invitations of a player who has joined a guild. */
function forgetWishes(person: Person): void {
  for (const guild of state(person).list) {
    dropApplication(person, guild);
    dropInvitation(person, guild);
  }
}

export function dropApplication(person: Person, guild: Guild): boolean {
  if (!guild.applicants.includes(person.rid)) return false;
  guild.applicants = guild.applicants.filter(rid => rid !== person.rid);
  person.player?.client.onReqApplyToPartyDel(guild.id);
  tellOfficers(person, guild, client => client.onApplyToPartyDel(person.rid));
  return true;
}

export function dropInvitation(person: Person, guild: Guild): void {
  if (!guild.invitations.some(({ rid }) => rid === person.rid)) return;
  guild.invitations = guild.invitations.filter(({ rid }) => rid !== person.rid);
  person.player?.client.onInviteToPartyDel(guild.id);
}

export function join(person: Person, guild: Guild): void {
  forgetWishes(person);
  guild.members.push({ rid: person.rid, job: Job.MEMBER, donate: 0, donateToday: 0 });
  const record = recordOf(guild, person);
  tellGuild(person, guild, (client, player) => player !== person.player && client.onAddParty(record));
  belong(person, guild);
  writeIfAway(person, { title: '加入帮会', text: `少侠已加入${guild.name}，从此同舟共济。` });
  if (!person.player) return;
  person.player.client.onAddPartyOK(guild.name);
  person.player.client.onCommonRet(codeOf('party_joined'));
  sendGuild(person.player);
}

const removalListeners: ((person: Person, guild: Guild) => void)[] = [];
/**
 * Registers a function that is called when a member, real or simulated, has left the guild. For real players,
 * `follow('partyId', …)` also works.
 */
export function whenRemoved(part: (person: Person, guild: Guild) => void): void {
  removalListeners.push(part);
}

function release(person: Person, guild: Guild): void {
  belong(person, undefined);
  for (const part of removalListeners) part(person, guild);
}

export function remove(person: Person, guild: Guild, by: Person): void {
  tellGuild(person, guild, client => client.onDelParty(person.rid, person.name, by.rid, by.name));
  guild.members = guild.members.filter(({ rid }) => rid !== person.rid);
  release(person, guild);
  writeIfAway(person, { title: '离开帮会', text: `少侠已被请出${guild.name}。江湖路远，另觅良帮便是。` });
}

export function disband(here: Here, guild: Guild): void {
  const all = state(here);
  tellGuild(here, guild, client => client.onDisbandParty());
  for (const rid of [...guild.applicants]) dropApplication(personById(here, rid)!, guild);
  for (const { rid } of [...guild.invitations]) dropInvitation(personById(here, rid)!, guild);
  for (const person of personsOf(here, guild)) {
    release(person, guild);
    writeIfAway(person, { title: '帮会解散', text: `${guild.name}已经解散。江湖路远，另觅良帮便是。` });
  }
  all.list = all.list.filter(each => each !== guild);
}

export function rename(here: Here, guild: Guild, name: string): void {
  guild.formerNames = [...(guild.formerNames ?? []), guild.name];
  guild.name = name;
  for (const person of personsOf(here, guild)) belong(person, guild);
  tellGuild(here, guild, client => client.onPartyNameChanged(name));
}

// Experience, offerings and daily reset

function enrich(here: Here, guild: Guild, exp: number): void {
  const levels = rowsOf('PartyData').length;
  guild.exp += exp;
  while (guild.level < levels && guild.exp >= levelRow(guild).exp!) {
    guild.exp -= levelRow(guild).exp!;
    guild.level++;
    for (const person of personsOf(here, guild)) person.props.partyReward = 1;
  }
  tellGuild(here, guild, client => client.onPartyExpLevel(guild.exp, guild.level));
}

/** Increases a member's contribution and the guild's experience. */
export function contribute(player: Player, contribution: number, exp: number): void {
  const guild = guildOf(player);
  const member = guild && memberOf(guild, player);
  if (!member) return;
  player.props.partyContri += contribution;
  member.donate += contribution;
  member.donateToday += contribution;
  tellGuild(player, guild, client => client.onAddPartyDonate(member.rid, member.donate, member.donateToday));
  enrich(player, guild, exp);
}

export function offer(guild: Guild, by: Person, type: number, sacrifice: number, time: number): void {
  guild.sacrifice = Math.min(guild.sacrifice + sacrifice, levelRow(guild).sacrificeMaxNum!);
  guild.sacrificeTimes++;
  guild.logs.push({ time, rid: by.rid, name: by.name, type });
  guild.logs.sort((a, b) => b.time - a.time).splice(MOST_LOGS);
}

const evenings: ((here: Here, guild: Readonly<Guild>) => void)[] = [];
/**
 * Registers a function that is called when a guild's day has ended. The function receives a copy of the guild from
 * before the daily reset.
 */
export function whenDayEnds(part: (here: Here, guild: Readonly<Guild>) => void): void {
  evenings.push(part);
}

/**
 * Resets the guild's daily data on a new day, and adds the offerings that simulated members have made since midnight.
 */
function renew(here: Here, guild: Guild): void {
  const day = dayNumber(here);
  if (guild.day === day) return;
  const ended = { ...guild };
  Object.assign(guild, { day, sacrifice: 0, sacrificeTimes: 0 });
  for (const part of evenings) part(here, ended);
  for (const member of guild.members) member.donateToday = 0;
  const { bindIngot, money } = paramOf('PARTY_DONATE')!;
  const givers = personsOf(here, guild).filter(({ isMadeUp, rid }) => isMadeUp && (rid + day) % 3);
  const time = seconds(here);
  const sinceMidnight = (time + 3600 * TIME_ZONE) % 86_400;
  let exp = 0;
  for (const [index, person] of givers.entries()) {
    const [type, option] = (person.rid + day) % 4 ? [3, money] : [2, bindIngot];
    const member = memberOf(guild, person)!;
    member.donate += option.contri!;
    member.donateToday = option.contri!;
    offer(
      guild,
      person,
      type,
      option.sacrifice!,
      time - Math.floor((sinceMidnight * (index + 1)) / (givers.length + 1)),
    );
    exp += option.exp!;
  }
  if (exp) enrich(here, guild, exp);
}
