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

/** Share of a box that is above the unit's position, by pivot. */
const ABOVE: Readonly<Record<number, number>> = { 1: 1, 2: 0.5, 3: 0 };

/** Object in a scene: player, unit, bullet or NPC. Its guise displays it. */
export interface Sprite extends Props<'Sprite'> {}
export class Sprite extends GameEntity {
  x = 0;
  y = 0;
  /** Height in pixels: 0 on the ground, negative in the air. */
  z = 0;
  right = false;

  sceneEid = 0;
  scene: Scene | undefined = undefined;

  guise: BaseGuise | undefined = undefined;
  /** Whether the guise is ready. Only then the sprite acts. */
  isValid = false;
  /** Whether the guise is hidden until it is ready. */
  needReadyShow = true;

  /** Whether the client created the sprite. */
  isClient = false;
  canbeHit = false;
  /** Hit box in map pixels. */
  rectangle: Rectangle | undefined = undefined;
  /** Result of `onAdjustPos`, reused to avoid new objects. */
  tempPoint: Point = Point.take();
  props: Attributes | undefined = undefined;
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

  /** Whether the sprite belongs to the player of this client. */
  get hold(): boolean {
    return use('Player')?.isHold(this) ?? false;
  }

  /** Whether the sprite belongs to a robot that this client simulates. */
  get robatIsOwnerPlayer(): boolean {
    const { scene, prid } = this;
    if (!scene || !prid || !use('SceneManager')?.isSeeOtherPvp(scene.sceneType)) return false;
    const agent = scene.getAgentByRid(prid);
    return isA(agent, 'RSRoomAgent') && agent.ownerRid === ownRid();
  }

  get hasGuise(): boolean {
    return false;
  }

  get guiseClass(): new () => BaseGuise {
    return BaseGuise;
  }

  /** Kind of placement on the map. */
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

  // Position

  /** Called when the server moves the sprite. The camera jumps to the player's own units. */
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

  /** Returns the nearest allowed position. The next call overwrites the returned point. */
  onAdjustPos(x: number, y: number): PointLike {
    this.tempPoint.set(x, y);
    return this.tempPoint;
  }

  /** Returns the position as a pooled point, which the caller must release. */
  getTrans(): Point {
    return Point.take(this.x, this.y);
  }

  resetFlyHeight(): void {
    if (this.isFly) this.z = 0;
  }

  /**
   * Sets the hit box. `pivot` is the part of the box at the position: 1 for the lower edge, 2 for the centre, 3 for the
   * upper edge.
   */
  updateRectangle(pivot: number, x: number, y: number, width: number, height: number): void {
    this.rectangle ??= Rectangle.take();
    this.rectangle.set(x - width / 2, y - height * (ABOVE[pivot] ?? 1), width, height);
  }

  // Scenes

  enterScene(sceneEid: number): void {
    if (this.sceneEid === sceneEid) return;
    this.sceneEid = sceneEid;
    this.scene = use('SceneManager')?.getScene(sceneEid);
    this.onEnterScene();
    this.scene?.addSprite(this);
    this.onEnteredScene();
    this.onJoinScene(sceneEid, true);
  }

  protected onEnterScene(): void {}

  protected onEnteredScene(): void {
    this.reset(true);
  }

  /** Creates the guise. Also called to rebuild it while the sprite stays in the scene. */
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
    // Leaving removes entities that the client has created, and their removal calls this again.
    if (!scene || this.#isLeaving) return;
    this.#isLeaving = true;
    this.onLeaveScene();
    scene.removeSprite(this);
    this.onLeftScene();
    this.sceneEid = 0;
    this.scene = undefined;
    this.#isLeaving = false;
  }

  /** Leaves the scene. Some units first play an exit animation, depending on the reason. */
  clientLeaveScene(_reason: number): void {
    this.leaveScene();
  }

  protected onLeaveScene(): void {}

  protected onLeftScene(): void {
    this.destroyGuise();
  }

  // Guise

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

  /** Destroys a guise that the sprite no longer uses. */
  protected endGuise(guise: BaseGuise): void {
    guise.destroy();
  }

  updateGuisePos(): void {
    this.guise?.updateXY(this.x, this.y, this.z);
  }

  // Steps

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

  /** Called once per frame for each changed attribute. */
  onAttPropChange(_name: string, _old: number): void {}

  override onDestroy(): void {
    this.leaveScene();
    this.destroyGuise();
    if (this.tempPoint) Point.release(this.tempPoint);
    if (this.rectangle) Rectangle.release(this.rectangle);
    this.tempPoint = undefined!;
    this.rectangle = undefined;
    this.scene = undefined;
    this.#selected = false;
    super.onDestroy();
  }
}

classes.register('Sprite', Sprite);
