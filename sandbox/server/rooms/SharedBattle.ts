import { TimerOwner } from '#platform/core/entity/TimerOwner';
import type { Calls, ClassName, Props } from '#platform/core/remote/calls';
import { totalOf } from '../../content/attributes';
import { atLevel } from '../attributes';
import { asBegun, now, putsOffDay, seconds } from '../clock';
import { Audience, type Thing } from '../core/Audience';
import { answer, follow, whenLeft } from '../core/area';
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
import { figuresOf, type Leader, scaled, Team, TOUGH, whenRenewed } from './Team';
import { tellTime } from './tellTime';

// Fight of several real and simulated players against the same monsters. The server tracks the health of all monsters
// and players:
//
//   const battle = new SharedBattle(player.world, 'BloodyBattleRoom', {
//     name: '浴血之战', map: mapOf('lava'), level: 40, waves: [[2001, 2002], [2006]], boss: 3002, seconds: 180,
//     isTeam: true,                                     starts when all members have loaded
//     won(player, room) { room.client.onPass(reward(player, dropId)); },
//     lost(player, room) { room.client.onFail(); },
//   });
//   for (const member of team) battle.join(member);     a `Person` of `people.ts`, or a player
//
// Without monsters, players fight each other: `battle.join(member, 2)` joins side 2. The last side with living heroes
// wins.
//
// With `isContest: true`, all players are on one side, and each player selects another one as a target. The client of a
// real player then controls the simulated players. Helpers are an exception; the server controls them:
// `battle.join(mate, 1, undefined, player.rid)`.
//
//   battle.end(false)       ends the fight early, for example when its time is over
//   battle.ranks()          returns the damage ranking
//
// Each real player gets exactly one call of `won`, `lost` or `left`. After the fight, players return to the main stage.
// Check `away(player)` of `modes.ts` before `join`: it returns an error code if the player can't join now.

type Player = Entity<'Player'>;
export type SharedRoom = {
  [C in ClassName]: 'onRankUpdate' extends keyof Calls<C, 'client'> ? C : never;
}[ClassName];

