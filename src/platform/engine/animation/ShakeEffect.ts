import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { addTick } from '#platform/core/frame';
import type { DisplayObject } from '../displayed';

interface Shake {
  readonly begun: number;
  readonly ms: number;
  /** Largest way out on each axis. */
  readonly width: number;
  readonly height: number;
  /** Where the object belongs, and where it was put. */
  home: { x: number; y: number };
  put: { x: number; y: number };
}

/** Milliseconds from one side to the other. */
const SWING = 33;

const shakes = new Map<DisplayObject, Shake>();
addTick(now => {
  for (const [object, shake] of shakes) {
    const left = 1 - (now - shake.begun) / shake.ms;
    if (left > 0) put(object, shake, left * Math.cos(((now - shake.begun) / SWING) * Math.PI));
    else ShakeEffect.stop(object);
  }
});

/** Scenes and layouts go on placing what shakes: a place that isn't ours is its new home. */
function put(object: DisplayObject, { home, put, width, height }: Shake, way: number): void {
  if (object.x !== put.x) home.x = object.x;
  if (object.y !== put.y) home.y = object.y;
  object.position.set(home.x + width * way, home.y + height * way);
  put.x = object.x;
  put.y = object.y;
}

export class ShakeEffect {
  /** Shakes an object by so many points on each axis, and less and less, for so many milliseconds. */
  static start(object: DisplayObject, x: number, y: number, ms: number): void {
    ShakeEffect.stop(object);
    const { x: homeX, y: homeY } = object;
    shakes.set(object, {
      begun: engineTime(),
      ms: Math.max(ms || 0, 0),
      width: x,
      height: y,
      home: { x: homeX, y: homeY },
      put: { x: homeX, y: homeY },
    });
  }

  /** Puts it back in its place. */
  static stop(object: DisplayObject): void {
    const shake = shakes.get(object);
    if (!shake) return;
    shakes.delete(object);
    put(object, shake, 0);
  }
}

classes.register('core.ShakeEffect', ShakeEffect);
