import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { DSprite } from '#platform/engine/animation/DSprite';
import { Point } from '#platform/engine/geometry';
import type { Sprite } from './Sprite';

/**
 * Display object of a sprite. Pooled: it belongs to one sprite from `initOwner` to `destroy`, and keeps the children
 * created in `preInitialize`.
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

  /** Creates the permanent children. Called once per object, not once per owner. */
  protected preInitialize(): void {}

  protected initialize(): void {}

  protected childrenCreated(): void {}

  /** Starts loading. The owner's `onGuiseLoaded` is called when the guise is ready. */
  create(): void {
    this.hideUI();
  }

  /** Whether the pictures have arrived, or are known to be missing. */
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

  /** Returns a reference point of the body, such as "D_HPSite" above the head. */
  getRefPoint(_name: string): Point {
    return new Point();
  }

  show(): void {
    this.visible = true;
  }

  hide(): void {
    this.visible = false;
  }

  /** Shows health bar, name and title. */
  showUI(): void {}

  hideUI(): void {}

  override destroy(): void {
    if (this.isDispose) return;
    this.isDispose = true;
    this.onDestroy();
  }

  protected onDestroy(): void {
    this.removeFromParent();
    Object.assign(this, { x: 0, y: 0, alpha: 1, visible: true });
    if (this.filters?.length) this.filters = null;
    this.owner = undefined;
    ObjectPool.push(this);
  }
}

classes.register('com.BaseGuise', BaseGuise);
