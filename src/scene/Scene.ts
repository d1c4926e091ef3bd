import { Login } from '#boot/Login';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { SceneType } from '#data/scenes';
import type { MapData, RoomData } from '#data/tables';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { ArrayUtils } from '#platform/core/ArrayUtils';
import { classes, isA } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { guarded } from '#platform/core/log';
import { ObjectPool } from '#platform/core/ObjectPool';
import { Random } from '#platform/core/Random';
import type { Props } from '#platform/core/remote/calls';
import { TimerManager } from '#platform/core/TimerManager';
import { Rectangle } from '#platform/engine/geometry';
import { screen } from '#platform/engine/screen';
import type { LoadingView } from '#platform/resources/Loader';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { GameStatic } from '#ui/GameStatic';
import { SoundUtils } from '#ui/SoundUtils';
import { UI } from '#ui/UI';
import { XingNengHelp } from '#ui/XingNengHelp';
import type { Agent } from './agents/Agent';
import type { BaseGuise } from './BaseGuise';
import { battleWait, holdBattleWait, releaseBattleWait } from './battleWait';
import { BATTLE_CHANNEL, Leave, Mover } from './constants';
import { BaseMapView } from './map/BaseMapView';
import { dropGround } from './map/formerGround';
import { PreloadUtils } from './PreloadUtils';
import { SceneManager } from './SceneManager';
import type { Sprite } from './Sprite';
import { STEP_TIME } from './steps';
import type { MapLayer } from './tables';

const WHITE = 0xffffff;
/** Seconds until the white colour mask of a slow motion starts to fade. */
const FLASH_TIME = 2.5;
/** Height of the interface below the map, in pixels. */
const BELOW_MAP = 250;

/** Numbers of the layers that move with the camera by default. All others stay in place. */
const MOVING_LAYERS = [4, 6, 7, 8, 9];

/** Horizontal range on the map, in pixels. */
export interface Bounds {
  left: number;
  right: number;
}

/** Unit that the camera follows. */
export type Master = Sprite & { runSpeedx: number; runSpeedy: number; isEntend?: boolean };

/**
 * Room or city. Contains the units, updates them in steps, and shows them on a map. The server creates and
 * removes scenes.
 */
export interface Scene extends Props<'Scene'> {}
export class Scene extends GameEntity {
  sceneCfg: RoomData | undefined;
  mapCfg: MapData | undefined;
  /** ID of the map. Rooms and cities set it before they call `onCreate`. */
  sceneId = 0;
  seedr: Random = undefined!;

  /** Visible part of the map, in pixels of the map. */
  camera: Rectangle = undefined!;
  /** Distance between the upper edge of the map and the upper edge of the screen, in pixels. */
  offsety = 0;
  /** Whether the camera stays on the current part of the map. */
  lockScreen = true;
  // Edges of this part in pixels
  lockLeft = 0;
  lockRight = 0;
  /** Ranges within which units can move, by the kind of unit. */
  readonly boundarys = new Map<number, Bounds>();

  readonly objs = new Map<number, Sprite>();
  /** Units sorted by entity ID. All clients must process them in the same order. */
  readonly objList: Sprite[] = [];
  readonly agents = new Map<number, Agent>();
  readonly agentRids = new Map<number, Agent>();
  readonly agentList: Agent[] = [];
  master: Master | undefined;
  lastMaster: Master | undefined;

  isSceneOpen = false;
  isReady = false;
  /** Set if the fight is over or the player is leaving. Units don't attack then. */
  waiting = false;

  isSlowRate = false;
  /**
   * Number of steps that are skipped at the start of a slow motion. Afterwards, only every `_slowFrame`th
   * step runs.
   */
  _slowStopFrame = 0;
  _slowFrame = 0;
  slowTimeId = 0;
  slowMaskTimeId = 0;

  stepTotal = 0;
  _lastUpdateTime = 0;

  mapView: BaseMapView | undefined;
  preloadUtils: PreloadUtils | undefined;

  // Properties that subclasses override

  get mapClass(): new (
    scene: Scene,
  ) => BaseMapView {
    return BaseMapView;
  }

  get loadingUIName(): string {
    return 'SceneLoadingView';
  }

  get isShowEndTime(): boolean {
    return false;
  }

