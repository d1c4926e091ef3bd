import { Data } from '#data/Data';
import { State } from '#data/unitStates';
import { App } from '#platform/core/App';
import { Functor } from '#platform/core/Functor';
import { NumberUtils } from '#platform/core/NumberUtils';
import { Mover, WavePlaces } from './constants';
import { ownRid } from './ownRid';
import type { Room } from './Room';
import { type Bounds, Scene } from './Scene';
import { SceneManager } from './SceneManager';

/**
 * Maximum speed of the camera if it moves ahead of the unit that it follows, as a multiple of the unit's
 * speed.
 */
const LEAD_RATE = 1.7;
/** Seconds after the request for a wave until the camera stops. */
const CAMERA_REST = 0.3;

/**
 * Part of the map for a wave, if all waves are at the same distance from each other. The object is reused to
 * avoid allocations.
 */
const evenScreen: Bounds = { left: 0, right: 0 };

/**
 * Methods for waves of monsters and the camera. Each wave takes place on a part of the map, its lock screen.
 * The camera and the units can't leave this part. After the wave, the heroes walk to the next part. When the
 * camera arrives there, the client requests the next wave.
 */
export const waves = {
  on_battleId(): void {
    this.readLockScreens();
  },

  on_waveFinish(): void {
    if (this.waveFinish) this.onWaveFinish();
    else if (!this.isReqWave) this.onTriggerNextWave(this.wave);
  },

  // Lock screens

  /**
   * Reads the lock screens from `wavePos`, a list of entries in the form "wave:left:right". A lock screen is
   * at least as wide as the view.
   */
  readLockScreens(): void {
    this.lockScreens.clear();
    const list = Functor.parse(this.wavePos);
    for (const text of Array.isArray(list) ? list : []) {
      const [wave, left, right] = String(text).split(':');
      const start = Number(left) || 0;
      this.lockScreens.set(wave, {
        left: start,
        right: Math.max(Number(right) || 0, start + App.desginWidth),
      });
    }
  },

  /**
   * Returns the part of the map on which a wave takes place. The returned object may be reused by the next
   * call.
   */
  getLockScreenData(wave: number, isNext: boolean): Bounds | undefined {
    if (this.wavePosType === WavePlaces.LISTED) return this.lockScreens.get(String(wave));
    if (this.wavePosType !== WavePlaces.EVEN) return undefined;
    const place = Math.max(0, isNext ? this.waveAll : this.waveAll - 1);
    if (place > 1 && !this.waveMove) return undefined;
    evenScreen.left = this.waveMove * place;
    evenScreen.right = evenScreen.left + Math.max(App.desginWidth, this.waveWidth);
    return evenScreen;
  },

  /** Returns whether the wave has a lock screen. Only extensions use the result. */
  setLockScreenData(wave: number, isNext: boolean): boolean {
    const screen = this.getLockScreenData(wave, isNext);
    if (!screen) return false;
    const shift = this.playCameraMove ? this.cameraMove : 0;
    this.lockLeft = screen.left + shift;
    this.lockRight = screen.right + shift;
    return true;
  },

  initSceneLock(): void {
    this.setLockScreenData(this.wave, false);
  },

  // Wave changes

  onWaveFinish(): void {
    this.lockScreen = this.isReqWave = false;
    const next = this.getLockScreenData(this.waveNext, true);
    if (!next) {
      this.reqWave();
      return;
    }
    const { left, right } = next;
    this.nextDirection = left >= this.camera.x;
    const x = this.camera.x <= left ? right : left;
    for (const hero of this.heroList) hero.ai?.setDestPoint(x, hero.y);
  },

  reqWave(): void {
    if (this.isReqWave) return;
    this.lockScreen = this.isReqWave = true;
    this.getAgentByRid(ownRid())?.reqWave();
    this.onTriggerNextWave(this.waveNext);
  },

  onTriggerNextWave(wave: number): void {
    this.lockScreen = this.isReqWave = true;
    // `waveFinish` is false if the server has already started the wave without a request.
    this.setLockScreenData(wave, this.waveFinish);
    if (this.wavePosType !== WavePlaces.NONE) this.stopHeroMove();
    SceneManager.in.stopBattleWait();
    this.addOnceTimer(CAMERA_REST, this.stopMoveCamera);
  },

  startMoveCamera(): void {
    if (this.inMoveCamera) return;
    this.inMoveCamera = true;
    this.stopHeroMove();
    SceneManager.in.startBattleWait();
  },

  stopMoveCamera(): void {
    if (!this.inMoveCamera) return;
    this.inMoveCamera = false;
    SceneManager.in.stopBattleWait();
  },

  stopHeroMove(): void {
    for (const hero of this.heroList) {
      if (!hero.ai?.destPoint) continue;
      hero.ai.clearDestPoint();
      if (hero.state === State.RUN) hero.idle();
    }
  },

  checkNextWave(): boolean {
    const distance = beyondNextScreen(this);
    return distance !== undefined && distance >= extraDistance(this);
  },

  checkMoveCamera(): boolean {
    const distance = beyondNextScreen(this);
    return distance !== undefined && distance < extraDistance(this);
  },

  /** Returns whether units may use their ultimate skills automatically now. */
  checkAutoUseSkill(): boolean {
    return this.isPlaying && !this.isPause && !this.inMoveCamera && this.lockScreen;
  },

  // Camera

  initCameraPosition(): void {
    const { camera, master } = this;
    if (!camera) return;
    const x = master ? master.x - App.desginWidth / 2 : 0;
    const isFree = this.wavePosType === WavePlaces.NONE;
    this.setCamera(isFree ? x : NumberUtils.limit(x, this.lockLeft, this.lockRight - camera.width));
  },

  onCameraRender(): void {
    const { master } = this;
    if (!this.isSceneOpen || this.isOver || !master?.isEntend) return;
    if (this.checkMoveCamera()) {
      this.startMoveCamera();
      this.moveCameraPosition(master.runSpeedx, this.nextDirection);
      return;
    }
    const isLocked = this.wavePosType !== WavePlaces.NONE && this.lockScreen;
    if (!this.checkNextWave()) followMaster(this, isLocked);
    if (this.checkNextWave()) {
      this.reqWave();
      followMaster(this, isLocked);
    }
  },

  /** Moves the camera. If the camera doesn't stop for waves, it moves ahead of the unit that it follows. */
  updateCameraPosition(
    datum: number,
    x: number,
    y: number,
    speedX: number,
    speedY: number,
    right: boolean,
    lockLeft: number,
    lockRight: number,
    isLocked: boolean,
  ): void {
    if (this.wavePosType !== WavePlaces.NONE) {
      const follow = Scene.prototype.updateCameraPosition;
      follow.call(this, datum, x, y, speedX, speedY, right, lockLeft, lockRight, isLocked);
      return;
    }
    const width = App.desginWidth;
    const distance = x + width * datum - width / 2 - this.camera.x;
    const max = speedX > 0 ? speedX * LEAD_RATE : Math.abs(distance);
    const to = this.camera.x + Math.min(Math.max(distance, -max), max);
    this.setCamera(isLocked ? NumberUtils.limit(to, lockLeft, lockRight - this.camera.width) : to);
  },

  // Movement ranges

  calMasterBoundary(): void {
    const { master, camera, lockScreen } = this;
    if (!master || this.wavePosType === WavePlaces.NONE) return;
    const margin = Data.getBoundaryWidth(Mover.MASTER);
    if (lockScreen) {
      setScreenBoundary(this, Mover.MASTER, this.getLockScreenData(this.wave, this.waveFinish), margin);
      return;
    }
    // The unit can't walk so far that the nearest team mates would leave the view.
    const { left, right, width } = camera;
    const reach = width / 2 + width * Data.getHeroMoveDatumLine();
    let behind = Number.NEGATIVE_INFINITY;
    let ahead = Number.POSITIVE_INFINITY;
    for (const hero of this.heroList) {
      if (hero === master || hero.isDead || hero.side !== master.side) continue;
      if (hero.x < master.x) behind = Math.max(behind, hero.x);
      else if (hero.x > master.x) ahead = Math.min(ahead, hero.x);
    }
    this.setBoundary(
      Mover.MASTER,
      ahead < Number.POSITIVE_INFINITY ? right - reach - Math.max(right - margin - ahead, 0) : left + margin,
      behind > Number.NEGATIVE_INFINITY ? left + reach + Math.max(behind - left - margin, 0) : right - margin,
    );
  },

  calHeroBoundary(): void {
    if (this.wavePosType === WavePlaces.NONE) return;
    const screen = this.lockScreen ? this.getLockScreenData(this.wave, this.waveFinish) : undefined;
    setScreenBoundary(this, Mover.HERO, screen, Data.getBoundaryWidth(Mover.HERO));
  },

  calMonsterBoundary(): void {
    if (this.wavePosType === WavePlaces.NONE) return;
    const screen = this.getLockScreenData(this.wave, this.waveFinish);
    setScreenBoundary(this, Mover.MONSTER, screen, Data.getBoundaryWidth(Mover.MONSTER));
  },
} satisfies ThisType<Room>;
export type Waves = typeof waves;

