import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import { Tween } from '#platform/engine/tween/Tween';
import type { BaseMapLayer } from './BaseMapLayer';
import type { MapElementItem } from './MapElementItem';

// Between two rounds, there is no loading view. The ground of the previous round is shown until the ground of
// the next round has loaded.

/** Maximum milliseconds to wait for the next map, and also for the pictures of its ground. */
const PATIENCE = 5000;
const FADE = 400;

interface Ground {
  readonly holder: DisplayContainer;
  readonly pictures: readonly MapElementItem[];
  readonly timer: number;
}

let kept: Ground | undefined;
/**
 * Map that the player has entered last, and the layers of its ground. The player can enter the next map
 * before leaving the previous one.
 */
let last: { readonly map: DisplayContainer; readonly layers: readonly BaseMapLayer[] } | undefined;

/** Takes the pictures of the ground from a map and keeps them for the next map. */
export function keepGround(map: DisplayContainer, layers: readonly BaseMapLayer[]): void {
  dropGround();
  const holder = new DisplayContainer();
  holder.touchEnabled = holder.touchChildren = false;
  const pictures = layers.flatMap(layer => {
    const own = layer.handOver();
    const { x, y } = layer;
    const part = new DisplayContainer();
    part.position.set(x, y);
    part.addChild(...own);
    holder.addChild(part);
    return own;
  });
  kept = { holder, pictures, timer: Functor.delay(dropGround, PATIENCE) };
  if (last && last.map !== map && last.map.parent) layGround(last.map, last.layers);
  last = undefined;
}

export function dropGround(): void {
  const ground = kept;
  kept = undefined;
  if (ground) end(ground);
}

/** Shows the ground of the previous map in front of the new one until the new ground has loaded. */
export function layGround(map: DisplayContainer, layers: readonly BaseMapLayer[]): void {
  const ground = kept;
  kept = undefined;
  last = { map, layers };
  if (!ground) return;
  clearTimeout(ground.timer);
  const top = Math.max(...layers.map(layer => map.getChildIndex(layer)));
  map.addChildAt(ground.holder, top + 1);
  whenPainted(layers, () => {
    Tween.on(ground.holder)
      .to({ alpha: 0 }, FADE)
      .call(() => end(ground));
  });
}

/** Calls `then` when all pictures in view have loaded, but at the latest after `PATIENCE`. */
function whenPainted(layers: readonly BaseMapLayer[], then: () => void): void {
  const since = engineTime();
  const look = () => {
    const isThere = layers.every(({ isPainted }) => isPainted);
    if (isThere || engineTime() - since >= PATIENCE) then();
    else Functor.delay(look, 100);
  };
  look();
}

function end({ holder, pictures, timer }: Ground): void {
  clearTimeout(timer);
  Tween.stop(holder);
  for (const picture of pictures) picture.destroy();
  holder.removeFromParent();
}