  /** Whether the server determines when a step runs. */
  get isLockStep(): boolean {
    return false;
  }

  // Configuration

  /** Type of the scene, or -1 if the table has no row for it. */
  get sceneType(): number {
    return this.sceneCfg ? this.sceneCfg.id || 0 : -1;
  }

  get isLocalRoom(): boolean {
    return ConstD.isLocalRoom(this.sceneType);
  }

  get isRemoteRoom(): boolean {
    return ConstD.isRemoteRoom(this.sceneType);
  }

  /** Unused in this project, but kept for extensions. */
  get isRoom(): boolean {
    return ConstD.isRoom(this.sceneType);
  }

  /** Unused in this project, but kept for extensions. */
  get isCity(): boolean {
    return ConstD.isCity(this.sceneType);
  }

  get mapWidth(): number {
    return this.mapCfg?.mapWide || 1340;
  }

  get mapHeight(): number {
    return this.mapCfg?.mapHeight || 1340;
  }

  get roadTop(): number {
    return this.mapCfg?.roadTop || 0;
  }

  get roadFloor(): number {
    return this.mapCfg?.roadFloor || 900;
  }

  get music(): string {
    return this.mapCfg?.music || '';
  }

  get sceneMap(): string {
    return this.mapCfg?.sceneMap || '';
  }

