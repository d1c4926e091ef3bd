import { mapOf, type TeamFight } from '../../content/stages';
import { seconds } from '../clock';
import { whenJoined, whenLeft } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { alike, everybody, invite, type Person, personById, personOf } from '../people';
import { Channel, inGuild, say } from '../social/chat';
import { codeOf } from '../tables';
import { away, hasLeft, mayBeCalled } from './modes';

// Teams of real and simulated players who start a fight together. A mode passes its client calls to a `TeamRoom`, and
// then answers each request in one line:
//
//   const teams = new TeamRoom<{ chaId: number; dunId: number }>({
//     most: 3,
//     joined: (to, { rid, name, props }) => to.client.onAnotherJoinUndertown(rid, name, props.icon, …),
//     left: (to, rid) => to.client.onAnotherLeaveUndertown(rid),
//     dissolved: to => to.client.onUndertownTeamDissolve(),
//     expelled: to => to.client.onBeKickedOutUndertown(),
//     begin(team) { …fight with team.members… teams.end(team); },
//   });
//
//   reqLeaveUndertownTeam: player => player.client.onLeaveUndertownTeam(teams.leave(player)),
//
// All requests return 0 or an error code. A player can be in only one team, across all modes. A player who disconnects
// leaves the team. If the leader leaves, the team is dissolved. Simulated players accept invitations and join after
// calls in the chat, a few seconds later. The client's part is in `src/player/teams`.

type Player = Entity<'Player'>;

export class Team<P> {
  readonly members: Person[] = [];
  /** IDs of the members who are ready for the fight. Only some modes require members to be ready. */
  readonly ready = new Set<number>();
  /** IDs of members whom the leader has removed. */
  readonly expelled = new Set<number>();
  isFighting = false;
  /** Time in seconds at which the leader last called for members in the chat. */
  calledAt = 0;

  constructor(
    readonly id: number,
    readonly leader: Person,
    readonly place: P,
    readonly room: TeamRoom<P>,
  ) {}

  get players(): Player[] {
    return this.members.flatMap(({ player }) => player ?? []);
  }
  has(rid: number): boolean {
    return this.members.some(member => member.rid === rid);
  }
}

/**
 * Returns the settings of a `SharedBattle` for a team: two waves of monsters, then the boss. The monsters aren't
 * stronger for larger teams, so each member makes the fight easier.
 */
export const fightOf = <P>({ leader }: Team<P>, { map, level, kinds, boss }: TeamFight) => {
  const [one, other] = kinds;
  return {
    map: mapOf(map),
    level,
    boss,
    waves: [
      [one, other, one],
      [other, one, other],
    ],
    isTeam: true,
    leaderRid: leader.rid,
  };
};

/** Sends the player a message if a victory gave no items: the rewarded victories of the day are used up. */
export function explainNothing({ client }: Player, ...prizes: readonly (readonly unknown[])[]): void {
  if (!prizes.flat().length) client.onCommonRet(codeOf('team_unpaid'));
}

interface TeamMode<P> {
  readonly most: number;
  /** Returns a message key if the player can't enter `place`, such as a dungeon. */
  refuses?(who: Player | Person, place: P): string | false | undefined;
  /** Returns whether a simulated player can join. By default, all can. */
  suits?(person: Person, team: Team<P>): boolean;
  /** Returns a message key if the team can't start the fight. */
  hinders?(team: Team<P>): string | false | undefined;
  /** Called when a member has joined and the other members were notified. */
  came?(team: Team<P>, person: Person): void;

  // Methods that notify the member `to` when the team changes
  joined(to: Player, person: Person, team: Team<P>): void;
  left(to: Player, rid: number, team: Team<P>): void;
  dissolved(to: Player, team: Team<P>): void;
  expelled(to: Player, team: Team<P>): void;
  /**
   * Whether the client shows its own message when a team ends or a member is removed. By default, the server sends one.
   */
  readonly saysEnd?: boolean;
  /** Sends an invitation to a real player. Modes without this method can only invite simulated players. */
  invited?(to: Player, team: Team<P>, by: Person): void;

  /** Starts the fight. All members were checked before. */
  begin(team: Team<P>): void;
}

/** Seconds until the next simulated player joins after a call in the chat. */
const COMES = 4;
/** Seconds between two calls in the chat. The client waits one second longer, because its clock may be ahead. */
const CALL_EVERY = 29;
/** Maximum length of the leader's message in characters. */
const MOST_SIGNS = 60;
/** Seconds until a simulated leader adds the next member or starts the fight. */
const WAITS = 3;
/** Number of candidates whose power is closest to the leader's. One of them is chosen at random. */
const ALIKE = 4;

let lastId = 0;
const memberships = new WeakMap<World, Map<number, Team<any>>>();
function teamsIn(world: World): Map<number, Team<any>> {
  let teams = memberships.get(world);
  if (!teams) memberships.set(world, (teams = new Map()));
  return teams;
}

export class TeamRoom<P> {
  readonly #offered = new WeakMap<World, Map<number, { team: Team<P>; minute: number }>>();

  constructor(private readonly mode: TeamMode<P>) {}

