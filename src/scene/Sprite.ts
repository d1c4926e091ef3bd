import { CConst } from '#platform/core/CConst';
import { classes, isA, use } from '#platform/core/classes';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { PointLike } from '#platform/core/Random';
import type { Props } from '#platform/core/remote/calls';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import { Point, Rectangle } from '#platform/engine/geometry';
import { Tween } from '#platform/engine/tween/Tween';
import type { Props as Attributes } from '#player/Props';
import { BaseGuise } from './BaseGuise';
import { ownRid } from './ownRid';
import type { Scene } from './Scene';
import { SceneManager } from './SceneManager';

/**
 * Fraction of the hit box that is above the unit's position. The key is the part of the hit box that is at
 * this position: 1 the lower edge, 2 the centre, 3 the upper edge.
 */
const ABOVE: Readonly<Record<number, number>> = { 1: 1, 2: 0.5, 3: 0 };

/** Object in a scene: player, unit, bullet or NPC. `guise` is the object that displays the sprite. */
export interface Sprite extends Props<'Sprite'> {}
export class Sprite extends GameEntity {
  x = 0;
  y = 0;
  /** Height in pixels. 0 is on the ground, negative values are in the air. */
  z = 0;
  right = false;

  sceneEid = 0;
  scene: Scene | undefined;

  guise: BaseGuise | undefined;
  /** Whether the pictures are ready. Until then, the sprite does nothing. */
  isValid = false;
  /** Whether the sprite is invisible until its pictures are ready. */
  needReadyShow = true;

  /** Whether the client has created the sprite, and not the server. */
  isClient = false;
  canbeHit = false;
  /** Hit box in map pixels. */
  rectangle: Rectangle | undefined;
  /** Point that `onAdjustPos` returns. It is reused to avoid allocations. */
  tempPoint: Point = Point.take();
  props: Attributes | undefined;
  #selected = false;
  #isLeaving = false;

