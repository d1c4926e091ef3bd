import { isA } from '../../scene/neighbours';
import { reach } from '../../ui/reach';

/** In a room that players share, the others see how far one's own client is. */
export function reportProgress(percent: number): void {
  const room = reach('SceneManager')?.room;
  const agent = isA(room, 'RRoom') ? room.getAgentByRid(reach('Player')?.rid ?? 0) : undefined;
  if (isA(agent, 'RRoomAgent')) agent.setProgress(percent);
}