  #groundOf(layer: number) {
    return this.mapCfg?.ground?.[`l${layer}` as `l${MapLayer}`];
  }

  getElementsByLayer(layer: number): readonly number[] {
    return this.#groundOf(layer)?.item ?? [];
  }

  getSpeedByLayer(layer: number): number {
    if (!this.mapCfg) return 0;
    const ground = this.#groundOf(layer);
    if (ground) return Number(ground.speed) || 0;
    return MOVING_LAYERS.includes(layer) ? 1 : 0;
  }

  // Life cycle

  override onCreate(): void {
    super.onCreate();
    screen.stage?.addListener('resize', this.onResizeHandler, this);
    this.seedr = new Random(this.seed);
    this.sceneCfg = Data.getOppItem('RoomData', classes.nameOf(this)) ?? undefined;
    this.mapCfg = Data.getItem('MapData', this.sceneId);
    SceneManager.in.enterScene(this);
    this.preloadUtils = ObjectPool.pop(PreloadUtils);
    const { stageHeight } = stageSize();
    this.camera = Rectangle.take(0, this.mapHeight - stageHeight, App.desginWidth, stageHeight);
    this.onResizeHandler();
    this.mapView = new this.mapClass(this);
    this.mapView.visible = false;
  }

  on_seed(): void {
    if (this.seedr) this.seedr.seed = this.seed;
  }

  onResizeHandler(): void {
    const { stageWidth, stageHeight } = stageSize();
    const scale = Math.min(stageWidth / App.desginWidth, stageHeight / App.desginHeight);
    this.offsety = Math.floor(this.mapHeight * scale) - stageHeight + Math.floor(BELOW_MAP * scale);
  }

  enterMap(): void {
    this.isSceneOpen = true;
    this.waiting = false;
    this.initSceneLock();
    this.initCameraPosition();
    App.dispatch(Events.mapEntered);
    const manager = SceneManager.in;
    const previous = manager.preSceneType;
    this.mapView?.readyMapRes();
    manager.enterMap(this);

    const wasMainStage = !previous || previous === SceneType.MAIN_STAGE;
    let showsLoading = this.sceneType !== SceneType.MAIN_STAGE || !wasMainStage;
    if (GameStatic.isFirstEnterScene) {
      GameStatic.isFirstEnterScene = false;
      Login.closeMainLoading = true;
      showsLoading = true;
    }
    if (showsLoading) {
      dropGround();
      SoundUtils.prepareBGM(this.music);
      const name = this.loadingUIName;
      if (!UI.in.isOpen(name)) UI.in.openUI(name);
      this.preloadSceneResource(() => this.sendMapReady(), UI.in.getUI(name) as unknown as LoadingView);
    } else {
      this.preloadSceneResource();
      this.sendMapReady();
    }
  }

  preloadSceneResource(completion?: () => void, view?: LoadingView): void {
    this.preloadUtils?.preloadSceneResource(this, undefined, undefined, completion, view);
  }

  /** Shows the scene. In shared rooms, subclasses first wait for the other players. */
  sendMapReady(): void {
    this.onReadyEnterMap();
  }

  onReadyEnterMap(): void {
    // The player may have left the scene. Shared rooms can also call this method twice.
    if (!this.isSceneOpen || this.isReady) return;
    this.isReady = true;
    GameStatic.firstEnterGame();
    this.preloadUtils?.clear();
    if (this.mapView) {
      LayerManager.addLayer(Layer.MAP, this.mapView);
      this.mapView.enterMap();
    }
    SceneManager.in.updateSceneState();
    UI.in.closeUI(this.loadingUIName);
    App.dispatch(Events.sceneLoading, { sceneId: this.sceneId, sceneEid: this.$eid });
  }

  /** Called by the map view when it is shown. */
  onEnteredMap(): void {
    GameStatic.enteredMap = true;
    this.createClientSprite();
    this.playBGM(true);
    if (!this.isLockStep) {
      this._lastUpdateTime = engineTime();
      TimerManager.addCycleTask(STEP_TIME, this.onClientUpdateStep, this);
    }
    XingNengHelp.ins.reset();
    App.dispatch(Events.sceneEntered, { sceneId: this.sceneId, sceneEid: this.$eid });
  }

  protected createClientSprite(): void {}

  /** Leaves the map. `reason` determines how the units leave. */
  leaveMap(reason = 0): void {
    const wasOpen = this.isSceneOpen;
    this.isSceneOpen = false;
    this.waiting = true;
    this.isReady = false;
    SceneManager.in.leaveMap(this);
    this.onSlowEnd(true);
    releaseBattleWait(this);
    this.allSpriteLeaveScene(reason);
    if (wasOpen) this.mapView?.exitMap();
  }

  /** Called by the map view when it is hidden. */
  onLeftMap(): void {
    TimerManager.removeTask(this.hashCode);
    this.lastMaster = undefined;
    this.waiting = false;
    this.stopBGM();
    // The next scene may already be open. Keeps the loading view and the frame-rate monitor if the next scene
    // uses them.
    const { room, city } = SceneManager.in;
    const others: readonly (Scene | undefined)[] = [room, city];
    const next = others.find(scene => scene !== this && scene?.isSceneOpen);
    if (!next || next.isReady || next.loadingUIName !== this.loadingUIName) UI.in.closeUI(this.loadingUIName);
    this.mapView?.removeFromParent();
    this.preloadUtils?.unloadResource();
    if (!next?.isReady) XingNengHelp.ins.stop();
    App.dispatch(Events.sceneLeft, { sceneType: this.sceneType, scene: this });
    if (!next?.isReady) GameStatic.enteredMap = false;
  }

  override onDestroy(): void {
    // The server can remove the scene while the player is still in it.
    if (this.isSceneOpen) this.leaveMap(Leave.NOW);
    screen.stage?.removeListener('resize', this.onResizeHandler, this);
    SceneManager.in.leaveScene(this);
    App.dispatch(Events.sceneDestroyed, { sceneType: this.sceneType, scene: this });
    this.onSlowEnd(true);
    this.mapView?.destroy();
    this.preloadUtils?.destroy();
    for (const map of [this.objs, this.agents, this.agentRids, this.boundarys]) map.clear();
    this.objList.length = this.agentList.length = 0;
    this.mapView = undefined;
    if (this.camera) Rectangle.release(this.camera);
    this.camera = undefined!;
    this.mapCfg = this.master = this.lastMaster = undefined;
    this.seedr = undefined!;
    if (this.preloadUtils) ObjectPool.push(this.preloadUtils);
    this.preloadUtils = undefined;
    this.waiting = this.isSceneOpen = this.isReady = false;
    super.onDestroy();
  }

  // Units and players

  addSprite(sprite: Sprite | undefined): void {
    if (sprite) enlist(sprite, this.objs, this.objList);
  }

  removeSprite(sprite: Sprite | undefined): void {
    if (sprite) delist(sprite, this.objs, this.objList);
  }

  onAddAgent(agent: Agent | undefined): void {
    if (!agent) return;
    enlist(agent, this.agents, this.agentList);
    this.agentRids.set(agent.rid, agent);
    App.dispatch(Events.agentAdded, { rid: agent.rid, eid: agent.$eid });
  }

  onRemoveAgent(agent: Agent | undefined): void {
    if (!agent) return;
    delist(agent, this.agents, this.agentList);
    if (this.agentRids.get(agent.rid) === agent) this.agentRids.delete(agent.rid);
    App.dispatch(Events.agentRemoved, { rid: agent.rid, eid: agent.$eid });
  }

  getSpriteByEid(eid: number): Sprite | undefined {
    return this.objs.get(eid);
  }

  getAgentByRid(rid: number): Agent | undefined {
    return this.agentRids.get(rid);
  }

  allSpriteLeaveScene(reason: number): void {
    for (const sprite of [...this.objList]) guarded(sprite.clientLeaveScene, sprite, reason);
  }

  addGuise(guise: BaseGuise | undefined): boolean {
    return this.mapView?.addGuise(guise) ?? false;
  }

  getSceneMaster(): Master | undefined {
    return undefined;
  }

  /** Selects the unit that the camera follows. */
  setSceneMaster(forgetsLast: boolean): void {
    const master = this.getSceneMaster();
    if (!master || master === this.master) return;
    if (forgetsLast) this.lastMaster = undefined;
    this.master = master;
    App.dispatch(Events.sceneMasterChanged, { eid: master.$eid });
  }

  clearSceneMaster(): void {
    this.lastMaster = this.master;
    this.master = undefined;
  }

  // Steps

  /** Called by the timer for each step. */
  onClientUpdateStep(): void {
    this.stepTotal++;
    const now = engineTime();
    const dt = now - this._lastUpdateTime;
    this._lastUpdateTime = now;
    if (this.isReady) this.onEnterFrame(dt);
  }

  /**
   * Runs one step of the scene. Updates the unit that the camera follows, then the camera, then all other
   * units.
   */
  onEnterFrame(dt: number): void {
    if (this.isSlowRate) {
      if (this._slowStopFrame > 0) {
        this._slowStopFrame--;
        return;
      }
      if (this.stepTotal % this._slowFrame) return;
    }
    const { objList, master } = this;
    if (master) {
      this.calMasterBoundary();
      guarded(master.onEnterFrame, master, dt);
    }
    this.onCameraRender();
    this.calHeroBoundary();
    this.calMonsterBoundary();

    const count = objList.length;
    for (let i = 0; i < count; i++) {
      const sprite = objList[i];
      if (!sprite || sprite === master) continue;
      if (isA(sprite, 'Avatar')) guarded(sprite.onEnterFrame, sprite, dt);
      else if (isA(sprite, 'Bullet')) bullets.push(sprite);
      else others.push(sprite);
    }
    stepAll(others, dt);
    stepAll(bullets, dt);
    for (const sprite of objList) sprite.updateGuisePos();
    this.mapView?.onEnterFrame(dt);
  }

  getBoundarys(kind: number): Bounds | undefined {
    return this.boundarys.get(kind);
  }

  setBoundary(kind: number, left: number, right: number): void {
    const bounds = this.boundarys.get(kind);
    if (!bounds) this.boundarys.set(kind, { left, right });
    else {
      bounds.left = left;
      bounds.right = right;
    }
  }

  calMasterBoundary(): void {
    if (this.master) this.setBoundary(Mover.MASTER, 0, this.mapWidth);
  }

  calHeroBoundary(): void {
    this.setBoundary(Mover.HERO, 0, this.mapWidth);
  }

  calMonsterBoundary(): void {
    this.setBoundary(Mover.MONSTER, 0, this.mapWidth);
  }

  // Camera

  initSceneLock(): void {
    this.lockLeft = 0;
    this.lockRight = this.mapWidth;
  }

  initCameraPosition(): void {}

  onCameraRender(): void {}

  /**
   * Moves the camera if the followed unit at `x` is too far from the centre of the view. `datum` is the
   * allowed distance, as a fraction of the view's width. `speedX` is the maximum movement in pixels per step,
   * or 0 for no limit. The unused arguments are kept for extensions.
   */
  updateCameraPosition(
    datum: number,
    x: number,
    _y: number,
    speedX: number,
    _speedY: number,
    _right: boolean,
    left: number,
    right: number,
    isLocked: boolean,
  ): void {
    const width = App.desginWidth;
    const free = width * datum;
    const ahead = this.camera.x + width / 2 - x;
    const beyond = ahead - Math.min(Math.max(ahead, -free), free);
    const distance = speedX > 0 ? Math.min(Math.max(beyond, -speedX), speedX) : beyond;
    const to = this.camera.x - distance;
    this.setCamera(isLocked ? Math.max(Math.min(to, right - this.camera.width), left) : to);
  }

  moveCameraPosition(distance: number, isRight: boolean): void {
    this.camera.x += isRight ? distance : -distance;
  }

  setCamera(x: number): void {
    this.camera.set(x, this.offsety, App.desginWidth, this.mapHeight - this.offsety);
  }

  // Slow motion

  /**
   * Starts a slow motion. If `releases` is set, the queue `battleWait` continues after the slow motion. `flashes` is
   * unused in this project, but kept for extensions.
   */
  slowRender(seconds = 1.2, releases = false, flashes = false): void {
    const turn = releases ? battleWait().callingItem : undefined;
    if (!this.isSceneOpen) {
      if (turn) battleWait().next();
      return;
    }
    if (this.isSlowRate) this.onSlowEnd(true);
    if (turn) holdBattleWait(this, turn);
    this.isSlowRate = true;
    this._slowStopFrame = 12;
    this._slowFrame = 3;
    if (flashes) {
      this.mapView?.setSceneColorMask(WHITE, 1, 0.2);
      this.delTimer(this.slowMaskTimeId);
      this.slowMaskTimeId = this.addOnceTimer(FLASH_TIME, this.resetOverMask);
    }
    for (const sprite of this.objList) SoundUtils.stopSoundByHashCode(BATTLE_CHANNEL, sprite.hashCode);
    this.slowTimeId = this.addOnceTimer(seconds, this.onSlowEnd, releases);
  }

  onSlowEnd(releases: boolean): void {
    if (!this.isSlowRate) return;
    this.isSlowRate = false;
    this.delTimer(this.slowTimeId);
    this.slowTimeId = 0;
    if (releases) releaseBattleWait(this);
  }

  resetOverMask(): void {
    this.slowMaskTimeId = 0;
    this.mapView?.setSceneColorMask(WHITE, 0, 0.5);
  }

  // Music

  /**
   * Plays the map's music. With `isEntering`, does nothing while the window of the home city is open, because
   * the home city has its own music.
   */
  playBGM(isEntering = false): void {
    if (!this.music || (isEntering && UI.in.isOpen('HomeCityView'))) return;
    SoundUtils.playBGM(this.music, this.$eid);
  }

  stopBGM(): void {
    if (this.music) SoundUtils.stopBGM(this.music, this.$eid);
  }
}

