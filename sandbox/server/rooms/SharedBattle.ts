import { TimerOwner } from '#platform/core/entity/TimerOwner';
import type { Calls, ClassName, Props } from '#platform/core/remote/calls';
import { totalOf } from '../../content/attributes';
import { atLevel } from '../attributes';
import { asBegun, now, putsOffDay, seconds } from '../clock';
import { Audience, type Thing } from '../core/Audience';
import { answer, farewell, follow } from '../core/area';
import type { Entity } from '../core/Entity';
import type { Session } from '../core/Session';
import type { World } from '../core/World';
import { type Person, personOf } from '../people';
import { rowOf } from '../tables';
import {
  below,
  FAILED,
  type Fight,
  goHome,
  leave,
  OWN_SIDE,
  PASSED,
  PLAYING,
  THEIR_SIDE,
  vacate,
  whenLeaving,
} from './Battle';
import { type Leader, scaled, Team, TOUGH, whenRenewed } from './Team';
import { tellTime } from './tellTime';

// A fight that the server drives and several players share, real and made-up: they strike the same monsters.
//
//   const battle = new SharedBattle(player.world, 'BloodyBattleRoom', {
//     name: '浴血之战', map: mapOf('lava'), level: 40, waves: [[2001, 2002], [2006]], boss: 3002, seconds: 180,
//     isTeam: true,                                     all begin together; without it they come and go
//     won(player, room) { room.client.onPass(reward(player, dropId)); },
//     lost(player, room) { room.client.onFail(); },
//   });
//   for (const member of team) battle.join(member);     a person of `people.ts`, or a player
//
// Without monsters players fight one another: `battle.join(member, 2)` is for the other side. Whose side is the last to
// stand has won.
//
// With `isContest: true` all stand on one side, and players choose whom of the others they fight besides. The made-up are
// played by the client of a real one then, but for those who help him: `battle.join(mate, 1, undefined, player.rid)`.
//
//   battle.end(false)       its time, or the window of its schedule, is over
//   battle.ranks()          who has done how much damage
//
// For each real player just one of `won`, `lost` and `left` runs. Leaving, falling, the end of the time and a lost
// connection lead back to the main stage by themselves. `away(player)` of `modes.ts` tells who can't join now.

type Player = Entity<'Player'>;
export type SharedRoom = {
  [C in ClassName]: 'onRankUpdate' extends keyof Calls<C, 'client'> ? C : never;
}[ClassName];

export interface SharedMode<C extends SharedRoom> extends Fight<C> {
  /** Of the boss, where others know it: what he has left, and what he had. */
  readonly health?: { readonly left: number; readonly full: number };
  /** What he has on him from the first moment. */
  readonly bossBuffs?: readonly number[];
  /** Of all of them, against what is usual for one player. */
  readonly might?: number;
  readonly isTeam?: boolean;
  /** For the boss, also against one another. */
  readonly isContest?: boolean;
  /** This side has won when the time is over. */
  readonly holder?: number;
  /** Who leads it, for those who watch the others load. */
  readonly leaderRid?: number;
  /** The fallen wait for others to win, unless they lose at once, or come back after so many seconds. */
  readonly fallen?: 'lose' | { readonly backAfter: number };
  /** Who has done how much, where it counts from before this fight. */
  ranks?(): Rank[];
  /** Somebody has hurt the boss. */
  hurt?(by: Person, amount: number, left: number): void;
  /** All his heroes lie; another player may have done it. */
  fell?(person: Person, by: Person | undefined): void;
  won(player: Player, room: Entity<C>): void;
  lost(player: Player, room: Entity<C>): void;
  /** Somebody has come, or gone. */
  changed?(): void;
  /** He has gone in the middle of it, or before his ground was loaded. */
  left?(player: Player, hasSeen: boolean): void;
  /** He has seen how it ended, and goes. */
  gone?(player: Player): void;
  /** The sides that have won. */
  decided?(sides: ReadonlySet<number>): void;
  /** The last real player has gone; nothing happens here any more. */
  ended?(): void;
}

