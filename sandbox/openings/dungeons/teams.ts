import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  /** Nobody shall begin a fight while the window is looked at. */
  CrossServerHallView: () => use('TeamDungeonCon')?.set_isAutoJoin(false),
  UnderTownRoomView() {
    use('Undertown')?.reqCreateUndertownTeam(1, 1);
    return 1;
  },
};
