import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { DSprite } from '#platform/engine/animation/DSprite';
import { Point } from '#platform/engine/geometry';
import type { Sprite } from './Sprite';

/**
 * Base class of the objects that display sprites. After `destroy`, an object is reused for another sprite. It
 * keeps the children that `preInitialize` has created.
 */
export class BaseGuise extends DSprite {
  owner: Sprite | undefined;
  isDispose = false;
  #isMade = false;
  #enabled = true;

  get enabled(): boolean {
    return this.#enabled;
  }
  set enabled(value: boolean) {
    if (value === this.#enabled) return;
    this.#enabled = this.touchEnabled = this.touchChildren = value;
  }

  initOwner(owner: Sprite): void {
    this.enabled = true;
    this.isDispose = false;
    this.owner = owner;
    if (!this.#isMade) {
      this.#isMade = true;
      this.preInitialize();
    }
    this.initialize();
    this.childrenCreated();
  }

  /** Creates the children that are kept when the object is reused for another sprite. Called only once. */
  protected preInitialize(): void {}

  protected initialize(): void {}

  protected childrenCreated(): void {}

  /** Starts to load the pictures. When they are ready, the owner's `onGuiseLoaded` is called. */
  create(): void {
    this.hideUI();
  }

  /** Whether the pictures have loaded or can't be loaded. */
  get isLoaded(): boolean {
    return true;
  }

  onGuiseReady(): void {
    this.updateUIPosition();
  }

  /** Advances the animation by one frame. */
  renderAction(): void {}

  updateXY(x: number, y: number, _z: number): void {
    if (x !== this.x) this.x = x;
    if (y !== this.y) this.y = y;
  }

  updateDirection(_direction: number): void {}

  updateUIPosition(): void {}

  /** Returns the position of a named point of the body, such as "D_HPSite" above the head. */
  getRefPoint(_name: string): Point {
    return new Point();
  }

  show(): void {
    this.visible = true;
  }

  hide(): void {
    this.visible = false;
  }

  /** Shows the health bar, the name and the title. */
  showUI(): void {}

  hideUI(): void {}

  override destroy(): void {
    if (this.isDispose) return;
    this.isDispose = true;
    this.onDestroy();
  }

  protected onDestroy(): void {
    this.removeFromParent();
    this.x = 0;
    this.y = 0;
    this.alpha = 1;
    this.visible = true;
    if (this.filters?.length) this.filters = null;
    this.owner = undefined;
    ObjectPool.push(this);
  }
}

classes.register('com.BaseGuise', BaseGuise);