export interface SharedMode<C extends SharedRoom> extends Fight<C> {
  /** Current and full health of a boss that keeps its damage between fights. */
  readonly health?: { readonly left: number; readonly full: number };
  /** IDs of the boss's buffs. */
  readonly bossBuffs?: readonly number[];
  /** Factor for the health of all monsters. 1 is right for a single player. */
  readonly might?: number;
  readonly isTeam?: boolean;
  /** Whether players of the same side can attack each other. */
  readonly isContest?: boolean;
  /** Side that wins if the time limit is reached. By default, all players lose. */
  readonly holder?: number;
  /** Player ID of the team leader, who is marked while the room loads. */
  readonly leaderRid?: number;
  /**
   * Rule for dead players: 'lose' is an immediate defeat; with `backAfter`, they can revive after that many seconds. By
   * default, they wait for the end of the fight.
   */
  readonly fallen?: 'lose' | { readonly backAfter: number };
  /** Returns the damage ranking. By default, only damage in this fight counts. */
  ranks?(): Rank[];
  /** Called when the boss has taken damage. `left` is its remaining health. */
  hurt?(by: Person, amount: number, left: number): void;
  /** Called when all heroes of a player have died. `by` is only set if another player killed them. */
  fell?(person: Person, by: Person | undefined): void;
  won(player: Player, room: Entity<C>): void;
  lost(player: Player, room: Entity<C>): void;
  /** Called when a player has joined or left. */
  changed?(): void;
  /** Called when a player leaves before the end. `hasSeen` is true if the player had loaded the room. */
  left?(player: Player, hasSeen: boolean): void;
  /** Called when a player leaves after the result. */
  gone?(player: Player): void;
  /** Called at the end of a fight between players, with the numbers of the winning sides. */
  decided?(sides: ReadonlySet<number>): void;
  /** Called when the last real player has left. */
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
  /** The player's entity; undefined for simulated players. */
  readonly player: Player | undefined;
  readonly agent: Thing<'RRoomAgent'>;
  /** The same object as `agent`, if a real player's client controls this simulated player. */
  readonly rival: Thing<'RSRoomAgent'> | undefined;
  readonly side: number;
  readonly team: Team;
  hurt: number;
  isLoaded: boolean;
  readonly giveBack: (() => void) | undefined;
  /** Time in milliseconds at which the player's last hero died; 0 while a hero is alive. */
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
/** Maximum loading time in seconds if at least one player has loaded. The fight then starts without the others. */
const PATIENCE = 20;
/** Maximum loading time in seconds if no player has loaded. */
const LOADING = 120;
/** Seconds from the result until players who are still in the room are sent to the main stage. */
const LINGER = 300;
/** Seconds until the fight ends after all real players have died. Simulated players may still win in this time. */
const ALONE = 15;
/** Seconds from the removal of a boss until the result, so that players can read why it has disappeared. */
const PARTING = 3;
/** Seconds until a dead monster is removed. */
const LIES = 4;
const RANKS_EVERY = 2;
/** Seconds by which the client's countdown for a revival may be ahead of the server's. */
const TOLERANCE = 2;
/**
 * Width of the scene in fights against monsters, in pixels. It equals the screen's width, so that the players' attacks
 * can't push a boss out of view.
 */
const WIDTH = 750;
/** Width of the scene in fights between players, in pixels. */
const DUEL_WIDTH = 1000;

const MONSTER = { baseHp: 0.6, basePa: 2, basePd: 0.4 };
const LEADER = { baseHp: 6, basePa: 2.6, basePd: 0.8 };
/** Seconds until a simulated player revives, in modes that allow revivals. */
const COMES_BACK = 15;
/**
 * Damage per second that a simulated player deals to monsters, as a multiple of its attack. The value matches the
 * damage in fights that clients calculate.
 */
const BLOWS = 4.5;
/** Damage per second that a simulated player deals to another player, as a multiple of attack minus defence. */
const DUEL_BLOWS = 7.5;
/** Damage per second that a monster deals to simulated players, as a multiple of its attack. */
const MONSTER_BLOWS = 0.5;
/** Returns factors that reduce the attack of a simulated player. */
const weakened = (share: number) => ({ basePa: share, setsBasePa: share, soulBasePa: share });
/** Factors for the attack of simulated players in a team. */
const COMRADE = weakened(0.45);
/** Factors for the attack of simulated players who fight a shared boss. They are low, so that the boss lives longer. */
const HUNTER = weakened(0.03);

const places = new Map<Player, SharedBattle<any>>();

export class SharedBattle<C extends SharedRoom = SharedRoom> extends TimerOwner {
  readonly #audience: Audience;
  readonly #room: Thing<C>;
  readonly fighters = new Map<number, Fighter>();
  readonly foes = new Map<number, Foe>();
  readonly #waves: (readonly number[])[];
  #wave = 0;
  #lasts = 0;
  #since: number;
  #alone = 0;
  #isOver = false;
  #isEnded = false;
  readonly #begun: number;

