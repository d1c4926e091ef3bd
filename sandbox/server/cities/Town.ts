import { TimerOwner } from '#platform/core/entity/TimerOwner';
import type { ClassName, Props } from '#platform/core/remote/calls';
import { floorOfFights } from '../../content/stages';
import { seconds } from '../clock';
import { Audience, type Thing } from '../core/Audience';
import { answer, follow, whenLeft } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { everybody, type Person, personOf } from '../people';
import { rankings } from '../rankings';
import { comesBack, goHome, leave, vacate, whenLeaving } from '../rooms/Battle';
import { memberPropsOf, whenRenewed } from '../rooms/Team';
import { codeOf, rowOf } from '../tables';

// A city or a similar place in which players see each other. Example:
//
//   answer('Player', {
//     reqEnterPartyCity(player) {
//       visitTown(player, `guild ${player.props.partyId}`, {
//         city: 'PartyCity', props: { cityId: 2 }, agent: 'LCityAgent',
//         crowd: 12,
//         npcs: [{ npcId: 11, x: 900, y: 1200 }],
//         collected: player => did(player, 'gather'),
//         fight: (player, npc) => enterMode(player, 'LNpcRoom', { … }),
//       });
//     },
//   });
//
// Players who visit a place with the same name meet there, and return to the place after a fight. The place is removed
// when the last player leaves.

type Player = Entity<'Player'>;
type CityClass = { [C in ClassName]: 'cityId' extends keyof Props<C> ? C : never }[ClassName];
type AgentClass = { [C in ClassName]: 'isMining' extends keyof Props<C> ? C : never }[ClassName];

export interface Standing {
  readonly npcId: number;
  readonly x: number;
  readonly y: number;
}

export interface TownPlan<C extends CityClass = CityClass> {
  readonly city: C;
  readonly props: Partial<Props<C>> & { cityId: number };
  /** Class of the players' entities. The default is "RCityAgent", for cities that several players share. */
  readonly agent?: AgentClass;
  /** Returns additional properties for the entity of a person. */
  readonly agentProps?: (person: Person) => object;
  /** Number of simulated players. Only those who are online are chosen; `comes` can exclude some. */
  readonly crowd?: number;
  readonly comes?: (person: Person) => boolean;
  readonly npcs?: readonly Standing[];
  /** Seconds until an NPC reappears after it was defeated or its item was collected. */
  readonly respawn?: number;
  /** Returns the position of a person who arrives. By default, it is random. */
  readonly place?: (person: Person) => { x: number; y: number };
  /** True if simulated players don't walk around in this city. */
  readonly isCalm?: boolean;
  /** Returns whether a simulated player doesn't walk at the moment. */
  readonly rests?: (person: Person, town: Town) => boolean;
  /** Called when the place was created, before the first player enters. */
  readonly opened?: (town: Town) => void;
  /** Called when a player has entered. */
  readonly entered?: (player: Player, town: Town) => void;
  /** Called when a player has left. */
  readonly left?: (player: Player, town: Town) => void;
  /** Called when a player starts to walk. */
  readonly walks?: (player: Player, town: Town) => void;
  readonly collected?: (player: Player, npc: Standing) => void;
  /**
   * Starts a fight with an NPC. The player stays in the city meanwhile. Returns an error code if the fight is refused.
   */
  readonly fight?: (player: Player, npc: Standing) => number | void;
  /** Starts a fight with another player. Returns an error code if the fight is refused. */
  readonly meet?: (player: Player, other: Person) => number | void;
  /** Asks the other player for a fight. If `ask` returns undefined, `meet` starts the fight without asking. */
  readonly ask?: (player: Player, other: Person) => number | undefined;
}

/** Walking speed of the players in the city, in pixels per second. */
const PACE = 260;
/** Minimum distance between figures and the left and right end of the map, in pixels. */
const MARGIN = 100;
const STROLL = 420;
/** Minimum distances between figures in pixels, so that players can tap each of them. */
const ROOM = { x: 110, y: 130 };
const TRIES = 8;
/**
 * Maximum distance in pixels from its goal at which a walk can end. If a player stops farther away, the walk continues.
 */
