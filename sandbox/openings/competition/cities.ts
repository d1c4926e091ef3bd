import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  /** Enters the war of three camps, because the window shows its teams. */
  ThreeNodeView: () => void use('Player')?.three?.reqEnterThreeCity(false),
  ThreeNodeRewardView: () => ({ threeId: 1, nodeId: 10 }),
  /** Enters the scene of the passion chat, and shows the player as the owner of a seat. */
  PassionChatChallengeWindowView() {
    use('BubblePoint')?.reqBubblePointCity();
    const { name, level, ability, partyName, vipLevel, icon, sex, upAvatarId, upSoldierId } = use('Player')!;
    const master = { name, level, ability, partyName, vipLevel, icon, sex, avatarId: upAvatarId };
    return { pos: 1, data: { playerStruct: { master, soldier: { id: upSoldierId } } } };
  },
};