export interface Rank {
  readonly rid: number;
  readonly name: string;
  readonly icon: number;
  readonly hurt: number;
  readonly allRank: number;
}

interface Fighter {
  readonly person: Person;
  /** Nobody plays the made-up. */
  readonly player: Player | undefined;
  readonly agent: Thing<'RRoomAgent'>;
  /** The same agent, of somebody whom a player's client plays. */
  readonly rival: Thing<'RSRoomAgent'> | undefined;
  readonly side: number;
  readonly team: Team;
  hurt: number;
  isLoaded: boolean;
  readonly giveBack: (() => void) | undefined;
  /** When all his heroes had fallen, in milliseconds; 0 while one stands. */
  fellAt: number;
  isOver: boolean;
}

interface Foe {
  readonly attack: number;
  readonly thing: Thing<'Monster'>;
  readonly isBoss: boolean;
}

const BOSS = 3;
const LEADS = 2;
const WAITING = 1;
/** Seconds that those who are ready wait for who still loads, and that the fight waits while nobody is. */
const [PATIENCE, LOADING] = [20, 120];
/** Seconds after the end until whoever is still here is taken out: he may look at his prizes, or do other things. */
const LINGER = 300;
/** Seconds that made-up players fight on after the last real one has fallen. */
const ALONE = 15;
/** Seconds in which they read why a boss goes, before they see how the fight has ended. */
const PARTING = 3;
/** Seconds that a fallen monster lies. */
const LIES = 4;
const RANKS_EVERY = 2;
/** Seconds by which a client's count-down may be ahead. */
const TOLERANCE = 2;
/**
 * Of the place. Where there are monsters all of it shows at once: so many strike a boss that they would push him out of
 * the picture.
 */
const [WIDTH, DUEL_WIDTH] = [750, 1000];

const MONSTER = { baseHp: 0.6, basePa: 2, basePd: 0.4 };
const LEADER = { baseHp: 6, basePa: 2.6, basePd: 0.8 };
/** Seconds that somebody made-up lies where the fallen come back. */
const COMES_BACK = 15;
/**
 * What is taken in a second, as clients see it: from a monster, which hardly defends itself, by somebody's attack; from
 * each opponent, by what his defence leaves of it; and by a monster.
 */
const [BLOWS, DUEL_BLOWS, MONSTER_BLOWS] = [4.5, 7.5, 0.5];
/**
 * A made-up comrade is about half as strong as a real one, and whoever only hunts the same boss so weak that it remains
 * to be hunted. Clients that see their blows have to know it.
 */
const [COMRADE, HUNTER] = [0.45, 0.03].map(share => ({
  basePa: share,
  setsBasePa: share,
  soulBasePa: share,
}));

const places = new Map<Player, SharedBattle<any>>();

export class SharedBattle<C extends SharedRoom = SharedRoom> extends TimerOwner {
  private readonly audience: Audience;
  private readonly room: Thing<C>;
  readonly fighters = new Map<number, Fighter>();
  readonly foes = new Map<number, Foe>();
  private readonly waves: (readonly number[])[];
  private wave = 0;
  private lasts = 0;
  private since: number;
  private alone = 0;
  private isOver = false;
  private isEnded = false;
  private readonly begun: number;

  constructor(
    readonly world: World,
    private readonly roomName: C,
    readonly mode: SharedMode<C>,
  ) {
    super();
    this.begun = now(world);
    this.since = seconds(world);
    const { props, name, map, waves = [], boss, isTeam } = mode;
    this.waves = boss ? [...waves, [boss]] : [...waves];
    this.audience = new Audience([], world);
    this.room = this.audience.create(roomName, {
      name,
      roundMap: map,
      seed: 1 + below(200_000),
      status: isTeam ? WAITING : PLAYING,
      wave: 1,
      wavePosType: 1,
      wavePos: `["1:0:${this.isDuel ? DUEL_WIDTH : WIDTH}"]`,
      startTime: seconds(world),
      timeout: mode.seconds,
      ...props,
    } as object as Partial<Props<C>>);
    this.addLoopTimer(1, () => world.attempt(name, () => this.onSecond()));
    if (!isTeam) this.callWave();
  }

