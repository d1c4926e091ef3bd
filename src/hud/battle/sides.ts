import { isA, type KnownClass } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';

/**
 * Returns the side numbers of the left and the right team. If the room belongs to one of the classes
 * `campRooms`, the room defines these numbers.
 */
export function sidesOf(
  room: any,
  ...campRooms: readonly KnownClass[]
): readonly [left: number, right: number] {
  return campRooms.some(name => isA(room, name)) ? [room.camp1side, room.camp2side] : [1, 2];
}

/** Returns the skin state for a player or unit. Own team: 1 left, 2 right. Other team: 3 left, 4 right. */
export function sideState(scene: any, side: number): string {
  const isMine = scene?.getAgentByRid(ownRid())?.side === side;
  const isLeft = sidesOf(scene, 'FRoom')[0] === side;
  return String((isMine ? 1 : 3) + (isLeft ? 0 : 1));
}
