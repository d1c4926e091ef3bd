import { isA, use } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';

/** In a room that players share, the others see how far one's own client is. */
export function reportProgress(percent: number): void {
  const room = use('SceneManager')?.room;
  const agent = isA(room, 'RRoom') ? room.getAgentByRid(ownRid()) : undefined;
  if (isA(agent, 'RRoomAgent')) agent.setProgress(percent);
}
