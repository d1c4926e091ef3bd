/*
 * Opens one window with the second line-up and stores an opponent in the controller for the other.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  HonorLineUpView: () => ({ data: use('KingHonor')?.embattleList[1], state: 'honor_state' }),
  HonorMatchLoadView() {
    // The opponent copies the player's soldier and spirit, or gets 0 where these are undefined.
    const { upSoldierId: soliderId = 0, battleWarSpiritId: warSpiritId = 0 } = use('Player') ?? {};
    const others = { petId: 2, spiritId: 2, armorGuiseId: 1, btImgId: 1 };
    use('KingHonor')!.opponentData = {
      name: '独孤问剑',
      icon: 2,
      avatarId: 2,
      soliderId,
      warSpiritId,
      ...others,
    };
  },
};
