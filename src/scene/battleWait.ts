import { CallQueue, type QueueItem } from '#data/CallQueue';

/** Returns the queue of everything that follows a battle: slow motion with dropped items, then the result. */
export const battleWait = (): CallQueue => CallQueue.get('BATTLE_WAIT');

/** For each scene, the queue item that waits until `releaseBattleWait` is called. */
const held = new WeakMap<object, QueueItem>();
/**
 * Scenes for which the next queue item doesn't have to wait, because the dropped items have already reached
 * the player.
 */
const early = new WeakSet<object>();

/** Makes the current queue item wait until `releaseBattleWait` is called for this scene. */
export function holdBattleWait(scene: object, item = battleWait().callingItem): void {
  if (item && item === battleWait().callingItem) held.set(scene, item);
  if (early.delete(scene)) releaseBattleWait(scene);
}

/**
 * Ends the queue item that waits for a scene. The slow motion, the last dropped item and the player's exit
 * can each call this function, but only the first call has an effect. If `isAwaited` is set and no queue item
 * is waiting yet, the next queue item for this scene doesn't wait.
 */
export function releaseBattleWait(scene: object, isAwaited = false): void {
  const item = held.get(scene);
  held.delete(scene);
  if (!item) {
    if (isAwaited) early.add(scene);
  } else if (item === battleWait().callingItem) battleWait().next();
}
