import { isA, use } from '#platform/core/classes';

/** The player's own in the present room, where this client runs the room itself. */
export function ownRoomAgent() {
  const agent = use('SceneManager')?.room?.getAgentByRid(use('Player')?.rid ?? 0);
  return isA(agent, 'LRoomAgent') ? agent : undefined;
}

/** The main stage, when the player is there. */
export function mainRoom() {
  const room = use('SceneManager')?.room;
  return isA(room, 'MainRoom') ? room : undefined;
}

/** The stage of a story, when the player is there. */
export function plotRoom() {
  const room = use('SceneManager')?.room;
  return isA(room, 'PlotRoom') ? room : undefined;
}
