import type { ClassName, Props } from '#platform/core/remote/calls';
import { atLevel } from '../attributes';
import type { Goods } from '../bag';
import { seconds } from '../clock';
import { answer, follow, whenLeft } from '../core/area';
import type { Entity } from '../core/Entity';
import { rowOf } from '../tables';
import { DROPPED, reward, SHOWN_ELSEWHERE } from '../wallet';
import { figuresOf, type Leader, scaled, Team, whenRenewed } from './Team';
import { tellTime } from './tellTime';

type Player = Entity<'Player'>;
type ItemInfo = Goods & { readonly idx: number; readonly extra: string };

export const PLAYING = 2;
export const PASSED = 3;
export const FAILED = 4;

const BOSS = 3;
/** Item type of equipment. */
const EQUIPMENT = 3;
/** Seconds until a boss becomes enraged, which makes it stronger. */
const BOSS_RAGE = 45;
export const OWN_SIDE = 1;
export const THEIR_SIDE = 2;
/** Value of `wavePosType` for rooms in which the view scrolls with the heroes. */
const FREE_SCROLLING = 3;

/**
 * Spawn positions of up to four monsters, as x and y in pixels relative to the view. Some monsters jump in front of the
 * heroes, others enter from the edge.
 */
export const PLACES = [
  [270, 1200],
  [310, 1130],
  [450, 1170],
  [560, 1200],
] as const;
/** Spawn position of a boss, as x and y in pixels. It is inside the view, so that players see the boss appear. */
export const BOSS_PLACE = '270,1190';

const BORN_POINTS = JSON.stringify([
  [
    { direction: 0, x: 210, y: 1195 },
    { direction: 0, x: 110, y: 1145 },
  ],
  [
    { direction: 1, x: 640, y: 1195 },
    { direction: 1, x: 720, y: 1145 },
  ],
]);

export const below = (limit: number): number => Math.floor(Math.random() * limit);
export const itemInfos = (goods: readonly Goods[]): ItemInfo[] =>
  goods.map(each => ({ idx: 0, extra: '', ...each }));

type Rates = Readonly<Record<string, number>>;

/**
 * Gives the player the rewards of a battle, and returns them for the result window. Equipment is given separately, so
 * that the client can suggest better pieces.
 */
export function spoils(player: Player, goods: readonly Goods[]): ItemInfo[] {
  const isWorn = ({ id }: Goods) => rowOf('ItemData', id)?.type === EQUIPMENT;
  reward(player, goods.filter(isWorn), DROPPED);
  reward(
    player,
    goods.filter(each => !isWorn(each)),
    SHOWN_ELSEWHERE,
  );
  return itemInfos(goods);
}

/** Settings of a fight. */
export interface Fight<C extends ClassName> {
  /** Additional properties of the room. */
  readonly props?: Partial<Props<C>>;
  readonly name: string;
  readonly map: number;
  /** Level of the monsters in the fight. */
  readonly level?: number;
  /** Hero IDs of the monsters, by wave. Rooms of a single player allow up to 4 monsters in a wave. */
  readonly waves?: readonly (readonly number[])[];
  /** Hero ID of the boss, which follows the last wave. */
  readonly boss?: number;
  readonly seconds: number;
}

interface Monster {
  readonly isBoss: boolean;
  /** ID of the monster in "HeroData". */
  readonly heroId: number;
}

interface Start {
  /** Hero IDs whose pictures the client loads during the fight, for the next one. */
  readonly next?: readonly number[];
  /** Copy of the player with other companions. */
  readonly leader?: Leader;
  /** Allies and opponents of the player. */
  readonly others?: readonly Leader[];
  /** Factors for the attributes of the player's team. */
  readonly strength?: Rates;
}

/** In some modes, the client only shows all effects if the player's agent has one of these robot classes. */
export type RobotAgent = 'PlotRoomAgent' | 'KingHonRobRoomAgent';

/**
 * Fight of a single player. The client calculates the fight; the server spawns the monsters and counts their deaths.
 */
