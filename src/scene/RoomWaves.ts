import { Data } from '../data/Data';
import { App } from '../platform/core/App';
import { use } from '../platform/core/classes';
import { Functor } from '../platform/core/Functor';
import { ownRid } from './ownRid';
import { RoomTargets } from './RoomTargets';
import type { Bounds } from './Scene';

const RUN = 2;
/** How much faster than its master a camera runs that leads. */
const LEAD_RATE = 1.7;
/** Seconds after a wave was asked for, until the camera stands. */
const CAMERA_REST = 0.3;

const notAbove = (value: number, limit: number, lowest: number) => Math.max(Math.min(value, limit), lowest);

/**
 * The way through a battle. While a wave lasts, its lock screen holds camera and units; then the heroes walk on, the
 * camera goes with them, and when it has reached the next lock screen the client asks for the next wave.
 */
export class RoomWaves extends RoomTargets {
  /** By number of the wave. */
  readonly lockScreens = new Map<string, Bounds>();
  private readonly evenScreen: Bounds = { left: 0, right: 0 };
  /** The camera goes on by itself for `cameraMove` points before the next wave. */
  playCameraMove = false;
  /** A wave was asked for, and has not been cleared yet. */
  isReqWave = false;
  inMoveCamera = false;
  /** The next lock screen lies to the right. */
  nextDirection = true;

  on_battleId(): void {
    this.readLockScreens();
  }

  on_waveFinish(): void {
    if (this.waveFinish) this.onWaveFinish();
    else if (!this.isReqWave) this.onTriggerNextWave(this.wave);
  }

  // Lock screens

  /** `wavePos` lists them as "wave:left:right". None is narrower than the screen. */
  protected readLockScreens(): void {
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
  }

  /** Read it at once: evenly spaced ones share their record. */
  getLockScreenData(wave: number, isNext: boolean): Bounds | undefined {
    if (this.wavePosType === 1) return this.lockScreens.get(String(wave));
    if (this.wavePosType !== 2) return undefined;
    const place = Math.max(0, isNext ? this.waveAll : this.waveAll - 1);
    if (place > 1 && !this.waveMove) return undefined;
    this.evenScreen.left = this.waveMove * place;
    this.evenScreen.right = this.evenScreen.left + Math.max(App.desginWidth, this.waveWidth);
    return this.evenScreen;
  }

  setLockScreenData(wave: number, isNext: boolean): boolean {
    const screen = this.getLockScreenData(wave, isNext);
    if (!screen) return false;
    const shift = this.playCameraMove ? this.cameraMove : 0;
    this.lockLeft = screen.left + shift;
    this.lockRight = screen.right + shift;
    return true;
  }

  override initSceneLock(): void {
    this.setLockScreenData(this.wave, false);
  }

