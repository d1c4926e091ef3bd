import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import { Tween } from '#platform/engine/tween/Tween';
import type { BaseMapLayer } from './BaseMapLayer';
import type { MapElementItem } from './MapElementItem';

// On the way from one round to the next no loading screen shows. The ground that the player leaves stays under his feet
// until that of the next round is there.

/** Milliseconds: so long one waits for a next scene, and in that for the ground. */
const PATIENCE = 5000;
const FADE = 400;

interface Ground {
  readonly holder: DisplayContainer;
  readonly pictures: readonly MapElementItem[];
  readonly timer: number;
}

let kept: Ground | undefined;
/** The map that was entered last, and its ground: it may have come before the one that it follows goes. */
let last: readonly [DisplayContainer, readonly BaseMapLayer[]] | undefined;
/** What lies over the next map, until it begins to fade. */
let laid: DisplayContainer | undefined;

/** Whether the player still sees the place that he has left. */
export const isOnFormerGround = (): boolean => !!kept || !!laid?.parent;

/** Takes the pictures out of the map's layers, which are filled anew when it is entered again. */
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
  if (last && last[0] !== map && last[0].parent) layGround(...last);
  last = undefined;
}

export function dropGround(): void {
  const ground = kept;
  kept = undefined;
  if (ground) end(ground);
}

/** Lays it over what the next map has behind its figures. */
export function layGround(map: DisplayContainer, layers: readonly BaseMapLayer[]): void {
  const ground = kept;
  kept = undefined;
  last = [map, layers];
  if (!ground) return;
  clearTimeout(ground.timer);
  const top = Math.max(...layers.map(layer => map.getChildIndex(layer)));
  laid = map.addChildAt(ground.holder, top + 1);
  whenPainted(layers, () => {
    if (laid === ground.holder) laid = undefined;
    Tween.on(ground.holder)
      .to({ alpha: 0 }, FADE)
      .call(() => end(ground));
  });
}

/** Calls back when all that shows of them has its picture, at once or after a while; at last without. */
export function whenPainted(layers: readonly BaseMapLayer[], then: () => void, patience = PATIENCE): void {
  const since = engineTime();
  const look = () => {
    const isThere = layers.every(({ isPainted }) => isPainted);
    if (isThere || engineTime() - since >= patience) then();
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
