import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  /** Its teams are those of the war, which the player joins for it. */
  ThreeNodeView: () => void use('Player')?.three?.reqEnterThreeCity(false),
  ThreeNodeRewardView: () => ({ threeId: 1, nodeId: 10 }),
  /** The player as others see him. */
  PassionChatChallengeWindowView() {
    const { name, level, ability, partyName, vipLevel, icon, sex, upAvatarId, upSoldierId } = use('Player')!;
    const master = { name, level, ability, partyName, vipLevel, icon, sex, avatarId: upAvatarId };
    return { pos: 1, data: { playerStruct: { master, soldier: { id: upSoldierId } } } };
  },
};
