import type { Openings } from '../index';

export const openings: Openings = {
  // The last ranking. The current one is empty outside the city.
  CrossServerBossHurtRank: () => 2,
  CrossServerBossPlayerInfoView: () => ({
    ...{ rid: 90_003, rank: 2, name: '慕容长风', level: 52, icon: 3, vipLevel: 4 },
    ...{ ability: 88_800, hurt: 1_234_567, totalHurt: 7_654_321, partyName: '听雨楼' },
  }),
};
