/*
 * Copies the visible sprites of an object into a trail container whenever the object is far enough
 * from the place of its last shadow. The object's "move" event drives the copying and keeps the
 * trail in place, while a tick lowers the alpha and removes faded copies. After `stop`, both stay
 * attached until the last shadow is gone; `dispose` ends everything at once.
 */
import { Container, Matrix, Sprite, Texture } from 'pixi.js';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { addTick, removeTick } from '#platform/core/frame';
import type { DisplayContainer } from '../DisplayContainer';
import { UnitBody } from './UnitBody';

/** Initial alpha of a shadow. */
const STRENGTH = 0.5;

interface Shadow {
  readonly sprite: Sprite;
  begun: number;
}

/**
 * Leaves fading copies of an object's pictures behind while the object moves quickly. The copies are children of the
 * object, below all others. They are moved in the opposite direction, so that they stay in place.
 */
export class MotionShadow {
  /** Milliseconds until a shadow has faded. */
  fadeTime = 400;
  /** Distance between two shadows in pixels. */
  gap = 15;
  running = false;

  readonly #trail = new Container();
  #object: DisplayContainer | undefined;
  /**
   * Oldest first, because `#copy` appends with the current time. `#fade` relies on this order.
   */
  #shadows: Shadow[] = [];
  /**
   * Dropped shadows for reuse. `#copy` must overwrite every property that it uses, or the old
   * value would show.
   */
  readonly #spare: Shadow[] = [];
  readonly #last = { x: 0, y: 0 };

  initialize(object: DisplayContainer): void {
    this.dispose();
    this.#object = object;
  }

  start(): void {
    const object = this.#object;
    if (!object || this.running) return;
    this.running = true;
    this.#last.x = object.x;
    this.#last.y = object.y;
    object.addChildAt(this.#trail, 0);
    object.addListener('move', this.#onMove, this);
    addTick(this.#fade, this);
  }

  /** Stops adding shadows. Existing ones fade out. */
  stop(): void {
    this.running = false;
  }

  dispose(): void {
    this.running = false;
    for (const shadow of this.#shadows) this.#drop(shadow);
    this.#shadows = [];
    this.#removeTrail();
    this.#object = undefined;
  }

  #removeTrail(): void {
    this.#object?.removeListener('move', this.#onMove, this);
    this.#object?.removeChild(this.#trail);
    removeTick(this.#fade, this);
  }

  #onMove(): void {
    const object = this.#object!;
    // PixiJS updates the local transform lazily, so it may not contain the new position yet.
    object.updateLocalTransform();
    // The inverse cancels the object's own transform: at x = 300 the trail is at -300, so a shadow
    // at 140 stays at 140 in the object's parent. This must precede the return below, because
    // shadows still fade after `stop`.
    this.#trail.setFromMatrix(Matrix.shared.copyFrom(object.localTransform).invert());
    // Measured from the last shadow, not from the last movement, so two steps of 10 pixels add up
    // to 20 and leave one.
    if (!this.running || Math.hypot(object.x - this.#last.x, object.y - this.#last.y) < this.gap) return;
    this.#last.x = object.x;
    this.#last.y = object.y;
    // Only copies the character with its equipment, not its health bar and name.
    this.#leaveShadow(findBody(object)?.parent ?? object, object);
  }

  #leaveShadow(from: Container, object: Container): void {
    for (const child of from.children) {
      if (!child.visible || child === this.#trail) continue;
      if (child instanceof Sprite && child.texture !== Texture.EMPTY) this.#copy(child, object);
      else this.#leaveShadow(child, object);
    }
  }

  #copy(picture: Sprite, object: Container): void {
    const shadow = this.#spare.pop() ?? { sprite: new Sprite(), begun: 0 };
    const { sprite } = shadow;
    shadow.begun = engineTime();
    sprite.texture = picture.texture;
    sprite.anchor.copyFrom(picture.anchor);
    sprite.tint = picture.tint;
    sprite.alpha = STRENGTH;
    const place = Matrix.shared.identity();
    // Collects the transforms from the picture up to and including the object. The result is
    // relative to the object's parent, which is the space that the trail reproduces.
    for (let at: Container = picture; ; at = at.parent!) {
      at.updateLocalTransform();
      place.prepend(at.localTransform);
      if (at === object) break;
    }
    sprite.setFromMatrix(place);
    this.#trail.addChild(sprite);
    this.#shadows.push(shadow);
  }

  #fade(now: number): void {
    // Index of the first shadow that is still visible, or -1 if there is none. With ages of 450,
    // 400 and 100 ms it is 2, so two are dropped.
    const faded = this.#shadows.findIndex(({ begun }) => now - begun < this.fadeTime);
    for (const shadow of this.#shadows.splice(0, faded < 0 ? this.#shadows.length : faded))
      this.#drop(shadow);
    for (const { sprite, begun } of this.#shadows)
      sprite.alpha = STRENGTH * (1 - (now - begun) / this.fadeTime);
    if (!this.running && !this.#shadows.length) this.#removeTrail();
  }

  #drop(shadow: Shadow): void {
    this.#trail.removeChild(shadow.sprite);
    this.#spare.push(shadow);
  }
}

function findBody(object: Container): UnitBody | undefined {
  if (object instanceof UnitBody) return object;
  for (const child of object.children) {
    const body = findBody(child);
    if (body) return body;
  }
  return undefined;
}

classes.register('core.MotionShadow', MotionShadow);
