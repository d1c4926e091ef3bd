import { calls } from '#platform/core/remote/calls';

export const specialBossCalls = calls('Player', {
  structs: {
    /**
     * `passId` is the highest difficulty that the player has passed. `totalTimes` counts all fights,
     * `dayTimes` only those of today.
     */
    TrialBossState: { bossId: 'int', passId: 'int', totalTimes: 'int', dayTimes: 'int' },
  },
  hall: {
    reqChallengeTrialBoss: 'bossId: int',
    /** `type` is the `type` of the bosses in TrialBossData. */
    reqSweepTrialBossAll: 'type: int',
    /** Pays for resetting `dayTimes` of a boss. */
    reqReflashTrialBossTimes: 'bossId: int',
  },
  client: {
    onTrialBoss: 'list: TrialBossState[]',
    onChallengeTrialBoss: 'ret: int, bossId: int',
    onSweepTrialBoss: 'ret: int, bossId: int, items: ItemInfo[]',
    onSweepTrialBossAll: 'ret: int, bossIds: int[], items: ItemInfo[]',
    onReflashTrialBossTimes: 'ret: int, bossId: int',
  },
});

/** Opened by `reqChallengeTrialBoss`. */
export const trialBossRoom = calls('TrialBossRoom', {
  base: 'LRoom',
  props: { bossId: 'int', roundId: 'int' },
  client: { onPass: 'items: ItemInfo[], firstItems: ItemInfo[]' },
});
