import { Container, Matrix, Sprite, Texture } from 'pixi.js';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { addTick, removeTick } from '#platform/core/frame';
import type { DisplayContainer } from '../DisplayContainer';
import { UnitBody } from './UnitBody';

/** How much of a fresh shadow shows. */
const STRENGTH = 0.5;

interface Shadow {
  readonly sprite: Sprite;
  begun: number;
}

/**
 * The trail of shadows behind something that rushes: its own pictures once more, which costs no drawing of its
 * own. They hang in the object, below all else, and are held where they were left while it moves on.
 */
export class MotionShadow {
  /** Milliseconds until a shadow has faded. */
  fadeTime = 400;
  /** Points from one shadow to the next. */
  gap = 15;
  running = false;

  readonly #trail = new Container();
  #object: DisplayContainer | undefined = undefined;
  #shadows: Shadow[] = [];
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

  /** No new shadows; those that are there fade. */
  stop(): void {
    this.running = false;
  }

  dispose(): void {
    this.running = false;
    for (const shadow of this.#shadows) this.#drop(shadow);
    this.#shadows = [];
    this.#leave();
    this.#object = undefined;
  }

  #leave(): void {
    this.#object?.removeListener('move', this.#onMove, this);
    this.#object?.removeChild(this.#trail);
    removeTick(this.#fade, this);
  }

  #onMove(): void {
    const object = this.#object!;
    object.updateLocalTransform();
    this.#trail.setFromMatrix(Matrix.shared.copyFrom(object.localTransform).invert());
    if (!this.running || Math.hypot(object.x - this.#last.x, object.y - this.#last.y) < this.gap) return;
    this.#last.x = object.x;
    this.#last.y = object.y;
    // Of a unit the figure alone, with what it holds: no bars and names.
    this.#leaveShadow(bodyIn(object)?.parent ?? object, object);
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
    const faded = this.#shadows.findIndex(({ begun }) => now - begun < this.fadeTime);
    for (const shadow of this.#shadows.splice(0, faded < 0 ? this.#shadows.length : faded))
      this.#drop(shadow);
    for (const { sprite, begun } of this.#shadows)
      sprite.alpha = STRENGTH * (1 - (now - begun) / this.fadeTime);
    if (!this.running && !this.#shadows.length) this.#leave();
  }

  #drop(shadow: Shadow): void {
    this.#trail.removeChild(shadow.sprite);
    this.#spare.push(shadow);
  }
}

function bodyIn(object: Container): UnitBody | undefined {
  if (object instanceof UnitBody) return object;
  for (const child of object.children) {
    const body = bodyIn(child);
    if (body) return body;
  }
  return undefined;
}

classes.register('core.MotionShadow', MotionShadow);