export abstract class Battle<C extends ClassName = 'LRoom'> {
  readonly room: Entity<C>;
  readonly monsters = new Map<number, Monster>();
  private readonly agent: Entity<'LRoomAgent'>;
  #team: Team | undefined;
  #lastSpawn = 0;
  private level: number;
  /** Whether the client has loaded the room. */
  isReady = false;
  /** Time in seconds at which the fight started. */
  readonly since: number;

  constructor(
    readonly player: Player,
    readonly roomName: C,
    props: Partial<Props<C>>,
    agent: 'LRoomAgent' | RobotAgent = 'LRoomAgent',
  ) {
    const { session } = player;
    const { name, sex, job, level, icon, rid } = player.props;
    this.level = level;
    this.since = seconds(player);
    this.room = session.create(roomName, {
      seed: 1 + below(200_000),
      status: PLAYING,
      wave: 1,
      wavePosType: FREE_SCROLLING,
      bornPoint: BORN_POINTS,
      ...props,
    } as object);
    this.agent = session.create(agent as 'LRoomAgent', {
      ...{ rid, name, sex, job, icon, level },
      side: OWN_SIDE,
      teamSlotId: 1,
    });
    this.agent.client.openScene(this.room.eid);
  }

  /** Returns the room, typed as its base class. */
  protected get common(): Entity<'LRoom'> {
    return this.room as unknown as Entity<'LRoom'>;
  }

  get isPlaying(): boolean {
    return this.common.props.status === PLAYING;
  }

  /** Whether the player would lose progress by leaving now. */
  get isAtStake(): boolean {
    return this.isPlaying;
  }

  /** Spawns the first monsters and the heroes. The client loads the pictures of `heroIds` before the fight. */
  protected begin(
    monsters: any[],
    heroIds: readonly number[],
    { next = [], leader = this.player, others = [], strength = {} }: Start = {},
  ): void {
    this.common.client.onEnterMap(monsters, heroIds, figuresOf([leader, ...others]), next);
    const { session, props } = this.player;
    this.#team = new Team(leader, session, this.room.eid, { prid: props.rid, side: OWN_SIDE }, strength);
    this.room.addLoopTimer(1, () => {
      this.checkLevel();
      this.onSecond();
    });
  }

  protected listOf(type: string, rows: readonly unknown[]): any[] {
    const list = this.player.world.schema.newArray(type);
    list.push(...rows);
    return list;
  }

  sendHeroes(): void {
    this.#team?.strengthen();
  }

  renewTeam(): void {
    this.#team?.renew();
  }

  /** Sends the heroes' new attributes if the player's level has changed. */
  protected checkLevel(): void {
    const { level } = this.player.props;
    if (level === this.level) return;
    this.level = level;
    this.agent.props.level = level;
    this.sendHeroes();
  }

  // Monsters

  /**
   * Adds a monster. `rates` are factors for the monster's attributes. Without them, the monster is as strong as a hero
   * without equipment.
   */
  protected spawn(monsterId: number, level: number, rates: Rates, pos: string, isBoss = false): object {
    const monsterEid = this.player.world.nextEid();
    this.monsters.set(monsterEid, { isBoss, heroId: monsterId });
    return {
      monsterEid,
      id: ++this.#lastSpawn,
      monsterId,
      monsterType: isBoss ? BOSS : 0,
      lv: level,
      pos,
      isRelative: true,
      rageCd: isBoss ? BOSS_RAGE : 0,
      props: scaled(atLevel(level), rates),
    };
  }

  kill(eid: number, x: number, y: number): void {
    const monster = this.monsters.get(eid);
    if (!monster || !this.isPlaying) return;
    this.monsters.delete(eid);
    const goods = this.onKill(monster);
    this.common.client.onKillMonster(this.player.props.rid, eid, x, y, itemInfos(goods));
    this.onKilled(monster);
  }

  /** Gives the player the rewards for a killed monster, and returns them. */
  protected onKill(_monster: Monster): readonly Goods[] {
    return [];
  }

