import { reach } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  /** Its teams are those of the war, which the player joins for it. */
  ThreeNodeView: () => void reach('Player')?.three?.reqEnterThreeCity(false),
  ThreeNodeRewardView: () => ({ threeId: 1, nodeId: 10 }),
  PassionChatChallengeWindowView() {
    const player = reach('Player');
    player?.getAnotherPlayerInfo(90_003, false);
    return undefined;
  },
};
