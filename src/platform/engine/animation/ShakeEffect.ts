import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { addTick } from '#platform/core/frame';
import type { DisplayObject } from '../displayed';

interface Shake {
  readonly begun: number;
  readonly ms: number;
  /** Maximum horizontal distance from the original position in pixels. */
  readonly width: number;
  /** Maximum vertical distance from the original position in pixels. */
  readonly height: number;
  /** Position of the object without the effect. */
  home: { x: number; y: number };
  /** Position to which the effect has moved the object. */
  movedTo: { x: number; y: number };
}

/** Milliseconds for the movement from one side to the other. */
const SWING = 33;

const shakes = new Map<DisplayObject, Shake>();
addTick(now => {
  for (const [object, shake] of shakes) {
    const left = 1 - (now - shake.begun) / shake.ms;
    if (left > 0) move(object, shake, left * Math.cos(((now - shake.begun) / SWING) * Math.PI));
    else ShakeEffect.stop(object);
  }
});

/** Moves the object. If a scene or a layout has changed the position, the object shakes around the new one. */
function move(object: DisplayObject, { home, movedTo, width, height }: Shake, factor: number): void {
  if (object.x !== movedTo.x) home.x = object.x;
  if (object.y !== movedTo.y) home.y = object.y;
  object.position.set(home.x + width * factor, home.y + height * factor);
  movedTo.x = object.x;
  movedTo.y = object.y;
}

export class ShakeEffect {
  /** Shakes an object for `ms` milliseconds: by up to `x` and `y` pixels at first, then less and less. */
  static start(object: DisplayObject, x: number, y: number, ms: number): void {
    ShakeEffect.stop(object);
    const { x: homeX, y: homeY } = object;
    shakes.set(object, {
      begun: engineTime(),
      ms: Math.max(ms || 0, 0),
      width: x,
      height: y,
      home: { x: homeX, y: homeY },
      movedTo: { x: homeX, y: homeY },
    });
  }

  /** Stops shaking and restores the object's position. */
  static stop(object: DisplayObject): void {
    const shake = shakes.get(object);
    if (!shake) return;
    shakes.delete(object);
    move(object, shake, 0);
  }
}

classes.register('core.ShakeEffect', ShakeEffect);
