import { Container, type ContainerChild, Graphics } from 'pixi.js';
import { displayed, isDisplayed, isWithin } from './displayed';
import { Rectangle } from './geometry';
import type { Stage } from './Stage';

/** Sets the stage of a whole subtree, then notifies all objects, children before their parents. */
function setStage(root: ContainerChild, stage: Stage | undefined): void {
  const order: ContainerChild[] = [];
  collect(root, stage, order);
  const arrives = stage !== undefined;
  for (const object of order) {
    // Skips objects that the handler of another object has moved, because they were already notified.
    if (!isDisplayed(object) || object.arrived === arrives) continue;
    object.notifyStage(arrives);
  }
}

function collect(object: ContainerChild, stage: Stage | undefined, order: ContainerChild[]): void {
  if (isDisplayed(object)) object.stage = stage;
  for (const child of object.children) collect(child, stage, order);
  order.push(object);
}

/** The object that is being moved from one parent to another. */
let moving: ContainerChild | undefined;

/** A container of display objects. Changing the index of a child doesn't raise "removed" and "added". */
export class DisplayContainer extends displayed(Container) {
  #ownWidth = Number.NaN;
  #ownHeight = Number.NaN;
  #clip: Graphics | undefined;

  /** The width that was set, or that of the content. Setting it doesn't scale the content. */
  override get width(): number {
    return Number.isNaN(this.#ownWidth) ? this.getLocalBounds().width : this.#ownWidth;
  }
  override set width(value: number) {
    this.#ownWidth = value;
  }

  override get height(): number {
    return Number.isNaN(this.#ownHeight) ? this.getLocalBounds().height : this.#ownHeight;
  }
  override set height(value: number) {
    this.#ownHeight = value;
  }

  override addChild<T extends ContainerChild[]>(...children: T): T[0] {
    for (const child of children) {
      // A container can't be added to its own descendants.
      if (isWithin(this, child)) continue;
      super.addChild(child);
      this.childArrived(child);
    }
    return children[0];
  }

  /** Works like `addChild`, but doesn't raise "removed" and "added" if the child is already on the stage. */
  moveHere(child: ContainerChild): void {
    if (this.stage && isDisplayed(child) && child.stage === this.stage) moving = child;
    this.addChild(child);
    moving = undefined;
  }

  override addChildAt<T extends ContainerChild>(child: T, index: number): T {
    if (isWithin(this, child)) return child;
    const last = child.parent === this ? this.children.length - 1 : this.children.length;
    super.addChildAt(child, Math.max(0, Math.min(index, last)));
    this.childArrived(child);
    return child;
  }

  override removeChild<T extends ContainerChild[]>(...children: T): T[0] {
    for (const child of children) {
      if (child?.parent !== this) continue;
      super.removeChild(child);
      this.childLeft(child);
    }
    return children[0];
  }

  override removeChildren(begin = 0, end = this.children.length): ContainerChild[] {
    const removed = this.children.slice(begin, end);
    for (const child of removed) this.removeChild(child);
    return removed;
  }

  override setChildIndex(child: ContainerChild, index: number): void {
    if (child.parent === this) this.addChildAt(child, index);
  }

  get childCount(): number {
    return this.children.length;
  }

  indexOfChild(child: ContainerChild): number {
    return this.children.indexOf(child);
  }

  childNamed(name: string): ContainerChild | undefined {
    return this.children.find(child => isDisplayed(child) && child.name === name);
  }

  /** A display object, or a rectangle in this container's coordinates. */
  override get mask(): any {
    return super.mask;
  }
  override set mask(value: any) {
    if (value instanceof Rectangle) {
      this.#clip ??= new Graphics();
      const { width, height } = this.#clip.getLocalBounds();
      // The mask isn't drawn again while scrolling, because only its position changes.
      if (width !== value.width || height !== value.height) {
        this.#clip.clear().rect(0, 0, value.width, value.height).fill(0xffffff);
      }
      this.#clip.position.set(value.x, value.y);
      if (this.#clip.parent !== this) super.addChild(this.#clip);
      super.mask = this.#clip;
      return;
    }
    if (this.#clip) super.removeChild(this.#clip);
    super.mask = value;
  }

  protected childArrived(child: ContainerChild): void {
    if (this.stage && !(isDisplayed(child) && child.stage === this.stage)) setStage(child, this.stage);
  }

  protected childLeft(child: ContainerChild): void {
    if (this.stage && child !== moving) setStage(child, undefined);
  }
}
