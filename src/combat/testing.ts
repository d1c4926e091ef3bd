import { Data } from '#data/Data';
import { stub } from '#data/testing';
import type { RandomSource } from '#platform/core/Functor';
import { runFrame } from '#platform/core/frame';
import { GameService } from '#platform/core/remote/GameService';
import type { ActionDescription, FrameDescription } from '#platform/engine/animation/FrameArt';
import { Point } from '#platform/engine/geometry';
import { LRoomAgent } from '#scene/agents/LRoomAgent';
import type { MonsterSpawn } from '#scene/LRoom';
import { MainRoom } from '#scene/MainRoom';
import type { Scene } from '#scene/Scene';
import '#scene/SceneManager';
import { STEP_TIME } from '#scene/steps';
import { makeEntity, registerEntities } from '#scene/testing';
import type { BuffInfo } from './BuffInfo';
import { Bullet } from './Bullet';
import { BareGuise } from './guises/BareGuise';
import { Avatar } from './units/Avatar';
import { Goddess } from './units/Goddess';
import { Hero } from './units/Hero';
import { Monster } from './units/Monster';
import type { Role } from './units/Role';
import { Soldier } from './units/Soldier';

const UNITS = { Avatar, Bullet, Goddess, Hero, Monster, Soldier };

/** Registers the unit classes by name, as the start of the game does. */
export function registerUnits(): void {
  registerEntities(UNITS);
}

/** Creates a unit with these properties, as if the server had sent it. */
export const makeUnit = makeEntity as <K extends keyof typeof UNITS>(
  name: K,
  values: Record<string, unknown>,
  record?: object,
) => InstanceType<(typeof UNITS)[K]>;

const act = (length: number, events: Record<number, string> = {}): ActionDescription => ({
  frames: Array.from({ length }, (_, at) => ({
    cut: [0, 0, 1, 1],
    at: [0, 0],
    ...(events[at] && { events: [[events[at]]] }),
  })),
});

/** Length and frame events of each action. All figures and effects have the same actions. */
export const ACTIONS: FrameDescription = {
  mc: {
    C_idle: act(30),
    C_run: act(16),
    C_charge: act(8),
    C_entry: act(12),
    C_exeunt: act(12),
    C_attack1: act(14, { 6: 'bullet' }),
    C_skill1: act(24, { 4: 'hit_stiff_begin', 10: 'bullet', 18: 'hit_stiff_end' }),
    D_behit1: act(9),
    D_land: act(16),
    D_stand_air: act(4),
    D_air_up_behit: act(8),
    D_air_down_behit: act(8),
    D_air_idle: act(8),
    D_air_land: act(13),
    D_land_stand: act(16),
    front: act(8, { 2: 'hit' }),
  },
};

/** Replaces a room in tests of single units. Has no map, no waves of monsters and no search for targets. */
export class Field {
  readonly $eid = 1;
  readonly $className = 'LRoom';
  readonly sceneType = 3;
  readonly isLocalRoom = true;
  readonly isReady = true;
  readonly isSceneOpen = true;
  readonly roadTop = 0;
  readonly roadFloor = 900;
  readonly camera = { x: 0, width: 750 };
  readonly units: Role[] = [];
  readonly deadHeros = new Set<number>();
  /**
   * Random numbers that the room returns next. When the list is empty, the room returns 0.999, so that only
   * events with a probability of 1 happen.
   */
  draws: number[] = [];
  readonly seedr: RandomSource = { random: () => this.draws.shift() ?? 0.999 };

  constructor() {
    BareGuise.describe = () => ACTIONS;
  }

  /** Adds a unit, and waits until it has entered. */
  add<U extends Role>(unit: U): U {
    Object.assign(unit, { scene: this, sceneEid: this.$eid });
    unit.reset(true);
    unit.onJoinScene(this.$eid, true);
    this.units.push(unit);
    this.step();
    for (let i = 0; i < 30 && !unit.isEntend; i++) this.step();
    return unit;
  }

  step(steps = 1): void {
    for (let i = 0; i < steps; i++) {
      runFrame();
      for (const unit of [...this.units]) unit.onEnterFrame(STEP_TIME);
    }
  }

  removeSprite(unit: Role): void {
    this.units.splice(this.units.indexOf(unit), 1);
  }

  getSpriteByEid(eid: number): object | undefined {
    return GameService.getEntity(eid);
  }