/**
 * Returns how far the camera has passed the beginning of the next lock screen, in pixels. Returns undefined
 * if the camera hasn't reached it.
 */
function beyondNextScreen(room: Room): number | undefined {
  // The lock screens of two waves can overlap, so the current wave must be finished first. Before the first wave,
  // `wave` is 0.
  const isRunning = room.lockScreen && room.wave > 0;
  if (isRunning || room.isReqWave || room.waveNext <= 0) return undefined;
  const next = room.getLockScreenData(room.waveNext, true);
  if (!next) return undefined;
  const { x, width } = room.camera;
  const distance = room.nextDirection ? x - next.left : next.right - x - width;
  return distance >= 0 ? distance : undefined;
}

/** Returns how far the camera moves without the heroes, in pixels. */
const extraDistance = ({ playCameraMove, cameraMove }: Room): number =>
  playCameraMove ? Math.max(0, cameraMove) : 0;

function followMaster(room: Room, isLocked: boolean): void {
  const { x, y, runSpeedx, runSpeedy, right } = room.master!;
  const datum = Data.getHeroMoveDatumLine();
  const { lockLeft, lockRight } = room;
  room.updateCameraPosition(datum, x, y, runSpeedx, runSpeedy, right, lockLeft, lockRight, isLocked);
}

/**
 * Limits where units of one kind can move: to the lock screen, or to the view if there is none. `margin` is
 * the distance to the edges.
 */
function setScreenBoundary(room: Room, kind: number, screen: Bounds | undefined, margin: number): void {
  const isShifted = room.playCameraMove && room.lockScreen && (screen || kind !== Mover.MASTER);
  const shift = isShifted ? room.cameraMove : 0;
  const { left, right } = screen ?? room.camera;
  room.setBoundary(kind, left + margin + shift, right - margin + shift);
}
