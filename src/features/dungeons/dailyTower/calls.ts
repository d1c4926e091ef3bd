import { calls } from '#platform/core/remote/calls';

/** Opened by `challengeEverydayTower`. */
export const towerRoom = calls('TowerRoom', {
  base: 'LRoom',
  props: {
    /** Row of TowerData. */
    towerId: 'int',
  },
  client: { onPass: 'items: ItemInfo[], exp: int48' },
});

/** Tower of `TowerData` rows, one after another. Needs the game feature 62040. */
export const towerCalls = calls('Player', {
  hall: {
    /**
     * Starts the fight for the floor after `maxTowerId`. After a victory, raise this property and give the player
     * `firstAward` and `exp`.
     */
    challengeEverydayTower: '',
    /**
     * Passes new floors without a fight, up to the first one whose `x` is missing or above the player's power. The
     * player needs a VIP level with `oneStage`.
     */
    reqAutoPassTower: '',
    /**
     * Claims the award for a new floor. `kind` is 1 for the free award, and 2 for the doubled award, which costs money.
     * Only sent by extensions, because the server gives the award after the victory.
     */
    reqTowerFirstAward: 'kind: int',
    /**
     * Claims today's reward for `lastTowerId`. The client doesn't show this reward in advance. The sample gives the
     * `firstAward` of this floor again. The server sets `towerSweepCount` to 1.
     */
    sweepEverydayTower: '',
  },
  client: {
    onAutoPassTower: 'ret: int, exp: int48, items: ItemInfo[]',
    onChallengeEverydayTower: 'ret: int',
    /** Answers `reqChallengeMaterialPlot`, if there is a fight. */
    onChallengeMaterialPlot: 'ret: int, dungeonId: int',
    onSweepEverydayTower: 'ret: int, items: ItemInfo[]',
    onTowerFirstAward: 'ret: int, kind: int, towerId: int',
  },
});