  /** In seconds of the server's clock. */
  private get endTime(): number {
    return this.since + this.mode.seconds;
  }

  /** The room as all have it. */
  private get common(): Thing<'RRoom'> {
    return this.room as unknown as Thing<'RRoom'>;
  }

  get roomProps(): Props<C> {
    return this.room.props;
  }

  /** As his own client has it: for what nobody else hears. */
  roomOf(player: Player): Entity<C> | undefined {
    return this.audience.copyFor(this.room, player.session);
  }

  private get isDuel(): boolean {
    return !this.waves.length;
  }

  get isPlaying(): boolean {
    return !this.isOver && this.common.props.status === PLAYING;
  }

  get players(): readonly Player[] {
    return [...this.fighters.values()].flatMap(({ player }) => player ?? []);
  }

  // Who fights

  /**
   * From wherever he is. `leader` has the companions that he fights with, where they aren't his usual ones, and
   * `aidTRid` is whom he has come to help. `giveBack` returns what it has cost him: it runs if he is gone, or all is
   * over, before he has seen anything of it.
   */
  join(who: Player | Person, side = OWN_SIDE, leader?: Leader, aidTRid = 0, giveBack?: () => void): void {
    const person = 'client' in who ? personOf(who) : who;
    const player = 'client' in who ? who : person.player;
    if (this.isOver || this.fighters.has(person.rid)) return;
    if (player) this.audience.admit(player.session);
    const index = this.fighters.size;
    const { rid, name, sex, job, level, icon, titleId, ability } = person.props;
    const { eid } = this.room;
    const common = {
      ...{ rid, name, sex, job, level, icon, titleId, ability },
      side,
      teamSlotId: [...this.fighters.values()].filter(other => other.side === side).length + 1,
      isRobot: !player,
    };
    const isRival = this.mode.isContest && !player && !aidTRid;
    const rival = isRival ? this.audience.create('RSRoomAgent', common) : undefined;
    const agent =
      (rival as unknown as Thing<'RRoomAgent'>) ??
      this.audience.create('RRoomAgent', {
        ...common,
        aidTRid,
        // In a duel the clients of those whom he strikes count for him.
        isActivate: !!player,
        timeout: this.endTime,
      });
    agent.client.enterScene(eid);
    const made = this.mode.isTeam ? COMRADE : HUNTER;
    const strength = this.isDuel || this.mode.isContest ? TOUGH : player ? {} : made;
    const team = new Team(leader ?? person, this.audience, eid, { prid: rid, side }, strength, true);
    const [x, y] = [120 + ((index * 60) % 300), 1110 + ((index * 30) % 90)];
    const isLeft = side === ((this.room.props as Partial<Props<'FRoom'>>).camp1side || OWN_SIDE);
    team.place(isLeft ? x : DUEL_WIDTH - 2 * x, y, isLeft);
    const fighter = {
      person,
      player,
      agent,
      rival,
      side,
      team,
      hurt: 0,
      isLoaded: !player,
      giveBack,
      fellAt: 0,
      isOver: false,
    };
    this.fighters.set(rid, fighter);
    this.shareRivals();
    this.mode.changed?.();
    if (!player) return;
    const heroIds = [...new Set(this.waves.flat())];
    this.copyFor(player.session)?.client.onEnterMap(heroIds, []);
    vacate(player);
    places.set(player, this);
    leave(player);
  }

  private copyFor(session: Session): Entity<'RRoom'> | undefined {
    return this.audience.copyFor(this.common, session);
  }

