import type { BuffExtra, MonsterExtra } from '#data/creationRecords';
import { Data } from '#data/Data';
import type { EffectResData } from '#data/tables';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { addParts } from '#platform/core/addParts';
import { classes, isA, type Of } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { callAhead } from '#platform/core/frame';
import { guarded } from '#platform/core/log';
import type { Props } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import type { LoadingView } from '#platform/resources/Loader';
import { GameStatic } from '#ui/GameStatic';
import type { Agent } from './agents/Agent';
import type { RoomAgent } from './agents/RoomAgent';
import { BattleScene } from './BattleScene';
import { Leave } from './constants';
import { EntityTypeD } from './EntityTypeD';
import type { Effect } from './map/BaseMapView';
import { RoomMapView } from './map/RoomMapView';
import { ownRid } from './ownRid';
import type { PlayerRes } from './PreloadUtils';
import { PerformanceLevel, performanceLevel } from './performance';
import { type Targets, targets } from './roomTargets';
import { createUnits, type UnitKind, type Units, unitMethods } from './roomUnits';
import { type Waves, waves } from './roomWaves';
import type { Bounds, Master } from './Scene';

type Role = Of<'Role'>;
type Hero = Of<'Hero'>;

interface BornPoint {
  /** Direction in which the hero looks: 1 left, 0 right. */
  direction: number;
  x: number;
  y: number;
}

const point = (x: number, y: number): BornPoint => ({ direction: 0, x, y });
/** Default start positions for the left and the right side. */
const BORN_POINTS = [
  [point(50, 1240), point(0, 1150), point(0, 1330)],
  [point(700, 1240), point(750, 1150), point(750, 1330)],
];

/** Seconds after the end of a battle until the player automatically leaves the room. */
const OVERTIME = 10;
/** Seconds in which the colour mask of a skill fades in or out. */
const MASK_TIME = 0.3;

export interface Room extends Props<'Room'>, Units, Targets, Waves {}

/**
 * Room in which a battle takes place. Most methods are in separate files, and are added at the end of this
 * file: lists of units in roomUnits.ts, the search for targets in roomTargets.ts, waves of monsters and the
 * camera in roomWaves.ts.
 */
export class Room extends BattleScene {
  /** Parts of the map to which the fight is limited. The key is the number of the wave. */
  readonly lockScreens = new Map<string, Bounds>();
  /** Whether the camera moves `cameraMove` pixels further before the next wave. */
  playCameraMove = false;
  /** Whether the client has requested a wave whose monsters aren't defeated yet. */
  isReqWave = false;
  inMoveCamera = false;
  /** Whether the next wave takes place further to the right. */
  nextDirection = true;

  /** IDs of the heroes whose pictures are loaded before the fight. */
  preloadHeroIds: readonly number[] = [];
  /** Players whose pictures are loaded before the fight. */
  preloadPlayers: readonly PlayerRes[] = [];

  /** Entity IDs of the monsters whose death was already counted. */
  readonly deadMonsters = new Set<number>();
  readonly deadHeros = new Set<number>();

  // Queues for monsters, buffs and effects. Only one entry is processed in each step, because creating a
  // whole wave of monsters would take too long.
  #waitMonsters: MonsterExtra[] = [];
  #isMonsterDue = false;
  #waitBuffs: { target: Role; extra: BuffExtra }[] = [];
  readonly #waitEffects = new Map<number, { target: Role; effect: Effect }>();

  #overTimeId = 0;

  constructor() {
    super();
    Object.assign(this, createUnits());
  }

  override getAgentByRid(rid: number): RoomAgent | undefined {
    return super.getAgentByRid(rid) as RoomAgent | undefined;
  }

  override onAddAgent(agent: Agent | undefined): void {
    super.onAddAgent(agent);
    if (agent?.rid !== ownRid()) return;
    for (const unit of this.objList) if (isA(unit, 'Role')) unit.guise?.updateSide();
  }

