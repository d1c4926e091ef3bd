import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  CrossServerBossHurtRank() {
    // Enters a city, because the window shows the players in the current city.
    use('Player')?.enterCity(1, 0);
    return 1;
  },
  CrossServerBossPlayerInfoView: () => ({
    ...{ rid: 90_003, rank: 2, name: '慕容长风', level: 52, icon: 3, vipLevel: 4 },
    ...{ ability: 88_800, hurt: 1_234_567, totalHurt: 7_654_321, partyName: '听雨楼' },
  }),
};