  /** His next place stands already, or his connection is gone. */
  leave(player: Player): void {
    if (places.get(player) !== this) return;
    places.delete(player);
    const fighter = this.fighterOf(player);
    if (fighter) {
      if (!fighter.isOver) this.refund(fighter);
      this.dismiss(fighter);
    }
    this.audience.dismiss(player.session);
    if (fighter?.isOver) this.mode.gone?.(player);
    else if (fighter) this.mode.left?.(player, fighter.isLoaded);
    this.shareRivals();
    this.mode.changed?.();
    if (this.players.length) {
      // Nobody waits for him any more.
      this.beginWhenLoaded();
      this.checkFallen();
    } else this.close();
  }

  /** Somebody who is here plays them. */
  private shareRivals(): void {
    const [first] = this.players;
    for (const { rival } of this.fighters.values()) {
      if (!rival || !first || this.fighters.has(rival.props.ownerRid)) continue;
      rival.props.ownerRid = first.character.rid;
    }
  }

  private refund({ isLoaded, hurt, giveBack }: Fighter): void {
    if (!isLoaded && !hurt) giveBack?.();
  }

  private dismiss({ person, agent, team }: Fighter): void {
    this.fighters.delete(person.rid);
    this.forget(person.rid);
    team.end();
    this.audience.remove(agent);
  }

  private close(): void {
    if (this.isEnded) return;
    this.isEnded = this.isOver = true;
    this.endTimers();
    this.mode.ended?.();
  }

  private fighterOf(player: Player): Fighter | undefined {
    return this.fighters.get(player.character.rid);
  }

  /** Whose unit it is: the player's own, or that of a rival whom his client plays. */
  private playedBy(player: Player, unitEid: number): Fighter | undefined {
    const fighter = [...this.fighters.values()].find(({ team }) => team.has(unitEid));
    return fighter && this.plays(player, fighter) ? fighter : undefined;
  }
  private plays(player: Player, { player: own, rival }: Fighter): boolean {
    return own === player || rival?.props.ownerRid === player.character.rid;
  }
  private agentOf(player: Player, eid: number): Fighter | undefined {
    const fighter = [...this.fighters.values()].find(({ agent }) => agent.eid === eid);
    return fighter && this.plays(player, fighter) ? fighter : undefined;
  }

  strengthen(player: Player): void {
    const fighter = this.fighterOf(player);
    if (!fighter) return;
    fighter.agent.props.level = player.props.level;
    fighter.team.strengthen();
  }

  renew(player: Player): void {
    this.fighterOf(player)?.team.renew();
  }

  // The beginning

  /** While his client sleeps, others count for him. */
  activate(player: Player, isActive: boolean): void {
    const fighter = this.fighterOf(player);
    if (fighter) fighter.agent.props.isActivate = isActive;
  }

  showProgress(player: Player, percent: number): void {
    const fighter = this.fighterOf(player);
    if (!fighter) return;
    fighter.agent.props.progress = Math.max(0, Math.min(100, percent));
    if (this.common.props.status !== WAITING) return;
    const list = [...this.fighters.values()].map(({ agent, player: real }) => ({
      rid: agent.props.rid,
      progress: real ? agent.props.progress : 100,
      leaderFlag: agent.props.rid === this.mode.leaderRid ? LEADS : 0,
    }));
    this.common.client.onLoadProgress(list);
    if (percent >= 100) this.ready(player);
  }

  ready(player: Player): void {
    const fighter = this.fighterOf(player);
    if (fighter) fighter.isLoaded = true;
    this.beginWhenLoaded();
  }

  private beginWhenLoaded(): void {
    if ([...this.fighters.values()].every(({ isLoaded }) => isLoaded)) this.begin();
  }

  private begin(): void {
    const { props, client } = this.common;
    if (props.status !== WAITING || this.isOver) return;
    this.lasts = 0;
    this.since = props.startTime = seconds(this.world);
    props.status = PLAYING;
    for (const { agent } of this.fighters.values()) agent.props.timeout = this.endTime;
    client.onStart();
    this.callWave();
  }

