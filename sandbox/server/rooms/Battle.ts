import type { ClassName, Props } from '#platform/core/remote/calls';
import { atLevel } from '../attributes';
import type { Goods } from '../bag';
import { seconds } from '../clock';
import { answer, farewell, follow } from '../core/area';
import type { Entity } from '../core/Entity';
import { rowOf } from '../tables';
import { DROPPED, reward, SHOWN_ELSEWHERE } from '../wallet';
import { type Leader, scaled, Team, whenRenewed } from './Team';
import { tellTime } from './tellTime';

type Player = Entity<'Player'>;
type ItemInfo = Goods & { readonly idx: number; readonly extra: string };

export const PLAYING = 2;
export const PASSED = 3;
export const FAILED = 4;

const BOSS = 3;
/** The kind of goods that heroes wear. */
const EQUIPMENT = 3;
/** Seconds until a boss rages. */
const BOSS_RAGE = 45;
export const OWN_SIDE = 1;
export const THEIR_SIDE = 2;
/** The scene scrolls with the heroes, and the camera leads them. */
const FREE_SCROLLING = 3;

/**
 * Where those of a group come from, counted from the middle of the view: some leap onto the road before the heroes,
 * some run in from beyond the edge.
 */
export const PLACES = [
  [270, 1200],
  [310, 1130],
  [450, 1170],
  [560, 1200],
] as const;
/** In view, so that his entry is seen. */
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

/** Gives what a battle brought, as its room then tells it. The client offers to put on what is better. */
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

/** Where a mode fights, against whom, and how long. */
export interface Fight<C extends ClassName> {
  /** The fields of its room. */
  readonly props?: Partial<Props<C>>;
  readonly name: string;
  readonly map: number;
  /** Of the monsters. */
  readonly level?: number;
  /** Who comes, one group after another; in a local mode up to four each. */
  readonly waves?: readonly (readonly number[])[];
  /** He comes last. */
  readonly boss?: number;
  readonly seconds: number;
}

interface Monster {
  readonly isBoss: boolean;
  /** Its row. */
  readonly heroId: number;
}

/** Some modes count the player himself as a robot, so that none of his effects are left out. */
export type RobotAgent = 'PlotRoomAgent' | 'KingHonRobRoomAgent';

/** A fight in a room that the player has for himself. The client fights; the server says who comes, and counts who falls. */
export abstract class Battle<C extends ClassName = 'LRoom'> {
  readonly room: Entity<C>;
  readonly monsters = new Map<number, Monster>();
  private readonly agent: Entity<'LRoomAgent'>;
  private team: Team | undefined;
  private lastSpawn = 0;
  private level: number;
  /** Until the client has loaded the room, nobody can fight in it. */
  isReady = false;
  /** When it began, in seconds. */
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

  /** The room as all have it. */
  protected get common(): Entity<'LRoom'> {
    return this.room as unknown as Entity<'LRoom'>;
  }

  get isPlaying(): boolean {
    return this.common.props.status === PLAYING;
  }

  /** Whoever is taken out of it loses something. */
  get isAtStake(): boolean {
    return this.isPlaying;
  }

  /** Lets the first monsters in, and the heroes; the client loads the figures of `heroIds` before, and `next` after. */
  protected begin(
    monsters: any[],
    heroIds: readonly number[],
    next: readonly number[] = [],
    leader: Leader = this.player,
    strength: Rates = {},
  ): void {
    this.common.client.onEnterMap(monsters, heroIds, this.listOf('int', []), next);
    const { session, props } = this.player;
    this.team = new Team(leader, session, this.room.eid, { prid: props.rid, side: OWN_SIDE }, strength);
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
    this.team?.strengthen();
  }

  renewTeam(): void {
    this.team?.renew();
  }

  /** Whoever rises in the middle of a fight is stronger at once. */
  protected checkLevel(): void {
    const { level } = this.player.props;
    if (level === this.level) return;
    this.level = level;
    this.agent.props.level = level;
    this.sendHeroes();
  }

  // Monsters

  /** `rates` are against what a hero of that level has without any equipment. */
  protected spawn(monsterId: number, level: number, rates: Rates, pos: string, isBoss = false): object {
    const monsterEid = this.player.world.nextEid();
    this.monsters.set(monsterEid, { isBoss, heroId: monsterId });
    return {
      monsterEid,
      id: ++this.lastSpawn,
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

  /** What the monster leaves to the player, given already. */
  protected onKill(_monster: Monster): readonly Goods[] {
    return [];
  }

  protected abstract onKilled(monster: Monster): void;

  // The course

  nextWave(): void {}

  callBoss(): void {}

  pause(isPause: boolean): void {
    this.common.props.isPause = isPause;
  }

  protected onSecond(): void {}

  /** Counts the seconds of the fight, without its pauses. Whoever needs too long has lost. */
  protected countTime(): void {
    const { props } = this.common;
    if (props.isPause || !this.isPlaying) return;
    const left = props.timeout - ++props.startSeconds;
    tellTime(this.roomName, this.player, left);
    if (left <= 0) this.fail();
  }

  /** All heroes of an agent have fallen. */
  fall(_agentEid: number): void {
    this.fail();
  }

  /** There is nobody left to fight, or no time. */
  abstract fail(): void;

  /** The player wants to leave in the middle of the fight. */
  giveUp(): void {
    goHome(this.player);
  }

  /** The player goes: to another room, or for good. */
  abandon(): void {}

  end(): void {
    this.abandon();
    const { session } = this.player;
    this.team?.end();
    session.remove(this.agent);
    session.remove(this.room);
  }
}

// Where a player is

const battles = new Map<Player, Battle<any>>();
follow('ability', player => battles.get(player)?.sendHeroes());
whenRenewed(player => battles.get(player)?.renewTeam());
farewell(player => {
  battles.get(player)?.abandon();
  battles.delete(player);
});

export const battleOf = (player: Player): Battle<any> | undefined => battles.get(player);

const otherPlaces: ((player: Player) => void)[] = [];
/** For places that players share: this one goes to a battle of his own. */
export function whenLeaving(visit: (player: Player) => void): void {
  otherPlaces.push(visit);
}

/** The next room stands before the last one goes, so that the screen is never empty. */
export function enter(player: Player, make: () => Battle<any>): void {
  const former = battles.get(player);
  battles.set(player, make());
  former?.end();
  vacate(player);
}

export function vacate(player: Player): void {
  for (const visit of otherPlaces) visit(player);
}

/** For a place without a battle. */
export function leave(player: Player): void {
  battles.get(player)?.end();
  battles.delete(player);
}

let home: (player: Player) => void = () => {};
/** Where everybody finds himself after a battle. */
export function homeIs(open: (player: Player) => void): void {
  home = open;
}
const returns: ((player: Player) => boolean)[] = [];
/** For places from which players go into fights: gives whether this one has come back there. */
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
