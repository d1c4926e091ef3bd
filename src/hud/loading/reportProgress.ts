import { isA, use } from '#platform/core/classes';
import { ownRid } from '#scene/ownRid';

/** Reports the own loading progress to the other players of a shared room. */
export function reportProgress(percent: number): void {
  const room = use('SceneManager')?.room;
  const agent = isA(room, 'RRoom') ? room.getAgentByRid(ownRid()) : undefined;
  if (isA(agent, 'RRoomAgent')) agent.setProgress(percent);
}