  // Monsters

  private callWave(): void {
    const ids = this.waves[this.wave++] ?? [];
    const isBoss = !!this.mode.boss && this.wave === this.waves.length;
    ids.forEach((id, index) => {
      this.summon(id, isBoss, 560 - ((index * 70) % 210), 1115 + ((index * 35) % 85));
    });
  }

  private summon(heroId: number, isBoss: boolean, x: number, y: number): void {
    const { level = 1, might = 1, health, bossBuffs = [] } = this.mode;
    const rates = isBoss ? LEADER : MONSTER;
    const own = scaled(atLevel(level), { ...rates, baseHp: rates.baseHp * might });
    if (isBoss && health) {
      const life = own.find(({ name }) => name === 'baseHp');
      if (life) life.value = health.full;
    }
    const full = totalOf('maxHp', own);
    const thing = this.audience.create('Monster', {
      heroId,
      // Those who fall are told by whom.
      name: rowOf('HeroData', heroId)?.name ?? '',
      hp: isBoss && health ? Math.min(health.left, full) : full,
      monsterType: isBoss ? BOSS : 0,
      side: THEIR_SIDE,
    });
    const { schema } = this.world;
    const attributes = schema.newArray('UnitProp');
    attributes.push({ name: 'level', value: level }, ...own);
    const slots = schema.newArray('SkillSlot');
    const skills = rowOf('HeroData', heroId)?.skillList ?? [];
    slots.push(...skills.map((_, index) => ({ id: index + 1, level: 1 + Math.floor(level / 3) })));
    const buffs = isBoss ? bossBuffs.map(_id_ => ({ _id_, srcList: { own: { level: 1 } } })) : [];
    thing.client.onSynHeroInfo(attributes, slots, '[]', JSON.stringify(buffs));
    thing.client.enterScene(this.room.eid);
    thing.client.onLocation(x, y, 0, false);
    this.foes.set(thing.eid, { thing, isBoss, attack: totalOf('pa', own) });
  }

  /** One of a player's units has hurt somebody, or healed him by less than nothing. */
  strike(player: Player, unitEid: number, targetEid: number, amount: number): void {
    const fighter = this.playedBy(player, unitEid);
    if (!this.isPlaying || !fighter || !Number.isFinite(amount)) return;
    const foe = this.foes.get(targetEid);
    if (foe) this.hit(fighter, foe, amount);
    else if (amount < 0) this.heal(fighter, targetEid, amount);
    else this.wound(fighter, targetEid, amount);
  }

  /** One of his own side: no other client tells of it. */
  private heal(by: Fighter, targetEid: number, amount: number): void {
    for (const { side, team } of this.fighters.values()) if (side === by.side) team.hurt(targetEid, amount);
  }

  /** Somebody of another side. */
  private wound(by: Fighter, targetEid: number, amount: number): void {
    const other = [...this.fighters.values()].find(({ team }) => team.has(targetEid));
    const isChosen = by.agent.props.targetRid === other?.person.rid;
    if (!other || other === by || (other.side === by.side && !isChosen)) return;
    other.team.hurt(targetEid, amount);
    by.hurt += amount;
    // Nobody's word is needed for it, nor that of a silent client.
    if (!other.fellAt && other.team.isFallen) this.layDown(other, by.person);
  }

  /** Somebody in a contest turns to another. */
  attackAnother(player: Player, agentEid: number, rid: number): void {
    const fighter = this.agentOf(player, agentEid);
    const other = this.fighters.get(rid);
    if (!this.mode.isContest || !fighter || !other || other === fighter || fighter.fellAt || other.fellAt)
      return;
    const { props } = fighter.agent;
    if (props.aidTRid !== rid && other.agent.props.aidTRid !== props.rid) props.targetRid = rid;
  }

