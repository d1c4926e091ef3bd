import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  /** Switches off the option to join teams automatically. Otherwise, a fight could start. */
  CrossServerHallView: () => use('TeamDungeonCon')?.set_isAutoJoin(false),
  UnderTownRoomView() {
    use('Undertown')?.reqCreateUndertownTeam(1, 1);
    return 1;
  },
};
