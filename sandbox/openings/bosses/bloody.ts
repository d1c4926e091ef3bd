/*
 * Both windows draw on the first chapter of the list.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

const chapter = () => use('BloodyBattleCon')?.chapterList[0];

export const openings: Openings = {
  // Requests a team before it returns the window's parameter.
  BossBloodyRoomView() {
    use('BloodyBattleCon')?.reqBloodyBattleCreateTeam(1, 1);
    return { data: chapter(), stageId: 1 };
  },
  BossBloodyOpenBoxView: () => chapter()?.firstItem,
};
