import { isA, use } from '#platform/core/classes';

/**
 * Returns the object that represents the player in the current room. Only rooms that run on this device have
 * such an object.
 */
export function ownRoomAgent() {
  const agent = use('SceneManager')?.room?.getAgentByRid(use('Player')?.rid ?? 0);
  return isA(agent, 'LRoomAgent') ? agent : undefined;
}

/** Returns the room of the main stage, or undefined if the player is elsewhere. */
export function mainRoom() {
  const room = use('SceneManager')?.room;
  return isA(room, 'MainRoom') ? room : undefined;
}

/** Returns the room of the current plot, or undefined if the player is elsewhere. */
export function plotRoom() {
  const room = use('SceneManager')?.room;
  return isA(room, 'PlotRoom') ? room : undefined;
}