  constructor(
    readonly world: World,
    private readonly roomName: C,
    readonly mode: SharedMode<C>,
  ) {
    super();
    this.#begun = now(world);
    this.#since = seconds(world);
    const { props, name, map, waves = [], boss, isTeam } = mode;
    this.#waves = boss ? [...waves, [boss]] : [...waves];
    this.#audience = new Audience([], world);
    this.#room = this.#audience.create(roomName, {
      name,
      roundMap: map,
      seed: 1 + below(200_000),
      status: isTeam ? WAITING : PLAYING,
      wave: 1,
      wavePosType: 1,
      wavePos: `["1:0:${this.#isDuel ? DUEL_WIDTH : WIDTH}"]`,
      startTime: seconds(world),
      timeout: mode.seconds,
      ...props,
    } as object as Partial<Props<C>>);
    this.addLoopTimer(1, () => world.attempt(name, () => this.onSecond()));
    if (!isTeam) this.#callWave();
  }

  /** Time in seconds at which the fight ends at the latest. */
  get #endTime(): number {
    return this.#since + this.mode.seconds;
  }

  /** Returns the room, typed as its base class. */
  get #common(): Thing<'RRoom'> {
    return this.#room as unknown as Thing<'RRoom'>;
  }

  get roomProps(): Props<C> {
    return this.#room.props;
  }

  /** Returns the player's copy of the room, for calls to a single client. */
  roomOf(player: Player): Entity<C> | undefined {
    return this.#audience.copyFor(this.#room, player.session);
  }

  get #isDuel(): boolean {
    return !this.#waves.length;
  }

  get isPlaying(): boolean {
    return !this.#isOver && this.#common.props.status === PLAYING;
  }

  get players(): readonly Player[] {
    return [...this.fighters.values()].flatMap(({ player }) => player ?? []);
  }

  // Players

  /**
   * Moves the player into the fight. `leader` replaces the player's usual companions. `aidTRid` is the ID of another
   * player whom this player helps. `giveBack` refunds the cost if the player leaves, or the fight ends, before the
   * player has loaded the room.
   */
  join(who: Player | Person, side = OWN_SIDE, leader?: Leader, aidTRid = 0, giveBack?: () => void): void {
    const person = 'client' in who ? personOf(who) : who;
    const player = 'client' in who ? who : person.player;
    if (this.#isOver || this.fighters.has(person.rid)) return;
    if (player) this.#audience.admit(player.session);
    const index = this.fighters.size;
    const { rid, name, sex, job, level, icon, titleId, ability } = person.props;
    const { eid } = this.#room;
    const common = {
      ...{ rid, name, sex, job, level, icon, titleId, ability },
      side,
      teamSlotId: [...this.fighters.values()].filter(other => other.side === side).length + 1,
      isRobot: !player,
    };
    const isRival = this.mode.isContest && !player && !aidTRid;
    const rival = isRival ? this.#audience.create('RSRoomAgent', common) : undefined;
    const agent =
      (rival as unknown as Thing<'RRoomAgent'>) ??
      this.#audience.create('RRoomAgent', {
        ...common,
        aidTRid,
        // If `isActivate` is false, the clients of the attacked players calculate the damage that this player deals.
        isActivate: !!player,
        timeout: this.#endTime,
      });
    agent.client.enterScene(eid);
    const made = this.mode.isTeam ? COMRADE : HUNTER;
    const strength = this.#isDuel || this.mode.isContest ? TOUGH : player ? {} : made;
    const team = new Team(leader ?? person, this.#audience, eid, { prid: rid, side }, strength, true);
    const [x, y] = [120 + ((index * 60) % 300), 1110 + ((index * 30) % 90)];
    const isLeft = side === ((this.#room.props as Partial<Props<'FRoom'>>).camp1side || OWN_SIDE);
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
    this.#shareRivals();
    this.mode.changed?.();
    if (!player) return;
    vacate(player);
    places.set(player, this);
    // Other members of the team join in the same task. The client also needs their figures.
    queueMicrotask(() => this.#open(player));
  }

  /** Opens the room on a player's client, and ends the player's former battle. */
  #open(player: Player): void {
    const room = places.get(player) === this && this.#copyFor(player.session);
    if (!room) return;
    const leaders = Array.from(this.fighters.values(), ({ team }) => team.leader);
    room.client.onEnterMap([...new Set(this.#waves.flat())], figuresOf(leaders));
    leave(player);
  }

  #copyFor(session: Session): Entity<'RRoom'> | undefined {
    return this.#audience.copyFor(this.#common, session);
  }

  /** Removes a player who has entered another place or lost the connection. */
  leave(player: Player): void {
    if (places.get(player) !== this) return;
    places.delete(player);
    const fighter = this.#fighterOf(player);
    if (fighter) {
      if (!fighter.isOver) this.#refund(fighter);
      this.#dismiss(fighter);
    }
    this.#audience.dismiss(player.session);
    if (fighter?.isOver) this.mode.gone?.(player);
    else if (fighter) this.mode.left?.(player, fighter.isLoaded);
    this.#shareRivals();
    this.mode.changed?.();
    if (this.players.length) {
      // If the others were only waiting for this player to load the room, the fight can start now.
      this.#beginWhenLoaded();
      this.#checkFallen();
    } else this.#close();
  }

  /** Lets the client of a real player control the simulated players in a contest. */
  #shareRivals(): void {
    const [first] = this.players;
    for (const { rival } of this.fighters.values()) {
      if (!rival || !first || this.fighters.has(rival.props.ownerRid)) continue;
      rival.props.ownerRid = first.character.rid;
    }
  }

  #refund({ isLoaded, hurt, giveBack }: Fighter): void {
    if (!isLoaded && !hurt) giveBack?.();
  }

  #dismiss({ person, agent, team }: Fighter): void {
    this.fighters.delete(person.rid);
    this.#forget(person.rid);
    team.end();
    this.#audience.remove(agent);
  }

  #close(): void {
    if (this.#isEnded) return;
    this.#isEnded = this.#isOver = true;
    this.endTimers();
    this.mode.ended?.();
  }

  #fighterOf(player: Player): Fighter | undefined {
    return this.fighters.get(player.character.rid);
  }

  /** Returns the fighter to whom a unit belongs, if the player's client controls that fighter. */
  #playedBy(player: Player, unitEid: number): Fighter | undefined {
    const fighter = [...this.fighters.values()].find(({ team }) => team.has(unitEid));
    return fighter && this.#plays(player, fighter) ? fighter : undefined;
  }
  #plays(player: Player, { player: own, rival }: Fighter): boolean {
    return own === player || rival?.props.ownerRid === player.character.rid;
  }
  #agentOf(player: Player, eid: number): Fighter | undefined {
    const fighter = [...this.fighters.values()].find(({ agent }) => agent.eid === eid);
    return fighter && this.#plays(player, fighter) ? fighter : undefined;
  }

  strengthen(player: Player): void {
    const fighter = this.#fighterOf(player);
    if (!fighter) return;
    fighter.agent.props.level = player.props.level;
    fighter.team.strengthen();
  }

  renew(player: Player): void {
    this.#fighterOf(player)?.team.renew();
  }

  // Start of the fight

  /**
   * Called when a player's client becomes active or inactive. While it is inactive, other clients calculate the damage
   * that this player's heroes deal.
   */
  activate(player: Player, isActive: boolean): void {
    const fighter = this.#fighterOf(player);
    if (fighter) fighter.agent.props.isActivate = isActive;
  }

  showProgress(player: Player, percent: number): void {
    const fighter = this.#fighterOf(player);
    if (!fighter) return;
    fighter.agent.props.progress = Math.max(0, Math.min(100, percent));
    if (this.#common.props.status !== WAITING) return;
    const list = [...this.fighters.values()].map(({ agent, player: real }) => ({
      rid: agent.props.rid,
      progress: real ? agent.props.progress : 100,
      leaderFlag: agent.props.rid === this.mode.leaderRid ? LEADS : 0,
    }));
    this.#common.client.onLoadProgress(list);
    if (percent >= 100) this.ready(player);
  }

  ready(player: Player): void {
    const fighter = this.#fighterOf(player);
    if (fighter) fighter.isLoaded = true;
    this.#beginWhenLoaded();
  }

  #beginWhenLoaded(): void {
    if ([...this.fighters.values()].every(({ isLoaded }) => isLoaded)) this.#begin();
  }

  #begin(): void {
    const { props, client } = this.#common;
    if (props.status !== WAITING || this.#isOver) return;
    this.#lasts = 0;
    this.#since = props.startTime = seconds(this.world);
    props.status = PLAYING;
    for (const { agent } of this.fighters.values()) agent.props.timeout = this.#endTime;
    client.onStart();
    this.#callWave();
  }

  // Monsters

  #callWave(): void {
    const ids = this.#waves[this.#wave++] ?? [];
    const isBoss = !!this.mode.boss && this.#wave === this.#waves.length;
    ids.forEach((id, index) => {
      this.#summon(id, isBoss, 560 - ((index * 70) % 210), 1115 + ((index * 35) % 85));
    });
  }

  #summon(heroId: number, isBoss: boolean, x: number, y: number): void {
    const { level = 1, might = 1, health, bossBuffs = [] } = this.mode;
    const rates = isBoss ? LEADER : MONSTER;
    const own = scaled(atLevel(level), { ...rates, baseHp: rates.baseHp * might });
    if (isBoss && health) {
      const life = own.find(({ name }) => name === 'baseHp');
      if (life) life.value = health.full;
    }
    const full = totalOf('maxHp', own);
    const thing = this.#audience.create('Monster', {
      heroId,
      // The defeat message shows this name if the monster kills a player.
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
    thing.client.enterScene(this.#room.eid);
    thing.client.onLocation(x, y, 0, false);
    this.foes.set(thing.eid, { thing, isBoss, attack: totalOf('pa', own) });
  }

  /** Applies damage that a player's unit has dealt. A negative amount heals the target. */
  strike(player: Player, unitEid: number, targetEid: number, amount: number): void {
    const fighter = this.#playedBy(player, unitEid);
    if (!this.isPlaying || !fighter || !Number.isFinite(amount)) return;
    const foe = this.foes.get(targetEid);
    if (foe) this.#hit(fighter, foe, amount);
    else if (amount < 0) this.#heal(fighter, targetEid, amount);
    else this.#wound(fighter, targetEid, amount);
  }

  /** Heals a unit of the same side. Only the healer's client reports healing. */
  #heal(by: Fighter, targetEid: number, amount: number): void {
    for (const { side, team } of this.fighters.values()) if (side === by.side) team.hurt(targetEid, amount);
  }

  /** Damages a unit of another side. In a contest, damages a unit of the selected target. */
  #wound(by: Fighter, targetEid: number, amount: number): void {
    const other = [...this.fighters.values()].find(({ team }) => team.has(targetEid));
    const isChosen = by.agent.props.targetRid === other?.person.rid;
    if (!other || other === by || (other.side === by.side && !isChosen)) return;
    other.team.hurt(targetEid, amount);
    by.hurt += amount;
    // The server has computed the death itself, so it doesn't wait for the victim's client.
    if (!other.fellAt && other.team.isFallen) this.#layDown(other, by.person);
  }

  /** Selects the player whom a fighter attacks in a contest. */
  attackAnother(player: Player, agentEid: number, rid: number): void {
    const fighter = this.#agentOf(player, agentEid);
    const other = this.fighters.get(rid);
    if (!this.mode.isContest || !fighter || !other || other === fighter || fighter.fellAt || other.fellAt)
      return;
    const { props } = fighter.agent;
    if (props.aidTRid !== rid && other.agent.props.aidTRid !== props.rid) props.targetRid = rid;
  }

  /** Clears this player's target, and the targets of all fighters who attack this player. */
  #forget(rid: number): void {
    if (!this.mode.isContest) return;
    for (const { agent, person } of this.fighters.values()) {
      if (agent.props.targetRid === rid || person.rid === rid) agent.props.targetRid = 0;
    }
  }

  #layDown(fighter: Fighter, by?: Person): void {
    fighter.fellAt = now(this.world);
    this.#forget(fighter.person.rid);
    this.mode.fell?.(fighter.person, by);
    if (typeof this.mode.fallen === 'object' && !fighter.player)
      this.addOnceTimer(COMES_BACK, () => this.#raise(fighter));
    if (this.mode.fallen === 'lose') this.#settle(fighter, false);
    else this.#checkFallen();
  }

  /**
   * Applies damage that a fighter with an inactive client has dealt to the player's unit. The victim's client reports
   * this damage.
   */
  bear(player: Player, unitEid: number, attackerEid: number, amount: number): void {
    const by = [...this.fighters.values()].find(({ team }) => team.has(attackerEid));
    if (!this.isPlaying || !this.#playedBy(player, unitEid) || !by || !Number.isFinite(amount)) return;
    if (!by.agent.props.isActivate) this.#wound(by, unitEid, Math.max(0, amount));
  }

  #hit(by: Fighter, foe: Foe, amount: number): void {
    const { thing, isBoss } = foe;
    const real = Math.min(amount, thing.props.hp);
    if (real <= 0 || this.#isOver) return;
    thing.props.hp -= real;
    // Clients show the damage of team members as a share of the boss's health.
    if (isBoss) {
      by.hurt += real;
      this.mode.hurt?.(by.person, real, thing.props.hp);
    }
    if (thing.props.hp > 0) return;
    this.foes.delete(thing.eid);
    this.addOnceTimer(LIES, () => this.#audience.remove(thing));
    if (this.foes.size) return;
    if (this.#wave < this.#waves.length) this.#callWave();
    else this.end(true);
  }

  /** Applies damage that monsters have dealt to the player's unit. */
  suffer(player: Player, targetEid: number, amount: number): void {
    if (Number.isFinite(amount)) this.#playedBy(player, targetEid)?.team.hurt(targetEid, Math.max(0, amount));
  }

  // Deaths and revivals

  /**
   * Called when a client reports that all heroes of an agent have died. `byRid` is the killer, who only counts if the
   * victim was the killer's target.
   */
  fall(player: Player, agentEid = this.#fighterOf(player)?.agent.eid ?? 0, byRid = 0): void {
    const fighter = this.#agentOf(player, agentEid);
    if (!fighter || fighter.fellAt || !this.isPlaying) return;
    const by = this.fighters.get(byRid);
    this.#layDown(fighter, by?.agent.props.targetRid === fighter.person.rid ? by.person : undefined);
  }

  #checkFallen(): void {
    const fighters = [...this.fighters.values()];
    if (this.#isDuel) {
      const standing = new Set(fighters.filter(({ fellAt }) => !fellAt).map(({ side }) => side));
      if (standing.size < 2 && !this.#isOver) this.end(standing);
      return;
    }
    if (!this.mode.fallen && this.isPlaying && fighters.every(({ fellAt }) => fellAt)) this.end(false);
  }

  /** Whether the fight can still be won. False between the removal of a boss and the result. */
  get #isOpen(): boolean {
    return this.isPlaying && (this.#isDuel || this.foes.size > 0);
  }

  /** Whether the player is dead and can revive. */
  isDown(player: Player): boolean {
    const fighter = this.#fighterOf(player);
    return this.#isOpen && !!fighter?.fellAt && !fighter.isOver && typeof this.mode.fallen === 'object';
  }

  /** Whether the player has a living hero and hasn't lost yet. */
  isFighting(player: Player): boolean {
    const fighter = this.#fighterOf(player);
    return this.#isOpen && !!fighter && !fighter.fellAt && !fighter.isOver;
  }

  isHurt(player: Player): boolean {
    return !!this.#fighterOf(player)?.team.isHurt;
  }

  /**
   * Revives the player for free. If the waiting time isn't over, revives the player at its end, because the client
   * doesn't ask again.
   */
  comeBack(player: Player): void {
    const { fallen } = this.mode;
    if (typeof fallen !== 'object' || !this.isDown(player)) return;
    const since = (now(this.world) - this.#fighterOf(player)!.fellAt) / 1000;
    const left = fallen.backAfter - TOLERANCE - since;
    if (left <= 0) this.revive(player);
    else if (Number.isFinite(left)) this.addOnceTimer(left, () => this.comeBack(player));
  }

  revive(player: Player): void {
    const fighter = this.#fighterOf(player);
    if (fighter && this.isDown(player)) this.#raise(fighter);
  }

  #raise(fighter: Fighter): void {
    if (!this.fighters.has(fighter.person.rid) || this.#isOver) return;
    fighter.fellAt = 0;
    fighter.team.revive();
    // The heroes' new health is sent at the end of the current task. `onHeroRelive` must be sent after the health,
    // because the heroes would die again otherwise.
    queueMicrotask(() =>
      (this.#room.client as Calls<'WorldRoom', 'client'>).onHeroRelive(fighter.person.rid),
    );
  }

  // Result

  ranks(): Rank[] {
    if (this.mode.ranks) return this.mode.ranks();
    return (
      [...this.fighters.values()]
        // Team members without damage are listed, too, because the result window shows each member's rewards in these
        // rows.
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
    this.#lasts++;
    const { status } = this.#common.props;
    const isWatched = [...this.fighters.values()].some(({ player, isLoaded }) => player && isLoaded);
    if (status === WAITING && this.#lasts >= (isWatched ? PATIENCE : LOADING)) this.#begin();
    if (!this.isPlaying) return;
    // Some clients calculate the remaining time from `startSeconds`.
    this.#common.props.startSeconds = this.#lasts;
    const isAlone =
      !this.#isDuel && !this.mode.fallen && this.players.every(player => this.#fighterOf(player)?.fellAt);
    this.#alone = isAlone ? this.#alone + 1 : 0;
    if (this.#alone > ALONE) this.end(false);
    // Simulated players don't attack before a real player has loaded the room.
    for (const fighter of isWatched ? this.fighters.values() : []) {
      if (!fighter.player && !fighter.rival && !fighter.fellAt && this.isPlaying) this.#playMadeUp(fighter);
    }
    // The last ranking is sent by `end`.
    if (this.isPlaying && this.#lasts % RANKS_EVERY === 0) this.#common.client.onRankUpdate(this.ranks());
    const { holder } = this.mode;
    const left = this.mode.seconds - this.#lasts;
    if (this.isPlaying) for (const player of this.players) tellTime(this.roomName, player, left);
    if (left <= 0) this.end(holder ? new Set([holder]) : false);
  }

  /**
   * Lets a simulated player attack other players, or a monster if there are none. Skips opponents with an active
   * client, which reports this damage itself.
   */
  #playMadeUp(fighter: Fighter): void {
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
      for (const eid of standing) this.#wound(fighter, eid, blow / standing.length);
    }
    const [foe] = this.foes.values();
    if (others.length || !foe) return;
    this.#hit(fighter, foe, Math.round(BLOWS * team.attack * luck));
    this.#endure(fighter);
  }

  /** Removes all monsters, and ends the fight a few seconds later. */
  part(): void {
    for (const { thing } of this.foes.values()) this.#audience.remove(thing);
    this.foes.clear();
    this.#lasts = this.mode.seconds - PARTING;
  }

  /** Applies the monsters' damage to a simulated player. For real players, their clients report it. */
  #endure(fighter: Fighter): void {
    const num = [...this.fighters.values()].filter(({ fellAt }) => !fellAt).length;
    const attack = [...this.foes.values()].reduce((sum, foe) => sum + foe.attack, 0);
    const { team } = fighter;
    const { standing } = team;
    for (const eid of standing) team.hurt(eid, (MONSTER_BLOWS * attack) / num / standing.length);
    if (team.isFallen) this.#layDown(fighter);
  }

  /** Ends the fight for all players. In fights between players, `isWon` contains the winning sides. */
  end(isWon: boolean | ReadonlySet<number>): void {
    if (this.#isOver) return;
    this.#common.client.onRankUpdate(this.ranks());
    this.#isOver = true;
    if (typeof isWon !== 'boolean') this.mode.decided?.(isWon);
    for (const fighter of [...this.fighters.values()]) {
      this.#settle(fighter, typeof isWon === 'boolean' ? isWon : isWon.has(fighter.side));
    }
  }

  #settle(fighter: Fighter, isWon: boolean): void {
    const { player } = fighter;
    const room = player && this.#copyFor(player.session);
    if (fighter.isOver || !room) return;
    fighter.isOver = true;
    this.#refund(fighter);
    room.props.status = isWon ? PASSED : FAILED;
    const settle = () => this.mode[isWon ? 'won' : 'lost'](player, room as unknown as Entity<C>);
    this.world.attempt(this.mode.name, () => (this.mode.isTeam ? asBegun(this.#begun, settle) : settle()));
    this.addOnceTimer(LINGER, () => places.get(player) === this && goHome(player));
  }
}

// The daily reset of a team member waits until the fight is over.
putsOffDay(player => {
  const battle = places.get(player);
  return !!battle?.mode.isTeam && battle.isPlaying;
});

export const sharedBattleOf = (player: Player): SharedBattle<any> | undefined => places.get(player);

const gone = (player: Player) => places.get(player)?.leave(player);
whenLeaving(gone);
whenLeft(gone);
follow('ability', player => places.get(player)?.strengthen(player));
whenRenewed(player => places.get(player)?.renew(player));

const fight = (entity: Entity, then: (battle: SharedBattle<any>, player: Player) => void): void => {
  const { player } = entity.session;
  const battle = player && places.get(player);
  if (battle) then(battle, player);
};
const quit = ({ session }: Entity) => session.player && goHome(session.player);

/**
 * Handlers for a client's reports about its player's heroes, and about the simulated players that the client controls.
 */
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
