import { reach } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  /** Nobody shall begin a fight while the window is looked at. */
  CrossServerHallView: () => reach('TeamDungeonCon')?.set_isAutoJoin(false),
  UnderTownRoomView() {
    reach('Undertown')?.reqCreateUndertownTeam(1, 1);
    return 1;
  },
};
