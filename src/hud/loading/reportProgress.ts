import { isA, use } from '#platform/core/classes';

/** In a room that players share, the others see how far one's own client is. */
export function reportProgress(percent: number): void {
  const room = use('SceneManager')?.room;
  const agent = isA(room, 'RRoom') ? room.getAgentByRid(use('Player')?.rid ?? 0) : undefined;
  if (isA(agent, 'RRoomAgent')) agent.setProgress(percent);
}
