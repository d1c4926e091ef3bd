import { isA } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';

/**
 * Sends the player's loading progress to the other players in the room. Does nothing in rooms without other
 * players.
 */
export function reportProgress(percent: number): void {
  const room = SceneManager.in.room;
  const agent = isA(room, 'RRoom') ? room.getAgentByRid(ownRid()) : undefined;
  if (isA(agent, 'RRoomAgent')) agent.setProgress(percent);
}