  /** Nobody goes on fighting him, nor does he. */
  private forget(rid: number): void {
    if (!this.mode.isContest) return;
    for (const { agent, person } of this.fighters.values()) {
      if (agent.props.targetRid === rid || person.rid === rid) agent.props.targetRid = 0;
    }
  }

  private layDown(fighter: Fighter, by?: Person): void {
    fighter.fellAt = now(this.world);
    this.forget(fighter.person.rid);
    this.mode.fell?.(fighter.person, by);
    if (typeof this.mode.fallen === 'object' && !fighter.player)
      this.addOnceTimer(COMES_BACK, () => this.raise(fighter));
    if (this.mode.fallen === 'lose') this.settle(fighter, false);
    else this.checkFallen();
  }

  /** Somebody whom no client plays just now has struck one of these units. */
  bear(player: Player, unitEid: number, attackerEid: number, amount: number): void {
    const by = [...this.fighters.values()].find(({ team }) => team.has(attackerEid));
    if (!this.isPlaying || !this.playedBy(player, unitEid) || !by || !Number.isFinite(amount)) return;
    if (!by.agent.props.isActivate) this.wound(by, unitEid, Math.max(0, amount));
  }

  private hit(by: Fighter, foe: Foe, amount: number): void {
    const { thing, isBoss } = foe;
    const real = Math.min(amount, thing.props.hp);
    if (real <= 0 || this.isOver) return;
    thing.props.hp -= real;
    by.hurt += real;
    if (isBoss) this.mode.hurt?.(by.person, real, thing.props.hp);
    if (thing.props.hp > 0) return;
    this.foes.delete(thing.eid);
    this.addOnceTimer(LIES, () => this.audience.remove(thing));
    if (this.foes.size) return;
    if (this.wave < this.waves.length) this.callWave();
    else this.end(true);
  }

  /** Monsters have hurt the player's units. */
  suffer(player: Player, targetEid: number, amount: number): void {
    if (Number.isFinite(amount)) this.playedBy(player, targetEid)?.team.hurt(targetEid, Math.max(0, amount));
  }

  // Falling, and coming back

  /** `byRid` is who struck last, as the client saw it: it counts for whom he had chosen. */
  fall(player: Player, agentEid = this.fighterOf(player)?.agent.eid ?? 0, byRid = 0): void {
    const fighter = this.agentOf(player, agentEid);
    if (!fighter || fighter.fellAt || !this.isPlaying) return;
    const by = this.fighters.get(byRid);
    this.layDown(fighter, by?.agent.props.targetRid === fighter.person.rid ? by.person : undefined);
  }

  private checkFallen(): void {
    const fighters = [...this.fighters.values()];
    if (this.isDuel) {
      const standing = new Set(fighters.filter(({ fellAt }) => !fellAt).map(({ side }) => side));
      if (standing.size < 2 && !this.isOver) this.end(standing);
      return;
    }
    if (!this.mode.fallen && this.isPlaying && fighters.every(({ fellAt }) => fellAt)) this.end(false);
  }

  /** Whether it isn't decided: a boss who has gone leaves seconds in which nothing helps any more. */
  private get isOpen(): boolean {
    return this.isPlaying && (this.isDuel || this.foes.size > 0);
  }

  /** Whether he lies, and could come back. */
  isDown(player: Player): boolean {
    const fighter = this.fighterOf(player);
    return this.isOpen && !!fighter?.fellAt && !fighter.isOver && typeof this.mode.fallen === 'object';
  }

  /** Whether his heroes stand, and he hasn't lost already. */
  isFighting(player: Player): boolean {
    const fighter = this.fighterOf(player);
    return this.isOpen && !!fighter && !fighter.fellAt && !fighter.isOver;
  }

  isHurt(player: Player): boolean {
    return !!this.fighterOf(player)?.team.isHurt;
  }