  get selected(): boolean {
    return this.#selected;
  }
  set selected(value: boolean) {
    if (value === this.#selected) return;
    this.#selected = value;
    this.onSelectedChange();
  }

  get direction(): number {
    return this.right ? CConst.DIRCTION_RIGHT : CConst.DIRCTION_LEFT;
  }

  get isFly(): boolean {
    return this.z < 0;
  }

  get inScene(): boolean {
    return this.scene !== undefined;
  }

  /** Whether the sprite belongs to the player on this device. */
  get hold(): boolean {
    return use('Player')?.isHold(this) ?? false;
  }

  /** Whether the sprite belongs to a robot that this client controls. */
  get robatIsOwnerPlayer(): boolean {
    const { scene, prid } = this;
    if (!scene || !prid || !SceneManager.in.isSeeOtherPvp(scene.sceneType)) return false;
    const agent = scene.getAgentByRid(prid);
    return isA(agent, 'RSRoomAgent') && agent.ownerRid === ownRid();
  }

  get hasGuise(): boolean {
    return false;
  }

  get guiseClass(): new () => BaseGuise {
    return BaseGuise;
  }

  /**
   * Number of the place where the sprite appears. The numbers have different meanings for bullets and for
   * companions.
   */
  get enterType(): number {
    return 0;
  }

  override onCreate(): void {
    super.onCreate();
    this.createModule();
    this.onComsCreate();
  }

  /** Creates the components. */
  protected createModule(): void {}

  /**
   * Called when the server sets the position. If the sprite belongs to the player on this device, the camera
   * also moves there.
   */
  onLocation(x: number, y: number, z: number, right: boolean): void {
    this.onClientLocation(x, y, z, right);
    if (this.hold) this.scene?.initCameraPosition();
  }

  onClientLocation(x: number, y: number, z: number, right: boolean): void {
    this.x = x;
    this.y = y;
    this.z = z;
    this.changeDirection(right);
  }

  /** Returns true if the direction has changed. */
  changeDirection(right: boolean): boolean {
    if (right === this.right) return false;
    this.right = right;
    this.guise?.updateDirection(this.direction);
    return true;
  }

  /**
   * Returns the allowed position that is nearest to the given one. The returned point is reused by the next
   * call.
   */
  onAdjustPos(x: number, y: number): PointLike {
    this.tempPoint.set(x, y);
    return this.tempPoint;
  }

  /** Returns the position as a point from the object pool. The caller must release it. */
  getTrans(): Point {
    return Point.take(this.x, this.y);
  }

  resetFlyHeight(): void {
    if (this.isFly) this.z = 0;
  }

  /**
   * Sets the hit box. `pivot` determines which part of the box is at the position: 1 the lower edge, 2 the
   * centre, 3 the upper edge.
   */
  updateRectangle(pivot: number, x: number, y: number, width: number, height: number): void {
    this.rectangle ??= Rectangle.take();
    this.rectangle.set(x - width / 2, y - height * (ABOVE[pivot] ?? 1), width, height);
  }

  enterScene(sceneEid: number): void {
    if (this.sceneEid === sceneEid) return;
    this.sceneEid = sceneEid;
    this.scene = SceneManager.in.getScene(sceneEid);
    this.onEnterScene();
    this.scene?.addSprite(this);
    this.onEnteredScene();
    this.onJoinScene(sceneEid, true);
  }

  protected onEnterScene(): void {}

  protected onEnteredScene(): void {
    this.reset(true);
  }

  /**
   * Creates the object that displays the sprite. Also called if it has to be created again while the sprite
   * stays in the scene.
   */
  onJoinScene(sceneEid: number, isFirst: boolean): boolean {
    if (sceneEid !== this.sceneEid) return false;
    this.destroyGuise();
    this.guiseEnterScene(isFirst);
    return true;
  }

  protected guiseEnterScene(isFirst: boolean): void {
    this.canbeHit = false;
    this.setInitialPos(isFirst);
    if (!this.guise && this.hasGuise) this.createGuise();
    else this.onGuiseLoaded();
    if (this.scene && this.guise) this.scene.addGuise(this.guise);
  }

  protected setInitialPos(isFirst: boolean): void {
    if (isFirst) this.z = 0;
    this.changeDirection(this.right);
  }

  leaveScene(): void {
    const { scene } = this;
    // Entities that the client has created are removed when they leave. Their removal calls this method
    // again, which must have no effect.
    if (!scene || this.#isLeaving) return;
    this.#isLeaving = true;
    this.onLeaveScene();
    scene.removeSprite(this);
    this.onLeftScene();
    this.sceneEid = 0;
    this.scene = undefined;
    this.#isLeaving = false;
  }

  /** Leaves the scene. Depending on the reason, some units first play an animation. */
  clientLeaveScene(_reason: number): void {
    this.leaveScene();
  }

  protected onLeaveScene(): void {}

  protected onLeftScene(): void {
    this.destroyGuise();
  }

  protected createGuise(): void {
    this.destroyGuise();
    const guise = ObjectPool.pop(this.guiseClass);
    guise.initOwner(this);
    this.guise = guise;
    guise.hide();
    this.addGuiseListener();
    guise.create();
    if (!this.needReadyShow) guise.show();
  }

  protected addGuiseListener(): void {
    const { guise } = this;
    if (guise) FrameEventCenter.addEventHandler(guise, FrameEvent.RES_COMPLETE, this.onGuiseLoaded, this);
  }

  protected removeGuiseListener(): void {
    const { guise } = this;
    if (guise) FrameEventCenter.removeEventHandler(guise, FrameEvent.RES_COMPLETE, this.onGuiseLoaded, this);
  }

  onGuiseLoaded(): void {
    this.reciveGuiseReady();
  }

  reciveGuiseReady(): void {
    this.removeGuiseListener();
    this.isValid = true;
    this.onGuiseReady();
    this.start();
  }

  protected onGuiseReady(): void {
    this.guise?.onGuiseReady();
  }

  protected start(): void {
    this.show();
  }

  show(): void {
    this.guise?.show();
  }

  hide(): void {
    this.guise?.hide();
  }

  destroyGuise(): void {
    const { guise } = this;
    this.canbeHit = this.isValid = false;
    Tween.stop(this);
    this.removeGuiseListener();
    this.guise = undefined;
    if (guise) this.endGuise(guise);
  }

  /** Destroys the object that displayed the sprite. */
  protected endGuise(guise: BaseGuise): void {
    guise.destroy();
  }

  updateGuisePos(): void {
    this.guise?.updateXY(this.x, this.y, this.z);
  }

  onEnterFrame(dt: number): void {
    this.preRenderAction(dt);
    this.renderAction(dt);
    this.afterRenderAction(dt);
  }

  protected preRenderAction(_dt: number): void {}

  protected renderAction(_dt: number): void {
    if (this.isValid) this.guise?.renderAction();
  }

  protected afterRenderAction(_dt: number): void {}

  reset(_isEntering: boolean): void {}

  protected onSelectedChange(): void {}

  /** Called once a frame for each attribute that has changed. */
  onAttPropChange(_name: string, _old: number): void {}

  override onDestroy(): void {
    this.leaveScene();
    this.destroyGuise();
    Point.release(this.tempPoint);
    if (this.rectangle) Rectangle.release(this.rectangle);
    this.tempPoint = undefined!;
    this.rectangle = undefined;
    this.scene = undefined;
    this.#selected = false;
    super.onDestroy();
  }
}

classes.register('Sprite', Sprite);
