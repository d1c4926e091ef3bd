import { isA, type KnownClass } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';

/** Returns the numbers of the left and the right side of the room. */
export function sidesOf(
  room: any,
  ...campRooms: readonly KnownClass[]
): readonly [left: number, right: number] {
  return campRooms.some(name => isA(room, name)) ? [room.camp1side, room.camp2side] : [1, 2];
}

/** Returns the skin state of a row: 1 and 2 for the own side on the left and right, 3 and 4 for the others. */
export function sideState(scene: any, side: number): string {
  const isMine = scene?.getAgentByRid(ownRid())?.side === side;
  const isLeft = sidesOf(scene, 'FRoom')[0] === side;
  return String((isMine ? 1 : 3) + (isLeft ? 0 : 1));
}