  /** For nothing, when he has waited long enough. His client asks once, and may know of his fall long before us. */
  comeBack(player: Player): void {
    const { fallen } = this.mode;
    if (typeof fallen !== 'object' || !this.isDown(player)) return;
    const since = (now(this.world) - this.fighterOf(player)!.fellAt) / 1000;
    const left = fallen.backAfter - TOLERANCE - since;
    if (left <= 0) this.revive(player);
    else if (Number.isFinite(left)) this.addOnceTimer(left, () => this.comeBack(player));
  }

  revive(player: Player): void {
    const fighter = this.fighterOf(player);
    if (fighter && this.isDown(player)) this.raise(fighter);
  }

  private raise(fighter: Fighter): void {
    if (!this.fighters.has(fighter.person.rid) || this.isOver) return;
    fighter.fellAt = 0;
    fighter.team.revive();
    // Their new health goes out at the end of this task. Before it comes, they would fall again at once.
    queueMicrotask(() => (this.room.client as Calls<'WorldRoom', 'client'>).onHeroRelive(fighter.person.rid));
  }

  // The end

  ranks(): Rank[] {
    if (this.mode.ranks) return this.mode.ranks();
    return (
      [...this.fighters.values()]
        // The result shows a team's prizes by these.
        .filter(({ hurt }) => hurt > 0 || this.mode.isTeam)
        .sort((a, b) => b.hurt - a.hurt)
        .map(({ person, hurt }, index) => ({
          rid: person.rid,
          name: person.name,
          icon: person.props.icon,
          hurt: Math.round(hurt),
          allRank: index + 1,
        }))
    );
  }

  onSecond(): void {
    this.lasts++;
    const { status } = this.common.props;
    const isWatched = [...this.fighters.values()].some(({ player, isLoaded }) => player && isLoaded);
    if (status === WAITING && this.lasts >= (isWatched ? PATIENCE : LOADING)) this.begin();
    if (!this.isPlaying) return;
    // Some clients count from here how long is left.
    this.common.props.startSeconds = this.lasts;
    const isAlone =
      !this.isDuel && !this.mode.fallen && this.players.every(player => this.fighterOf(player)?.fellAt);
    this.alone = isAlone ? this.alone + 1 : 0;
    if (this.alone > ALONE) this.end(false);
    // The made-up wait for the first real player, who may load for long.
    for (const fighter of isWatched ? this.fighters.values() : []) {
      if (!fighter.player && !fighter.rival && !fighter.fellAt && this.isPlaying) this.playMadeUp(fighter);
    }
    // The last blow has told of them already, before the result.
    if (this.isPlaying && this.lasts % RANKS_EVERY === 0) this.common.client.onRankUpdate(this.ranks());
    const { holder } = this.mode;
    const left = this.mode.seconds - this.lasts;
    if (this.isPlaying) for (const player of this.players) tellTime(this.roomName, player, left);
    if (left <= 0) this.end(holder ? new Set([holder]) : false);
  }

  /** He strikes his opponents, or else a monster. What befalls those whom a client plays, that one tells. */
  private playMadeUp(fighter: Fighter): void {
    const { agent, side, team } = fighter;
    const luck = 0.7 + 0.6 * Math.random();
    const others = [...this.fighters.values()].filter(
      other => !other.fellAt && (other.side !== side || other.person.rid === agent.props.targetRid),
    );
    for (const other of others) {
      const playing = other.rival ? this.fighters.get(other.rival.props.ownerRid) : other;
      if (playing?.player && playing.agent.props.isActivate) continue;
      const { standing, defence } = other.team;
      const blow = DUEL_BLOWS * Math.max(0, team.attack - defence) * luck;
      for (const eid of standing) this.wound(fighter, eid, blow / standing.length);
    }
    const [foe] = this.foes.values();
    if (others.length || !foe) return;
    this.hit(fighter, foe, Math.round(BLOWS * team.attack * luck));
    this.endure(fighter);
  }

  /** Whom they fight goes away, and soon the time is over. */
  part(): void {
    for (const { thing } of this.foes.values()) this.audience.remove(thing);
    this.foes.clear();
    this.lasts = this.mode.seconds - PARTING;
  }