/**
 * Units to update in the current step, except avatars and bullets. All scenes reuse the list to avoid
 * allocations.
 */
const others: Sprite[] = [];
const bullets: Sprite[] = [];

function stepAll(sprites: Sprite[], dt: number): void {
  for (const sprite of sprites) if (!sprite.$isRemoved) guarded(sprite.onEnterFrame, sprite, dt);
  sprites.length = 0;
}

function stageSize(): { stageWidth: number; stageHeight: number } {
  return screen.stage ?? { stageWidth: App.desginWidth, stageHeight: App.desginHeight };
}

/**
 * Adds an entity to a `Map`, and to a list that is sorted by entity ID. Replaces an older entity with the
 * same ID.
 */
export function enlist<T extends { readonly $eid: number }>(thing: T, map: Map<number, T>, list: T[]): void {
  const previous = map.get(thing.$eid);
  if (previous === thing) return;
  if (previous) delist(previous, map, list);
  map.set(thing.$eid, thing);
  ArrayUtils.bisectInsert(list, thing, '$eid');
}

/** Removes an entity from a `Map` and a list. Returns false if they don't contain the entity. */
export function delist<T extends { readonly $eid: number }>(
  thing: T,
  map: Map<number, T>,
  list: T[],
): boolean {
  if (map.get(thing.$eid) !== thing) return false;
  map.delete(thing.$eid);
  list.splice(list.indexOf(thing), 1);
  return true;
}

classes.register('Scene', Scene);