  teamOf({ world, character }: Player): Team<P> | undefined {
    const team = teamsIn(world).get(character.rid);
    return team?.room === this ? team : undefined;
  }

  isBusy({ world, rid }: Person): boolean {
    return teamsIn(world).has(rid);
  }

  /** Returns the teams that accept members. */
  open(world: World): Team<P>[] {
    const all = new Set(teamsIn(world).values());
    return [...all].filter(
      team => team.room === this && !team.isFighting && team.members.length < this.mode.most,
    );
  }

  byLeader(world: World, leaderRid: number): Team<P> | undefined {
    const team = teamsIn(world).get(leaderRid);
    return team?.room === this && team.leader.rid === leaderRid ? team : undefined;
  }

  // Joining

  #refusalOf(player: Player, place: P): number {
    const refusal = teamsIn(player.world).has(player.character.rid)
      ? 'common_has_team'
      : this.mode.refuses?.(player, place);
    return away(player) || (refusal ? codeOf(refusal) : 0);
  }

  create(player: Player, place: P): number {
    const ret = this.#refusalOf(player, place);
    if (!ret) this.gather([personOf(player)], place);
    return ret;
  }

  /** Creates a team. The first person is the leader. */
  gather(people: readonly Person[], place: P): Team<P> {
    const team = new Team<P>(++lastId, people[0], place, this);
    for (const person of people) this.#add(team, person);
    return team;
  }

  join(player: Player, team: Team<P> | undefined): number {
    if (!team?.members.length) return codeOf('team_gone');
    const ret = this.#refusalOf(player, team.place);
    if (ret) return ret;
    if (team.isFighting) return codeOf('team_gone');
    if (team.members.length >= this.mode.most) return codeOf('team_full');
    this.#add(team, personOf(player));
    if (team.leader.isMadeUp) this.#follow(team, player);
    return 0;
  }

  #add(team: Team<P>, person: Person): void {
    const others = team.players;
    team.members.push(person);
    teamsIn(person.world).set(person.rid, team);
    if (person.player) person.player.props.inTeam = true;
    for (const player of others) this.mode.joined(player, person, team);
    this.mode.came?.(team, person);
  }

  #isFit(person: Person, team: Team<P>): boolean {
    return !this.mode.refuses?.(person, team.place) && (this.mode.suits?.(person, team) ?? true);
  }

  /**
   * Adds a simulated player who isn't in a team, has at least the power `ability`, and is about as strong as the
   * leader. Returns whether there was one.
   */
  bring(team: Team<P>, ability = 0): boolean {
    if (team.isFighting || !team.members.length || team.members.length >= this.mode.most) return false;
    const { world } = team.leader;
    const free = everybody(team.leader)
      .filter(({ isMadeUp, isOnline, rid, props }) => {
        return isMadeUp && isOnline && props.ability >= ability && !teamsIn(world).has(rid);
      })
      .filter(person => this.#isFit(person, team));
    const near = alike(free, team.leader.props.ability).slice(0, ALIKE);
    const person = near[Math.floor(Math.random() * near.length)];
    if (person) this.#add(team, person);
    return !!person;
  }

  /**
   * Creates a team of simulated players for the dungeon or stage that the player is viewing. The team changes every
   * minute, and is missing in every third minute. `key` identifies the dungeon or stage.
   */
  offer(player: Player, key: number, place: P, leads?: (person: Person) => boolean): void {
    const minute = Math.floor(seconds(player) / 60);
    const former = this.#offered.get(player.world)?.get(key);
    if (former?.minute === minute) return;
    if (former && !former.team.players.length) this.end(former.team);
    this.#offered.get(player.world)?.delete(key);
    if ((minute + key) % 3 === 0) return;
    const leader = everybody(player).find(
      person =>
        person.isMadeUp &&
        person.isOnline &&
        (person.rid + minute) % 5 === 0 &&
        !this.mode.refuses?.(person, place) &&
        (leads?.(person) ?? true),
    );
    if (!leader || this.isBusy(leader)) return;
    const team = this.gather([leader], place);
    if (minute % 2) this.bring(team);
    let known = this.#offered.get(player.world);
    if (!known) this.#offered.set(player.world, (known = new Map()));
    known.set(key, { team, minute });
  }

  /** Lets the simulated leader of a team add members, and then start the fight. `player` is the real member. */
  #follow(team: Team<P>, player: Player): void {
    player.addOnceTimer(WAITS, () => {
      if (this.teamOf(player) !== team || team.isFighting) return;
      if (this.bring(team) || this.#beginWith(team)) this.#follow(team, player);
    });
  }

  // Leaving

  #forget(team: Team<P>, person: Person): void {
    team.members.splice(team.members.indexOf(person), 1);
    team.ready.delete(person.rid);
    teamsIn(person.world).delete(person.rid);
    if (person.player) person.player.props.inTeam = false;
  }

  #remove(team: Team<P>, person: Person): void {
    this.#forget(team, person);
    for (const player of team.players) this.mode.left(player, person.rid, team);
    // Teams of only simulated players aren't needed any more.
    if (!team.players.length) this.end(team);
  }

  /** Removes a simulated player who is no longer available. */
  withdraw(person: Person): void {
    const team = teamsIn(person.world).get(person.rid);
    if (team?.room !== this || team.isFighting) return;
    if (team.leader === person) this.dissolve(team);
    else this.#remove(team, person);
  }

  leave(player: Player): number {
    const team = this.teamOf(player);
    if (!team) return codeOf('undertown_has_no_team');
    const person = personOf(player);
    // If the leader leaves during a fight, the other members continue.
    if (team.leader !== person || team.isFighting) this.#remove(team, person);
    else {
      this.#forget(team, person);
      const { players } = team;
      this.dissolve(team);
      for (const member of players) this.#sayEnd(member, 'wanted_team_dismiss');
    }
    return 0;
  }

  dissolve(team: Team<P>): void {
    const { players } = team;
    this.end(team);
    for (const player of players) this.mode.dissolved(player, team);
  }

  /** Called after a fight. Keeps the team for the next one, unless the leader has left. */
  rest(team: Team<P>): void {
    team.isFighting = false;
    if (!team.has(team.leader.rid)) this.dissolve(team);
  }

  /** Deletes the team without notifying its members. */
  end(team: Team<P>): void {
    for (const person of [...team.members]) this.#forget(team, person);
  }

  expel(player: Player, rid: number): number {
    const team = this.teamOf(player);
    const person = team?.members.find(member => member.rid === rid);
    if (!team || !person) return codeOf('undertown_has_not_that_player');
    if (team.leader.rid !== player.character.rid || team.leader === person)
      return codeOf('undertown_is_not_leader');
    this.#forget(team, person);
    team.expelled.add(rid);
    for (const other of team.players) if (other !== player) this.mode.left(other, rid, team);
    if (person.player) {
      this.mode.expelled(person.player, team);
      this.#sayEnd(person.player, 'wanted_kickout_team');
    }
    return 0;
  }

  #sayEnd({ client }: Player, key: string): void {
    if (!this.mode.saysEnd) client.onCommonRet(codeOf(key));
  }

  // Finding members

  invite(player: Player, rid: number): number {
    const team = this.teamOf(player);
    const person = personById(player, rid);
    if (!team || !person) return codeOf('undertown_has_no_team');
    if (!person.isOnline) return codeOf('team_member_away');
    if (team.members.length >= this.mode.most) return codeOf('team_full');
    if (teamsIn(player.world).has(rid)) return codeOf('team_member_taken');
    if (person.isMadeUp && !this.#isFit(person, team)) return codeOf('team_member_unfit');
    if (person.player) this.mode.invited?.(person.player, team, personOf(player));
    else {
      invite(player, person, isAccepted => {
        const isFree = !teamsIn(player.world).has(rid);
        if (isAccepted && isFree && this.teamOf(player) === team && this.#hasRoom(team))
          this.#add(team, person);
      });
    }
    return 0;
  }

  #hasRoom(team: Team<P>): boolean {
    return !team.isFighting && team.members.length < this.mode.most;
  }

  /** Sends the leader's call for members to the chat. `place` contains what other clients need to join. */
  call(player: Player, channel: number, ability: number, msg: string, place: object): void {
    const team = this.teamOf(player);
    const channels: readonly number[] = [Channel.WORLD, Channel.GUILD, Channel.ACTIVITY];
    if (!team || team.leader.rid !== player.character.rid || !channels.includes(channel)) return;
    if (Math.abs(seconds(player) - team.calledAt) < CALL_EVERY) return;
    team.calledAt = seconds(player);
    const num = team.members.length;
    const invitation = { ...place, leaderRid: team.leader.rid, ability, num, msg: msg.slice(0, MOST_SIGNS) };
    const to = channel === Channel.GUILD ? inGuild(player.props.partyId) : undefined;
    say(player, channel, { by: player, invitation, to });
    player.addLoopTimer(COMES, () => this.teamOf(player) === team && this.bring(team, ability));
  }

  // The fight

  start(player: Player): number {
    const team = this.teamOf(player);
    if (!team) return codeOf('undertown_has_no_team');
    if (team.leader.rid !== player.character.rid) return codeOf('undertown_is_not_leader');
    return this.#beginWith(team, player);
  }

  /**
   * Starts the fight if all members are free. The leader `by` may be fighting the boss of the main stage; the others
   * may not.
   */
  #beginWith(team: Team<P>, by?: Player): number {
    if (team.isFighting) return codeOf('team_member_busy');
    const isFree = (player: Player) =>
      player === by ? hasLeft(player) : mayBeCalled(player, by ? 0 : undefined);
    const hindrance = !team.players.every(isFree) ? 'team_member_busy' : this.mode.hinders?.(team);
    if (hindrance) return codeOf(hindrance);
    team.isFighting = true;
    this.mode.begin(team);
    return 0;
  }
}

whenJoined(player => {
  player.props.inTeam = false;
}, -1);
whenLeft(player => {
  const team = teamsIn(player.world).get(player.character.rid);
  team?.room.leave(player);
});