  /** Monsters strike all alike. What they do to others, their clients tell. */
  private endure(fighter: Fighter): void {
    const num = [...this.fighters.values()].filter(({ fellAt }) => !fellAt).length;
    const attack = [...this.foes.values()].reduce((sum, foe) => sum + foe.attack, 0);
    const { team } = fighter;
    const { standing } = team;
    for (const eid of standing) team.hurt(eid, (MONSTER_BLOWS * attack) / num / standing.length);
    if (team.isFallen) this.layDown(fighter);
  }

  /** For all who are still in it; of a duel, the sides that have won. */
  end(isWon: boolean | ReadonlySet<number>): void {
    if (this.isOver) return;
    this.common.client.onRankUpdate(this.ranks());
    this.isOver = true;
    if (typeof isWon !== 'boolean') this.mode.decided?.(isWon);
    for (const fighter of [...this.fighters.values()]) {
      this.settle(fighter, typeof isWon === 'boolean' ? isWon : isWon.has(fighter.side));
    }
  }

  private settle(fighter: Fighter, isWon: boolean): void {
    const { player } = fighter;
    const room = player && this.copyFor(player.session);
    if (fighter.isOver || !room) return;
    fighter.isOver = true;
    this.refund(fighter);
    room.props.status = isWon ? PASSED : FAILED;
    const settle = () => this.mode[isWon ? 'won' : 'lost'](player, room as unknown as Entity<C>);
    this.world.attempt(this.mode.name, () => (this.mode.isTeam ? asBegun(this.begun, settle) : settle()));
    this.addOnceTimer(LINGER, () => places.get(player) === this && goHome(player));
  }
}

// A team's victory counts for the day on which it began.
putsOffDay(player => {
  const battle = places.get(player);
  return !!battle?.mode.isTeam && battle.isPlaying;
});

export const sharedBattleOf = (player: Player): SharedBattle<any> | undefined => places.get(player);

const gone = (player: Player) => places.get(player)?.leave(player);
whenLeaving(gone);
farewell(gone);
follow('ability', player => places.get(player)?.strengthen(player));
whenRenewed(player => places.get(player)?.renew(player));

const fight = (entity: Entity, then: (battle: SharedBattle<any>, player: Player) => void): void => {
  const { player } = entity.session;
  const battle = player && places.get(player);
  if (battle) then(battle, player);
};
const quit = ({ session }: Entity) => session.player && goHome(session.player);

/** What a client tells of a player's heroes, and of rivals whom it plays. */
const told = {
  monsterAttak(agent: Entity, list: readonly { readonly targetEid: number; readonly hurt: number }[]) {
    fight(agent, (battle, player) => {
      for (const { targetEid, hurt } of list) battle.suffer(player, targetEid, hurt);
    });
  },
  heroDie: (agent: Entity, byRid: number) =>
    fight(agent, (battle, player) => battle.fall(player, agent.eid, byRid)),
  attackAnother: (agent: Entity, rid: number) =>
    fight(agent, (battle, player) => battle.attackAnother(player, agent.eid, rid)),
};
answer('RSRoomAgent', told);
answer('RRoomAgent', {
  ...told,
  ready: agent => fight(agent, (battle, player) => battle.ready(player)),
  setProgress: (agent, percent) => fight(agent, (battle, player) => battle.showProgress(player, percent)),
  heroRelive: agent => fight(agent, (battle, player) => battle.comeBack(player)),
  syncActivate: (agent, isActive) => fight(agent, (battle, player) => battle.activate(player, isActive)),
  quit,
  giveUp: quit,
});

answer('Role', {
  attack: (unit, eid, _skillId, hurt) =>
    fight(unit, (battle, player) => battle.strike(player, unit.eid, eid, hurt)),
  beAttack: (unit, eid, _skillId, hurt) =>
    fight(unit, (battle, player) => battle.bear(player, unit.eid, eid, hurt)),
  synUseSkill() {},
});
