import { isA, use } from '#platform/core/classes';

/** Whether the player is in a fight outside the main stage. */
export function isFighting(): boolean {
  const room = use('SceneManager')?.room;
  return !!room && !isA(room, 'MainRoom');
}
