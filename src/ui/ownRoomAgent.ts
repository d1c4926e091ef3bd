import { classes, use } from '../platform/core/classes';

/** The player's own in the present room, where this client runs the room itself. */
export function ownRoomAgent() {
  const agent = use('SceneManager')?.room?.getAgentByRid(use('Player')?.rid ?? 0);
  const LocalAgent = classes.find('LRoomAgent');
  return LocalAgent && agent instanceof LocalAgent ? agent : undefined;
}

/** The main stage, when the player is there. */
export function mainRoom() {
  const room = use('SceneManager')?.room;
  const MainRoom = classes.find('MainRoom');
  return MainRoom && room instanceof MainRoom ? room : undefined;
}
