import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { DSprite } from '#platform/engine/animation/DSprite';
import { Point } from '#platform/engine/geometry';
import type { Sprite } from './Sprite';

/**
 * What shows a sprite. It comes from the object pool, belongs to one sprite from `initOwner` to `destroy`, and
 * keeps the children that it made in `preInitialize`.
 */
export class BaseGuise extends DSprite {
  owner: Sprite | undefined = undefined;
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

  /** Builds the children that it keeps, once. */
  protected preInitialize(): void {}

  protected initialize(): void {}

  protected childrenCreated(): void {}

  /** Begins to load. It tells its owner's `onGuiseLoaded` when it is ready. */
  create(): void {
    this.hideUI();
  }

  /** Its pictures are there, or known to be missing: from here on they lead what it shows. */
  get isLoaded(): boolean {
    return true;
  }

  onGuiseReady(): void {
    this.updateUIPosition();
  }

  /** One frame on. */
  renderAction(): void {}

  updateXY(x: number, y: number, _z: number): void {
    if (x !== this.x) this.x = x;
    if (y !== this.y) this.y = y;
  }

  updateDirection(_direction: number): void {}

  updateUIPosition(): void {}

  /** A named place of the body, such as "D_HPSite" above its head. */
  getRefPoint(_name: string): Point {
    return new Point();
  }

  show(): void {
    this.visible = true;
  }

  hide(): void {
    this.visible = false;
  }

  /** Bars, names and titles. */
  showUI(): void {}

  hideUI(): void {}

  override destroy(): void {
    if (this.isDispose) return;
    this.isDispose = true;
    this.onDestroy();
  }

  protected onDestroy(): void {
    this.removeFromParent();
    this.owner = undefined;
    ObjectPool.push(this);
  }
}

classes.register('com.BaseGuise', BaseGuise);
