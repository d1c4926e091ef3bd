import { calls } from '#platform/core/remote/calls';

/** Opened by `challengeEverydayTower`. */
export const towerRoom = calls('TowerRoom', {
  base: 'LRoom',
  props: { towerId: 'int' },
  client: { onPass: 'items: ItemInfo[], exp: int48' },
});

export const towerCalls = calls('Player', {
  hall: {
    /** Starts the fight for the floor after `maxTowerId`. */
    challengeEverydayTower: '',
    /** Passes all new floors without a fight for which the player is strong enough. */
    reqAutoPassTower: '',
    /** `kind` is 1 for the free award, and 2 for the doubled award, which costs money. */
    reqTowerFirstAward: 'kind: int',
    /** Claims today's reward for `lastTowerId`. The server sets `towerSweepCount` to 1. */
    sweepEverydayTower: '',
  },
  client: {
    onAutoPassTower: 'ret: int, exp: int48, items: ItemInfo[]',
    onChallengeEverydayTower: 'ret: int',
    onChallengeMaterialPlot: 'ret: int, dungeonId: int',
    onSweepEverydayTower: 'ret: int, items: ItemInfo[]',
    onTowerFirstAward: 'ret: int, kind: int, towerId: int',
  },
});