  override get mapClass(): new (
    scene: any,
  ) => RoomMapView {
    return RoomMapView;
  }

  declare mapView: RoomMapView | undefined;
  /** Value of `side` for the team on the left. Only defined in rooms where teams fight each other. */
  declare readonly camp1side?: number;

  /** Kind of health bars in the battle interface. 0 means that there are none. */
  get hpType(): number {
    return this.sceneCfg?.hpType ?? 0;
  }

  /** Unused in this project, but kept for extensions. */
  get isClose(): boolean {
    return this.status === 0;
  }

  /** Unused in this project, but kept for extensions. */
  get isWait(): boolean {
    return this.status === 1;
  }

  get isPlaying(): boolean {
    return this.status === 2;
  }

  get isPass(): boolean {
    return this.status === 3;
  }

  get isFail(): boolean {
    return this.status === 4;
  }

  get isOver(): boolean {
    return this.isPass || this.isFail;
  }

  // Life cycle

  override onCreate(): void {
    this.readLockScreens();
    this.sceneId = this.roundMap;
    super.onCreate();
    this.lockLeft = 0;
    this.lockRight = this.mapWidth;
  }

  override preloadSceneResource(completion?: () => void, view?: LoadingView): void {
    this.preloadUtils?.preloadSceneResource(this, this.preloadHeroIds, this.preloadPlayers, completion, view);
  }

  override onReadyEnterMap(): void {
    if (!this.isSceneOpen || this.isReady) return;
    super.onReadyEnterMap();
    this.getAgentByRid(ownRid())?.ready();
    for (const unit of [...this.objList]) if (isA(unit, 'Role')) guarded(unit.initSkillInfo, unit);
  }

  override onLeftMap(): void {
    this.#forgetFight();
    super.onLeftMap();
  }

