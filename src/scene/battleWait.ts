import { CallQueue, type QueueItem } from '#data/CallQueue';

/** What follows a battle, one after another: slow motion with flying drops, then the result. */
export const battleWait = (): CallQueue => CallQueue.get('BATTLE_WAIT');

/** The queue's call that waits for a scene. */
const held = new WeakMap<object, QueueItem>();
/** Scenes whose drops had landed before the queue came to them. */
const early = new WeakSet<object>();

/** The call that runs now waits until the scene releases it. */
export function holdBattleWait(scene: object, item = battleWait().callingItem): void {
  if (item && item === battleWait().callingItem) held.set(scene, item);
  if (early.delete(scene)) releaseBattleWait(scene);
}

/**
 * A scene ends its own turn only, and only once: the end of slow motion, the last drop and a player who leaves may
 * all end the same one, and the queue has long gone on when the last of them comes.
 */
export function releaseBattleWait(scene: object, isAwaited = false): void {
  const item = held.get(scene);
  held.delete(scene);
  if (!item) {
    if (isAwaited) early.add(scene);
  } else if (item === battleWait().callingItem) battleWait().next();
}