  getTirggerBuffTargets(owner: Role, _trigger: BuffInfo, event: BuffInfo, type: number): unknown[] {
    if (type === 1) return [owner];
    return type === 2 ? [GameService.getEntity(event.extraData.castereid)] : [];
  }

  getBuffTargets(owner: Role): Role[] {
    return [owner];
  }

  getBornPoint(): object {
    return {};
  }

  monsterDead(): boolean {
    return false;
  }
}

const nothing = `addGuise getAgentByRid getBoundarys checkPowerLimit clearTargetWait interruptSkillBullet
  onBeginUseSkill onEndUseSkill onRemoveMonster onRemoveHero heroDead getOtherBuffList hasEnemyInRange
  findNearestTarget isOnLeft checkAutoUseSkill getPlayerSoldier getPlayerAvatar isAllHeroDead`;
for (const name of nothing.split(/\s+/)) Object.defineProperty(Field.prototype, name, { value() {} });

/** Replaces the map, and displays nothing. */
class BareMap {
  visible = false;
  /** Used by hits that shake the map. */
  readonly position = new Point();

  constructor(private readonly room: Scene) {}

  enterMap(): void {
    this.room.onEnteredMap();
  }

  exitMap(): void {
    this.room.onLeftMap();
  }
}
const silent = `addEffect addGuise destroy onBuffAdd onBuffEffect onBuffRemove onEnterFrame playEffect
  playSkillNameEffect readyMapRes removeFromParent setSceneColorMask showDropItems updateSceneState`;
for (const name of silent.split(/\s+/)) Object.defineProperty(BareMap.prototype, name, { value() {} });

class BareRoom extends MainRoom {
  override get mapClass(): any {
    return BareMap;
  }

  override preloadSceneResource(completion?: () => void): void {
    completion?.();
  }

  override playBGM(): void {}
}

/** Role ID of the player. */
const OWNER = 1;

interface Fighter {
  kind?: 'Avatar' | 'Soldier';
  heroId: number;
  props: readonly { name: string; value: number }[];
  /** Level of all skills. */
  level?: number;
}

/**
 * Battle in the main stage that isn't displayed. The test replaces the server: it sends monsters, and `told`
 * contains the requests of the client.
 */
export class Battle {
  readonly room: MainRoom;
  readonly told: unknown[][] = [];
  #lastSpawn = 0;

  /** `describe` returns the frames of the animations. See `BareGuise.describe`. */
  constructor(
    seed: number,
    heroes: readonly Fighter[],
    room: Record<string, unknown> = {},
    describe: typeof BareGuise.describe = () => ACTIONS,
  ) {
    BareGuise.describe = describe;
    registerUnits();
    registerEntities({ MainRoom: BareRoom, LRoomAgent });
    const isHold = (unit: { prid: number }) => unit.prid === OWNER;
    const stageHelp = { onMainRoundId() {}, getCurrentStage: () => 0 };
    stub('Player', { in: { rid: OWNER, level: 1, isHold, stageHelp, addHero() {}, delHero() {} } });
    this.room = makeEntity('MainRoom', { seed, status: 2, wave: 1, wavePosType: 3, bossPower: 1e6, ...room });
    const agent = makeEntity('LRoomAgent', { rid: OWNER, side: 1, level: 1, teamSlotId: 1 }) as LRoomAgent;
    agent.hall.callRpcMethod = ({ name }, _direct, values) => this.told.push([name, ...values]);
    agent.openScene(this.room.$eid);
    this.room.onEnterMap([], [], [], []);
    heroes.forEach(({ kind = 'Avatar', heroId, props, level = 1 }, index) => {
      const unit = makeUnit(kind, { heroId, prid: OWNER, side: 1, teamSlotId: index + 1 });
      const skills = Data.getItem('HeroData', heroId)?.skillList ?? [];
      unit.onSynHeroInfo(
        props,
        skills.map((_, at) => ({ id: at + 1, level })),
        '[]',
        '[]',
      );
      unit.enterScene(this.room.$eid);
    });
  }

  send(monsters: readonly Omit<MonsterSpawn, 'id' | 'monsterEid'>[]): void {
    this.room.refreshMonster(
      monsters.map(monster => ({ monsterEid: 1e6 + ++this.#lastSpawn, id: this.#lastSpawn, ...monster })),
    );
  }

  step(steps = 1): void {
    for (let i = 0; i < steps; i++) {
      this.room.onEnterFrame(STEP_TIME);
      runFrame();
    }
  }

  end(): void {
    GameService.removeEntities();
  }
}
