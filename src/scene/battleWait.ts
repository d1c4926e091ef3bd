import { CallQueue, type QueueItem } from '#data/CallQueue';

/** Returns the queue of everything that follows a battle: slow motion with dropped items, then the result. */
export const battleWait = (): CallQueue => CallQueue.get('BATTLE_WAIT');

/** For each scene, the queue item that waits until `releaseBattleWait` is called. */
const held = new WeakMap<object, QueueItem>();
/** Scenes whose dropped items have landed before their queue item started. */
const early = new WeakSet<object>();

/** Makes the current queue item wait until `releaseBattleWait` is called for this scene. */
export function holdBattleWait(scene: object, item = battleWait().callingItem): void {
  if (item && item === battleWait().callingItem) held.set(scene, item);
  if (early.delete(scene)) releaseBattleWait(scene);
}

/**
 * Ends the queue item that waits for a scene. Further calls have no effect: the slow motion, the last dropped
 * item and the player's exit can each call this function. If no item is waiting and `isAwaited` is set, the
 * next item for this scene doesn't wait.
 */
export function releaseBattleWait(scene: object, isAwaited = false): void {
  const item = held.get(scene);
  held.delete(scene);
  if (!item) {
    if (isAwaited) early.add(scene);
  } else if (item === battleWait().callingItem) battleWait().next();
}
