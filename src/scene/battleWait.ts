import { CallQueue, type QueueItem } from '#data/CallQueue';

/** Queue of what follows a battle: slow motion with the drops, then the result. */
export const battleWait = (): CallQueue => CallQueue.get('BATTLE_WAIT');

/** Queue item that waits for the scene. */
const held = new WeakMap<object, QueueItem>();
/** Scenes whose drops landed before their queue item began. */
const early = new WeakSet<object>();

/** Makes the current queue item wait until `releaseBattleWait` is called for the scene. */
export function holdBattleWait(scene: object, item = battleWait().callingItem): void {
  if (item && item === battleWait().callingItem) held.set(scene, item);
  if (early.delete(scene)) releaseBattleWait(scene);
}

/**
 * Ends the scene's queue item, once. The slow motion, the last drop and the player's leaving can all call this for the
 * same item.
 */
export function releaseBattleWait(scene: object, isAwaited = false): void {
  const item = held.get(scene);
  held.delete(scene);
  if (!item) {
    if (isAwaited) early.add(scene);
  } else if (item === battleWait().callingItem) battleWait().next();
}
