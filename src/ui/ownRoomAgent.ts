import { isA, use } from '#platform/core/classes';

/** Returns the player's agent in the current room, if this client runs the room. */
export function ownRoomAgent() {
  const agent = use('SceneManager')?.room?.getAgentByRid(use('Player')?.rid ?? 0);
  return isA(agent, 'LRoomAgent') ? agent : undefined;
}

/** Returns the main stage if the player is there. */
export function mainRoom() {
  const room = use('SceneManager')?.room;
  return isA(room, 'MainRoom') ? room : undefined;
}

/** Returns the plot room if the player is there. */
export function plotRoom() {
  const room = use('SceneManager')?.room;
  return isA(room, 'PlotRoom') ? room : undefined;
}
