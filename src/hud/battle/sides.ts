import { isA, type KnownClass } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';

/** Who stands on the left of the room and who on the right, by the numbers of their sides. */
export function sidesOf(
  room: any,
  ...campRooms: readonly KnownClass[]
): readonly [left: number, right: number] {
  return campRooms.some(name => isA(room, name)) ? [room.camp1side, room.camp2side] : [1, 2];
}

/** The look of a row: one's own side on the left and on the right, the others on the left and on the right. */
export function sideState(scene: any, side: number): string {
  const isMine = scene?.getAgentByRid(ownRid())?.side === side;
  const isLeft = sidesOf(scene, 'FRoom')[0] === side;
  return String((isMine ? 1 : 3) + (isLeft ? 0 : 1));
}