const SHORT_OF = 60;
const RESPAWN = 8;

/** Player properties that other players see in the city. */
const LOOKS = ['name', 'level', 'partyName', 'titleId'] as const;
/** ID of the title that only the strongest player has. */
const FIRST_OF_ALL = 1;

export interface Figure {
  readonly person: Person;
  readonly agent: Thing<'CityAgent'>;
  x: number;
  y: number;
  right: boolean;
  /** Position to which the figure walks. */
  goal: { x: number; y: number };
  /** Time in seconds at which a simulated player can start the next walk. */
  arrival: number;
}

interface Post {
  readonly standing: Standing;
  readonly npc: Thing<'Npc'>;
  /** Player who is currently collecting an item from the NPC. */
  user: Player | undefined;
}

const below = (limit: number) => Math.random() * limit;

export class Town extends TimerOwner {
  readonly city: Thing;
  readonly #audience: Audience;
  readonly figures: Figure[] = [];
  readonly #posts = new Map<number, Post>();
  readonly #visitors = new Map<Player, Figure>();
  readonly #away = new Set<Player>();

  constructor(
    readonly world: World,
    readonly plan: TownPlan,
    private readonly close: () => void,
    /** First visitor. The simulated players are similar in power, because the visitor may have to fight them. */
    { props: { ability } }: Player,
  ) {
    super();
    this.#audience = new Audience([], world);
    this.city = this.#audience.create(plan.city, plan.props as object);
    for (const standing of plan.npcs ?? []) this.#post(standing);
    const distance = ({ props }: Person) => Math.abs(Math.log(props.ability / Math.max(1, ability)));
    const crowd = everybody({ world })
      .filter(person => person.isMadeUp && person.isOnline && (plan.comes?.(person) ?? true))
      .sort((a, b) => distance(a) - distance(b));
    for (const person of crowd.slice(0, plan.crowd ?? 0)) this.#add(person);
    if (!plan.isCalm) this.addLoopTimer(1, () => this.#stroll());
    plan.opened?.(this);
  }

  get players(): readonly Player[] {
    return [...this.#visitors.keys()];
  }

  agentOf(player: Player): Thing<'CityAgent'> | undefined {
    return this.#visitors.get(player)?.agent;
  }

  /** Returns the player's entity on the player's own client, for calls that only this client receives. */
  ownAgentOf(player: Player): Entity<'CityAgent'> | undefined {
    const agent = this.agentOf(player);
    return agent && this.#audience.copyFor(agent, player.session);
  }

  // Figures

  #looksOf(person: Person): Partial<Props<'CityAgent'>> {
    const { name, level, icon, ability, partyName, titleId } = person.props;
    const { upAvatarId, battlefashionId, battleweaponId } = person.props;
    const [strongest] = rankings.get('ability')?.list({ world: this.world }, 1) ?? [];
    const { ghLevel = 0, ghImgId = 0 } = memberPropsOf('Avatar', person);
    return {
      ...{ name, level, ability, partyName, titleId },
      // Shows the first portrait for players who haven't selected one.
      icon: icon || 1,
      avatarId: upAvatarId || 1,
      heroId: rowOf('AvatarData', upAvatarId || 1)?.heroId ?? 1,
      fashionId: battlefashionId,
      weaponId: battleweaponId,
      ...{ ghLevel, ghImgId },
      speTitleId: strongest?.person.rid === person.rid ? FIRST_OF_ALL : 0,
    };
  }

  #add(person: Person, x?: number): Figure {
    const { top } = this.#bounds;
    // Real players appear in the upper part of the road, where the chat doesn't cover them.
    const depth = () => (person.isMadeUp ? below(1e4) : top + below(floorOfFights() - top));
    // Number of attempts to find a free position. Each attempt is farther away from the middle of the map.
    let aside = 0;
    const along = () => {
      if (x === undefined) return below(1e4);
      return x + (Math.random() < 0.5 ? -1 : 1) * ROOM.x * aside++;
    };
    const place = this.plan.place?.(person) ?? this.#free(() => this.#within(along(), depth()));
    const agent = this.#audience.create(this.plan.agent ?? 'RCityAgent', {
      rid: person.rid,
      hpRate: 1,
      ...this.#looksOf(person),
      ...this.plan.agentProps?.(person),
    }) as Thing<'CityAgent'>;
    const figure = { person, agent, ...place, right: Math.random() < 0.5, goal: place, arrival: 0 };
    this.figures.push(figure);
    this.#show(figure, agent.client);
    return figure;
  }

  /** Updates the looks of all figures. The title of the strongest player may have changed, too. */
  renew(): void {
    for (const { agent, person } of this.figures) Object.assign(agent.props, this.#looksOf(person));
  }

  /** Sends a figure to a client. If the figure is walking, also sends the goal of the walk. */
  #show({ x, y, right, goal }: Figure, client: Thing<'CityAgent'>['client']): void {
    client.enterScene(this.city.eid);
    client.onLocation(x, y, 0, right);
    if (goal.x !== x || goal.y !== y) client.onMove(goal.x, goal.y, 0, goal.x > x);
  }

  #post(standing: Standing): void {
    const npc = this.#audience.create('Npc', { npcId: standing.npcId, hpRate: 1 });
    this.#posts.set(npc.eid, { standing, npc, user: undefined });
    this.#showPost(standing, npc.client);
  }

  #showPost({ x, y }: Standing, client: Thing<'Npc'>['client']): void {
    client.onLocation(x, y, 0, x % 2 > 0);
    client.enterScene(this.city.eid);
  }

  enter(player: Player): void {
    const { session } = player;
    this.#audience.admit(session);
    for (const { standing, npc } of this.#posts.values()) {
      this.#showPost(standing, this.#audience.copyFor(npc, session)!.client);
    }
    for (const figure of this.figures) {
      this.#show(figure, this.#audience.copyFor(figure.agent, session)!.client);
    }
    const middle = this.#bounds.wide / 2;
    this.#visitors.set(player, this.#add(personOf(player), middle));
    this.renew();
    this.plan.entered?.(player, this);
  }

  depart(player: Player): void {
    const figure = this.#visitors.get(player);
    if (!figure) return;
    this.cancel(player);
    this.#visitors.delete(player);
    this.#away.delete(player);
    this.figures.splice(this.figures.indexOf(figure), 1);
    this.plan.left?.(player, this);
    this.#audience.remove(figure.agent);
    this.#audience.dismiss(player.session);
    if (this.#visitors.size) return;
    this.endTimers();
    this.close();
  }

  // Walking

  get #bounds() {
    const map = rowOf('MapData', rowOf('CitySceneData', this.plan.props.cityId)?.mapId);
    return { wide: map?.mapWide ?? 1340, top: map?.roadTop ?? 0, floor: map?.roadFloor ?? 900 };
  }

  #within(x: number, y: number): { x: number; y: number } {
    const { wide, top, floor } = this.#bounds;
    const onRoad = y > floor || y < top ? top + below(floor - top) : y;
    const along = x > wide - MARGIN || x < MARGIN ? MARGIN + below(wide - 2 * MARGIN) : x;
    return { x: Math.round(along), y: Math.round(onRoad) };
  }

  /**
   * Calls `draw` until it returns a position away from all other figures. After several attempts, accepts any position.
   */
  #free(draw: () => { x: number; y: number }): { x: number; y: number } {
    const others = [
      ...Array.from(this.#posts.values(), ({ standing }) => standing),
      ...this.figures.map(({ goal }) => goal),
    ];
    let place = draw();
    const isTaken = ({ x, y }: typeof place) =>
      others.some(other => Math.abs(other.x - x) < ROOM.x && Math.abs(other.y - y) < ROOM.y);
    for (let tries = 0; tries < TRIES && isTaken(place); tries++) place = draw();
    return place;
  }

  walk(figure: Figure, x: number, y: number): void {
    const { wide, top, floor } = this.#bounds;
    const goal = {
      x: Math.max(MARGIN, Math.min(wide - MARGIN, x)),
      y: Math.max(top, Math.min(floor, y)),
    };
    figure.right = goal.x > figure.x;
    figure.goal = goal;
    figure.agent.client.onMove(goal.x, goal.y, 0, figure.right);
  }

  /** Lets simulated players walk for a short distance, and then stand for some seconds. */
  #stroll(): void {
    const now = seconds(this);
    for (const figure of this.figures) {
      if (!figure.person.isMadeUp || figure.arrival > now || this.plan.rests?.(figure.person, this)) continue;
      Object.assign(figure, figure.goal);
      const { x, y } = this.#free(() => this.#within(figure.x + below(2 * STROLL) - STROLL, below(1e4)));
      const way = Math.abs(x - figure.x) + 2 * Math.abs(y - figure.y);
      this.walk(figure, x, y);
      figure.arrival = now + way / PACE + 1 + below(7);
    }
  }

  move(player: Player, x: number, y: number): void {
    const figure = this.#visitors.get(player);
    if (!figure) return;
    this.walk(figure, x, y);
    this.plan.walks?.(player, this);
  }

  report(player: Player, x: number, y: number, right: boolean): void {
    const figure = this.#visitors.get(player);
    if (!figure) return;
    const stands = x === figure.x && y === figure.y;
    Object.assign(figure, { x, y, right });
    const { goal, agent } = figure;
    // The player was still collecting an item when the walk was requested, so the walk starts now.
    if (stands && !agent.props.isMining && Math.hypot(goal.x - x, goal.y - y) > SHORT_OF)
      this.walk(figure, x, y);
  }

  // NPCs and fights

  doNpc(player: Player, eid: number): number {
    const post = this.#posts.get(eid);
    const agent = this.agentOf(player);
    const row = rowOf('NpcData', post?.standing.npcId);
    if (!post || !agent || !row || agent.props.isMining) return codeOf('battle_target_miss');
    // The player is already in a fight, but the client doesn't show it yet.
    if (this.isAway(player)) return codeOf('city_in_fight');
    if (post.user) return codeOf('city_npc_in_use');
    if (row.type !== 2) return this.fight(player, () => this.plan.fight?.(player, post.standing));
    post.user = player;
    post.npc.props.occupyRid = player.props.rid;
    agent.props.isMining = true;
    this.addOnceTimer(row.mineTime ?? 0, () => {
      if (post.user !== player) return;
      this.cancel(player);
      this.use(post);
      this.plan.collected?.(player, post.standing);
    });
    return 0;
  }

  /** Removes an NPC, which reappears after `respawn` seconds. */
  use({ npc, standing }: Pick<Post, 'npc' | 'standing'>): void {
    this.#posts.delete(npc.eid);
    this.#audience.remove(npc);
    this.addOnceTimer(this.plan.respawn ?? RESPAWN, () => this.#post(standing));
  }

  /** Sets the health of an NPC. `rate` is between 0 and 1. */
  showHealth(npcId: number, rate: number): void {
    for (const { standing, npc } of this.#posts.values())
      if (standing.npcId === npcId) npc.props.hpRate = rate;
  }

  /** Called after a won fight against an NPC. Removes the NPC for some seconds. */
  beaten(standing: Standing): void {
    const post = [...this.#posts.values()].find(each => each.standing === standing);
    if (post) this.use(post);
  }

  cancel(player: Player): void {
    const agent = this.agentOf(player);
    if (agent) agent.props.isMining = false;
    for (const post of this.#posts.values()) {
      if (post.user !== player) continue;
      post.user = undefined;
      post.npc.props.occupyRid = 0;
    }
  }

  doAgent(player: Player, rid: number): number {
    const other = this.figures.find(({ person }) => person.rid === rid);
    if (!other || rid === player.props.rid) return codeOf('battle_target_miss');
    if (this.isAway(player)) return codeOf('city_in_fight');
    if (other.agent.props.fighting) return codeOf('battle_target_in_fighting');
    const asked = this.plan.ask?.(player, other.person);
    if (asked !== undefined) return asked;
    if (!this.plan.meet) return codeOf('city_no_spar');
    return this.fight(player, () => this.plan.meet?.(player, other.person));
  }

  /** Starts a fight, but keeps the player in the city. Returns 0 or an error code. */
  fight(player: Player, begin: () => number | void): number {
    this.setAway(player, true);
    const code = keeping(begin) ?? 0;
    if (code) this.setAway(player, false);
    return code;
  }

  setAway(player: Player, isAway: boolean): void {
    const agent = this.agentOf(player);
    if (!agent) return;
    if (isAway) this.#away.add(player);
    else this.#away.delete(player);
    agent.props.fighting = isAway;
  }

  isAway(player: Player): boolean {
    return this.#away.has(player);
  }
}

// Visits and requests

const towns = new WeakMap<World, Map<string, Town>>();
const visits = new Map<Player, Town>();

export const townOf = (player: Player): Town | undefined => visits.get(player);

/** Returns a player from a city to the main stage, even during a fight that was started in the city. */
export function sendHome(player: Player): void {
  const town = townOf(player);
  goHome(player);
  if (town && townOf(player) === town) goHome(player);
}

/** Moves a player into a place. Creates the place if nobody is there. */
export function visitTown<C extends CityClass>(player: Player, place: string, plan: TownPlan<C>): Town {
  const { world } = player;
  let all = towns.get(world);
  if (!all) towns.set(world, (all = new Map()));
  const present = all;
  let town = present.get(place);
  const former = visits.get(player);
  if (town && town === former) return town;
  if (!town) {
    town = new Town(world, plan, () => present.delete(place), player);
    present.set(place, town);
  }
  visits.set(player, town);
  town.enter(player);
  former?.depart(player);
  keeping(() => vacate(player));
  leave(player);
  return town;
}

/** True while `keeping` runs. A player who then leaves a room isn't removed from the city. */
let isKept = false;
function keeping<R>(begin: () => R): R {
  isKept = true;
  try {
    return begin();
  } finally {
    isKept = false;
  }
}

function depart(player: Player): void {
  const town = visits.get(player);
  visits.delete(player);
  town?.depart(player);
}

whenLeaving(player => {
  if (!isKept) depart(player);
});
whenLeft(depart);
const renew = (player: Player) => visits.get(player)?.renew();
for (const look of LOOKS) follow(look, renew);
whenRenewed(renew);
comesBack(player => {
  const town = visits.get(player);
  if (!town?.isAway(player)) return false;
  town.setAway(player, false);
  keeping(() => vacate(player));
  leave(player);
  return true;
});

/** Returns the city and the player of an entity. Returns undefined if the client has named another player's entity. */
function own({ session, eid }: Entity): { town: Town; player: Player } | undefined {
  const { player } = session;
  const town = player && visits.get(player);
  return town?.agentOf(player!)?.eid === eid ? { town, player: player! } : undefined;
}

answer('CityAgent', {
  move(agent, x, y) {
    const at = own(agent);
    at?.town.move(at.player, x, y);
  },
  synPos(agent, x, y, _z, right) {
    const at = own(agent);
    at?.town.report(at.player, x, y, right);
  },
  doNpc(agent, eid) {
    const at = own(agent);
    if (at) agent.client.onDoNpc(at.town.doNpc(at.player, eid));
  },
  doAgent(agent, rid) {
    const at = own(agent);
    if (at) agent.client.onDoAgent(at.town.doAgent(at.player, rid));
  },
  cancelNpc(agent) {
    const at = own(agent);
    at?.town.cancel(at.player);
  },
  quit(agent) {
    const at = own(agent);
    if (at) goHome(at.player);
  },
});
