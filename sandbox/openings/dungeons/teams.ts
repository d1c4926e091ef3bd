import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  /** Turns automatic joining off, so that no fight starts. */
  CrossServerHallView: () => use('TeamDungeonCon')?.set_isAutoJoin(false),
  UnderTownRoomView() {
    use('Undertown')?.reqCreateUndertownTeam(1, 1);
    return 1;
  },
};
