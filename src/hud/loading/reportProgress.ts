import { isA, use } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';

/**
 * Sends the player's loading progress to the other players in the room. Does nothing in rooms without other
 * players.
 */
export function reportProgress(percent: number): void {
  const room = use('SceneManager')?.room;
  const agent = isA(room, 'RRoom') ? room.getAgentByRid(ownRid()) : undefined;
  if (isA(agent, 'RRoomAgent')) agent.setProgress(percent);
}