  protected abstract onKilled(monster: Monster): void;

  // Progress of the fight

  nextWave(): void {}

  callBoss(): void {}

  pause(isPause: boolean): void {
    this.common.props.isPause = isPause;
  }

  protected onSecond(): void {}

  /** Counts the seconds of the fight, except pauses. The player loses when the time limit is reached. */
  protected countTime(): void {
    const { props } = this.common;
    if (props.isPause || !this.isPlaying) return;
    const left = props.timeout - ++props.startSeconds;
    tellTime(this.roomName, this.player, left);
    if (left <= 0) this.fail();
  }

  /** Called when all heroes of an agent have died. By default, this is a defeat. */
  fall(_agentEid: number): void {
    this.fail();
  }

  /** Called when all heroes have died or the time is over. */
  abstract fail(): void;

  /** Called when the player gives up. By default, the player returns to the main stage without a result. */
  giveUp(): void {
    goHome(this.player);
  }

  /** Called when the player enters another room or disconnects, even if the fight is already over. */
  abandon(): void {}

  end(): void {
    this.abandon();
    const { session } = this.player;
    this.#team?.end();
    session.remove(this.agent);
    session.remove(this.room);
  }
}

// Current battle of each player

const battles = new Map<Player, Battle<any>>();
follow('ability', player => battles.get(player)?.sendHeroes());
whenRenewed(player => battles.get(player)?.renewTeam());
whenLeft(player => {
  battles.get(player)?.abandon();
  battles.delete(player);
});

export const battleOf = (player: Player): Battle<any> | undefined => battles.get(player);

const otherPlaces: ((player: Player) => void)[] = [];
/**
 * Registers a function that removes a player from another place, such as a city. The function is called when the player
 * enters a battle.
 */
export function whenLeaving(visit: (player: Player) => void): void {
  otherPlaces.push(visit);
}

/**
 * Moves the player into a new battle. The new room is created before the old one is removed, so that the screen is
 * never empty.
 */
export function enter(player: Player, make: () => Battle<any>): void {
  const former = battles.get(player);
  battles.set(player, make());
  former?.end();
  vacate(player);
}

export function vacate(player: Player): void {
  for (const visit of otherPlaces) visit(player);
}

/** Ends the player's battle, because the player enters a place without one, such as a city. */
export function leave(player: Player): void {
  battles.get(player)?.end();
  battles.delete(player);
}

let home: (player: Player) => void = () => {};
/** Sets the function that returns players to the main stage after a battle. */
export function homeIs(open: (player: Player) => void): void {
  home = open;
}
const returns: ((player: Player) => boolean)[] = [];
/**
 * Registers a function that is called when a fight is over. `to` returns true if it has taken the player to another
 * place than the main stage.
 */
export function comesBack(to: (player: Player) => boolean): void {
  returns.push(to);
}
export function goHome(player: Player): void {
  if (!returns.some(to => to(player))) home(player);
}

const fought = ({ session }: Entity): Battle<any> | undefined =>
  session.player && battles.get(session.player);

const common = {
  ready(agent: Entity) {
    const battle = fought(agent);
    if (battle) battle.isReady = true;
  },
  killMonster: (agent: Entity, eid: number, x: number, y: number) => fought(agent)?.kill(eid, x, y),
  reqWave: (agent: Entity) => fought(agent)?.nextWave(),
  heroDie: (agent: Entity) => fought(agent)?.fall(agent.eid),
  pause: (agent: Entity, isPause: boolean) => fought(agent)?.pause(isPause),
  quit: ({ session }: Entity) => session.player && goHome(session.player),
  giveUp: (agent: Entity) => fought(agent)?.giveUp(),
};
answer('LRoomAgent', { ...common, reqBoss: agent => fought(agent)?.callBoss() });
answer('PlotRoomAgent', common);
answer('KingHonRobRoomAgent', { ...common, updatePos() {} });
answer('LSRoomAgent', { heroDie: common.heroDie });