  #forgetFight(): void {
    this.isReqWave = this.inMoveCamera = false;
    this.deadMonsters.clear();
    this.deadHeros.clear();
    this.clearWait();
  }

  override onDestroy(): void {
    // The units have to leave before their lists are cleared.
    if (this.isSceneOpen) this.leaveMap(Leave.NOW);
    // The next room may already exist. If it has a boss, the boss must stay in the interface.
    const boss = GameStatic.bossInfo?.target;
    if (!boss?.scene || boss.scene === this) GameStatic.setBossInfo(false);
    this.#forgetFight();
    this.playCameraMove = false;
    this.forgetUnits();
    this.preloadHeroIds = this.preloadPlayers = [];
    super.onDestroy();
  }

  // Changed properties

  on_power(): void {
    App.dispatch(Events.roomPowerChanged);
  }

  on_wave(): void {
    App.dispatch(Events.waveChanged, { wave: this.wave });
  }

  on_totalMonsterNum(oldVal: number): void {
    App.dispatch(Events.monstersCounted, { oldVal });
  }

  on_killedMonsterNum(oldVal: number): void {
    App.dispatch(Events.monstersKilled, { oldVal });
  }

  // Units and their players

  getSideAgents(side: number): RoomAgent[] {
    return (this.agentList as RoomAgent[])
      .filter(agent => agent.side === side)
      .sort((a, b) => a.teamSlotId - b.teamSlotId);
  }

  onUnitAdded(kind: UnitKind): void {
    if (kind !== 'Hero') return;
    this.setSceneMaster(true);
    if (this.hpType) App.dispatch(Events.unitAdded);
  }

  onUnitRemoved(kind: UnitKind, unit: Of<UnitKind>): void {
    if (kind === 'Hero' && unit === this.master) {
      this.clearSceneMaster();
      this.setSceneMaster(true);
    }
    if ((kind === 'Monster' || kind === 'Bullet') && unit.isClient) GameService.removeEntity(unit.$eid);
  }

  /**
   * Returns the player's first living hero: avatar, soldier or goddess. If all heroes are dead, returns the
   * unit that the camera already follows.
   */
  override getSceneMaster(): Master | undefined {
    const { avatareid = 0, soldiereid = 0, goddesseid = 0 } = this.getAgentByRid(ownRid()) ?? {};
    for (const eid of [avatareid, soldiereid, goddesseid]) {
      const hero = this.heros.get(eid);
      if (hero && !hero.isDead) return hero;
    }
    for (const kind of ['Avatar', 'Soldier', 'Goddess'] as const) {
      const hero = this.heroList.findLast((each: Hero) => !each.isDead && each.hold && isA(each, kind));
      if (hero) return hero;
    }
    return this.master;
  }

  /** Returns a player's first living hero: avatar, soldier or goddess. */
  getPlayerUnDeadHero(rid: number): Hero | undefined {
    const { avatareid = 0, soldiereid = 0, goddesseid = 0 } = this.getAgentByRid(rid) ?? {};
    const heros = [this.avatars.get(avatareid), this.soldiers.get(soldiereid), this.goddesss.get(goddesseid)];
    return heros.find(hero => hero && !hero.isDead);
  }

  /** Units that start on the left: the player's own, those of all players, or those of the first camp. */
  get leftSide(): 'own' | 'players' | 'camp' {
    return 'own';
  }

  isOnLeft({ side, hold }: Role): boolean {
    const { leftSide } = this;
    if (leftSide === 'camp') return side === this.camp1side;
    return leftSide === 'players' || hold;
  }

  /** Returns the start position for a place in the team. The first place is 1. */
  getBornPoint(isLeftSide: boolean, slot: number): Partial<BornPoint> {
    const side = isLeftSide ? 0 : 1;
    const lists = Functor.parse(this.bornPoint);
    const points: BornPoint[] = Array.isArray(lists?.[side]) ? lists[side] : BORN_POINTS[side];
    return points[slot - 1] ?? {};
  }

  // Death

  /** Counts a monster as dead. Returns false if its death was already counted. */
  monsterDead(monster: Of<'Monster'> | undefined): boolean {
    if (!monster?.isDead || this.deadMonsters.has(monster.$eid)) return false;
    this.deadMonsters.add(monster.$eid);
    this.onMonsterDead(monster);
    return true;
  }

  protected onMonsterDead(_monster: Of<'Monster'>): void {}

  heroDead(hero: Hero | undefined): boolean {
    if (!hero?.isDead || this.deadHeros.has(hero.$eid)) return false;
    this.deadHeros.add(hero.$eid);
    if (hero === this.master) this.setSceneMaster(false);
    const agent = this.getAgentByRid(hero.prid);
    if (agent && this.isAllHeroDead(hero.prid)) this.onAgentAllHeroDead(agent);
    return true;
  }

  protected onAgentAllHeroDead(agent: RoomAgent): void {
    agent.allHeroDie(agent.rid);
  }

  isAllHeroDead(rid: number): boolean {
    const agent = this.getAgentByRid(rid);
    return (
      !!agent && this.heroList.every((hero: Hero) => !agent.isHold(hero) || this.deadHeros.has(hero.$eid))
    );
  }

  /** Unused in this project, but kept for extensions. */
  getTotalMonsterCount(): number {
    return this.monsterList.filter((monster: Role) => !monster.isDead).length;
  }

  // Queues from which one entry is processed in each step

  override onEnterFrame(dt: number): void {
    this.#createDueMonster();
    super.onEnterFrame(dt);
    this.dealWait();
  }

  addWaitMonster(record: MonsterExtra): void {
    this.#waitMonsters.push(record);
  }

  clearWaitMonster(): void {
    this.#waitMonsters = [];
  }

  addWaitBuff(target: Role, extra: BuffExtra): void {
    this.#waitBuffs.push({ target, extra });
  }

  /**
   * Queues an effect for a unit that was hit. Does nothing if the queue already contains an effect for this
   * unit.
   */
  addWaitHitEffect(target: Role, effect: EffectResData): void {
    if (this.#waitEffects.has(target.$eid)) return;
    this.#waitEffects.set(target.$eid, { target, effect: Data.cloneEffectCfg(effect) });
  }

  clearTargetWait(eid: number): void {
    if (this.#waitBuffs.length) this.#waitBuffs = this.#waitBuffs.filter(({ target }) => target.$eid !== eid);
    this.#waitEffects.delete(eid);
  }

  clearWait(): void {
    this.#waitMonsters = [];
    this.#waitBuffs = [];
    this.#waitEffects.clear();
  }

  dealWait(): void {
    if (this.#waitMonsters.length) {
      this.#isMonsterDue = true;
      if (this.isLockStep) this.#createDueMonster();
      else callAhead(this.#createDueMonster, this);
      return;
    }
    const buff = this.#waitBuffs.shift();
    if (buff) {
      const { target, extra } = buff;
      if (!target.isDead) guarded(() => target.buff?.addBuff(extra.buffId, extra), undefined);
      return;
    }
    for (const [eid, { target, effect }] of this.#waitEffects) {
      this.#waitEffects.delete(eid);
      if (effect.target === 1) {
        this.mapView?.addEffect(effect);
        this.mapView?.playEffect(effect, target.direction, target.x, target.y);
      } else if (!effect.target && !target.isDead && target.guise) {
        target.guise.addSkillEffect(effect);
        target.guise.playSkillEffect(effect);
      }
      return;
    }
  }

  /**
   * Creates the next monster of the queue. Creating a monster takes long, so this happens between two steps.
   */
  #createDueMonster(): void {
    const monster = this.#isMonsterDue && this.#waitMonsters.shift();
    this.#isMonsterDue = false;
    if (monster) guarded(EntityTypeD.createMonster, EntityTypeD, monster);
  }

  // Skills

  onBeginUseSkill(eid: number, skillId: number, level: number): void {
    const look = Data.getSkillLvItem(skillId, level).skillResCfg;
    if (!look) return;
    const isHigh = performanceLevel() === PerformanceLevel.HIGH;
    if (look.nameEffectId && isHigh && this.getSpriteByEid(eid)?.hold) {
      this.mapView?.playSkillNameEffect(look.nameEffectId, look.nameAction);
    }
    if (look.sceneMaskAlpha) {
      this.mapView?.setSceneColorMask(look.sceneMaskColor || 0, look.sceneMaskAlpha, MASK_TIME);
    }
  }

  onEndUseSkill(_eid: number, skillId: number, level: number): void {
    const look = Data.getSkillLvItem(skillId, level).skillResCfg;
    if (look?.sceneMaskAlpha) this.mapView?.setSceneColorMask(look.sceneMaskColor || 0, 0, MASK_TIME);
  }

  /**
   * Removes the bullets that a unit has launched. With a skill ID, only removes the bullets of this skill.
   */
  interruptSkillBullet(castereid: number, skillId = 0): void {
    for (const bullet of [...this.bulletList]) {
      if (bullet.castereid === castereid && (!skillId || bullet.skillId === skillId)) bullet.leaveScene();
    }
  }

  noticeMaxComboCount(rid: number, count: number): void {
    this.getAgentByRid(rid)?.noticeMaxComboCount(count);
  }

  // End of the battle

  /** Called after the slow motion at the end of a battle, if another round or the rest of a plot follows. */
  onBattleOver(): void {}

  preloadNextRoundResource(_completion?: () => void, _view?: LoadingView): void {}

  onNextLoadComplete(): void {}

  addOverTimeQuit(): void {
    this.removeOverTimeQuit();
    this.#overTimeId = this.addOnceTimer(OVERTIME, () => {
      this.#overTimeId = 0;
      if (this.isOver) this.getAgentByRid(ownRid())?.quit();
    });
  }

  removeOverTimeQuit(): void {
    this.delTimer(this.#overTimeId);
    this.#overTimeId = 0;
  }
}

addParts(Room, unitMethods, targets, waves);

classes.register('Room', Room);
