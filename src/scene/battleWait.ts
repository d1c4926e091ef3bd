import { CallQueue, type QueueItem } from '#data/CallQueue';
import type { TimerOwner } from '#platform/core/entity/TimerOwner';
import { type Deed, present } from '#platform/core/remote/turns';
import { isElsewhere } from '#ui/inTurn';

/** What follows a battle, one after another: slow motion with flying drops, then the result. */
export const battleWait = (): CallQueue => CallQueue.get('BATTLE_WAIT');

/** The queue's call that waits for a scene. */
const held = new WeakMap<object, QueueItem>();
/** Scenes whose drops had landed before the queue came to them. */
const early = new WeakSet<object>();
/** Whose result waits for the player. */
const decided = new WeakSet<object>();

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
  decided.delete(scene);
  if (!item) {
    if (isAwaited) early.add(scene);
  } else if (item === battleWait().callingItem) battleWait().next();
}

/**
 * A result belongs to the fight: it comes when the player looks there, and not over a window that he is using, unless the
 * fight has gone.
 */
export function awaitPlayer(scene: TimerOwner & { readonly isSceneOpen: boolean }): void {
  const turn = battleWait().callingItem;
  decided.add(scene);
  holdBattleWait(scene);
  const look = () => {
    if (held.get(scene) !== turn) return false;
    const waits = scene.isSceneOpen && isElsewhere();
    if (!waits) releaseBattleWait(scene);
    return waits;
  };
  if (look()) scene.addLoopTimer(0.4, look);
}

/** The tap that has asked for the next fight too early. */
let wish: Deed | undefined;

/**
 * He wants to go on to the next fight, and sees first how this one has ended. Tells whether it has; what he has asked for
 * follows when he is back.
 */
export function showResult(scene: object | undefined): boolean {
  if (!scene || !decided.has(scene)) return false;
  wish = present.deed;
  releaseBattleWait(scene);
  return true;
}

/** Only the next scene may still grant it, and only where he has asked. */
export function takeWish(): Deed | undefined {
  const deed = wish;
  wish = undefined;
  return deed?.isThere() ? deed : undefined;
}