  // From wave to wave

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
  }

  reqWave(): void {
    if (this.isReqWave) return;
    this.lockScreen = this.isReqWave = true;
    this.getAgentByRid(ownRid())?.reqWave();
    this.onTriggerNextWave(this.waveNext);
  }

  onTriggerNextWave(wave: number): void {
    this.lockScreen = this.isReqWave = true;
    // A wave that the server has begun by itself is the present one by now.
    this.setLockScreenData(wave, this.waveFinish);
    if (this.wavePosType !== 3) this.stopHeroMove();
    use('SceneManager')?.stopBattleWait();
    this.addOnceTimer(CAMERA_REST, this.stopMoveCamera);
  }

  startMoveCamera(): void {
    if (this.inMoveCamera) return;
    this.inMoveCamera = true;
    this.stopHeroMove();
    use('SceneManager')?.startBattleWait();
  }

  stopMoveCamera(): void {
    if (!this.inMoveCamera) return;
    this.inMoveCamera = false;
    use('SceneManager')?.stopBattleWait();
  }

  stopHeroMove(): void {
    for (const hero of this.heroList) {
      if (!hero.ai?.destPoint) continue;
      hero.ai.clearDestPoint();
      if (hero.state === RUN) hero.idle();
    }
  }

  /** How far the camera has come beyond the edge of the next lock screen; nothing before it has reached it. */
  private beyondNextScreen(): number | undefined {
    // The next screen may overlap the one in which the fight still goes on.
    if (this.lockScreen || this.isReqWave || this.waveNext <= 0) return undefined;
    const next = this.getLockScreenData(this.waveNext, true);
    if (!next) return undefined;
    const { x, width } = this.camera;
    const way = this.nextDirection ? x - next.left : next.right - x - width;
    return way >= 0 ? way : undefined;
  }

  private get ownWay(): number {
    return this.playCameraMove ? Math.max(0, this.cameraMove) : 0;
  }

  checkNextWave(): boolean {
    return (this.beyondNextScreen() ?? -1) >= this.ownWay;
  }

  checkMoveCamera(): boolean {
    return (this.beyondNextScreen() ?? this.ownWay) < this.ownWay;
  }

  /** Units use their great skills by themselves only where they fight. */
  checkAutoUseSkill(): boolean {
    return this.isPlaying && !this.isPause && !this.inMoveCamera && this.lockScreen;
  }

  get isPlaying(): boolean {
    return this.status === 2;
  }

  get isOver(): boolean {
    return this.status === 3 || this.status === 4;
  }

  // Camera

  override initCameraPosition(): void {
    const { camera, master } = this;
    if (!camera) return;
    const x = master ? master.x - App.desginWidth / 2 : 0;
    const isFree = this.wavePosType === 3;
    this.setCamera(isFree ? x : notAbove(x, this.lockRight - camera.width, this.lockLeft));
  }

  protected override onCameraRender(): void {
    const { master } = this;
    if (!this.isSceneOpen || this.isOver || !master?.isEntend) return;
    if (this.checkMoveCamera()) {
      this.startMoveCamera();
      this.moveCameraPosition(master.runSpeedx, this.nextDirection);
      return;
    }
    const isLocked = this.wavePosType !== 3 && this.lockScreen;
    if (!this.checkNextWave()) this.followMaster(isLocked);
    if (this.checkNextWave()) {
      this.reqWave();
      this.followMaster(isLocked);
    }
  }

  private followMaster(isLocked: boolean): void {
    const { x, y, runSpeedx, runSpeedy, right } = this.master!;
    const datum = Data.getHeroMoveDatumLine();
    const { lockLeft, lockRight } = this;
    this.updateCameraPosition(datum, x, y, runSpeedx, runSpeedy, right, lockLeft, lockRight, isLocked);
  }

  /** Where the scene scrolls freely, the camera runs ahead of its master. */
  override updateCameraPosition(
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
    if (this.wavePosType !== 3) {
      super.updateCameraPosition(datum, x, y, speedX, speedY, right, lockLeft, lockRight, isLocked);
      return;
    }
    const width = App.desginWidth;
    const way = x + width * datum - width / 2 - this.camera.x;
    const most = speedX > 0 ? speedX * LEAD_RATE : Math.abs(way);
    const to = this.camera.x + Math.min(Math.max(way, -most), most);
    this.setCamera(isLocked ? notAbove(to, lockRight - this.camera.width, lockLeft) : to);
  }

  // How far units may go

  override calMasterBoundary(): void {
    const { master, camera, lockScreen } = this;
    if (!master || this.wavePosType === 3) return;
    const margin = Data.getBoundaryWidth(1);
    if (lockScreen) {
      this.setScreenBoundary(1, this.getLockScreenData(this.wave, this.waveFinish), margin);
      return;
    }
    // No further than where the nearest comrades would drop out of the picture.
    const { left, right, width } = camera;
    const reach = width / 2 + width * Data.getHeroMoveDatumLine();
    let [behind, ahead] = [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY];
    for (const hero of this.heroList) {
      if (hero === master || hero.isDead || hero.side !== master.side) continue;
      if (hero.x < master.x) behind = Math.max(behind, hero.x);
      else if (hero.x > master.x) ahead = Math.min(ahead, hero.x);
    }
    this.setBoundary(
      1,
      ahead < Number.POSITIVE_INFINITY ? right - reach - Math.max(right - margin - ahead, 0) : left + margin,
      behind > Number.NEGATIVE_INFINITY ? left + reach + Math.max(behind - left - margin, 0) : right - margin,
    );
  }

  override calHeroBoundary(): void {
    if (this.wavePosType === 3) return;
    const screen = this.lockScreen ? this.getLockScreenData(this.wave, this.waveFinish) : undefined;
    this.setScreenBoundary(2, screen, Data.getBoundaryWidth(2));
  }

  override calMonsterBoundary(): void {
    if (this.wavePosType === 3) return;
    this.setScreenBoundary(3, this.getLockScreenData(this.wave, this.waveFinish), Data.getBoundaryWidth(3));
  }

  /** A lock screen, or what shows, without its margins. */
  private setScreenBoundary(kind: number, screen: Bounds | undefined, margin: number): void {
    const isShifted = this.playCameraMove && this.lockScreen && (screen || kind !== 1);
    const shift = isShifted ? this.cameraMove : 0;
    const { left, right } = screen ?? this.camera;
    this.setBoundary(kind, left + margin + shift, right - margin + shift);
  }
}
