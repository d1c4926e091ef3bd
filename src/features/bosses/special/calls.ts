import { calls } from '#platform/core/remote/calls';

/** Bosses of `TrialBossData`, with a tab for each `type`. Needs the game feature 62030. */
export const specialBossCalls = calls('Player', {
  structs: {
    /**
     * `passId` is the last difficulty that the player has passed, as a position in `datas` from 1; 0 for none.
     * `totalTimes` counts all victories and sweeps, `dayTimes` only those of today. One per day is allowed.
     */
    TrialBossState: { bossId: 'int', passId: 'int', totalTimes: 'int', dayTimes: 'int' },
  },
  hall: {
    /**
     * Starts a fight at the highest difficulty whose `PowerLimit` isn't above `maxAbility`. If `passId` isn't 0, the
     * server sends the reward with `onSweepTrialBoss` instead. The reward is `dropId` of this difficulty, and in
     * addition `firstDropId` after the first victory over the boss.
     */
    reqChallengeTrialBoss: 'bossId: int',
    /**
     * Sweeps all bosses of a type that the player has passed before and can fight today. `type` is the column of
     * TrialBossData. The player needs the VIP level 11.
     */
    reqSweepTrialBossAll: 'type: int',
    /** Pays for resetting `dayTimes` of a boss. */
    reqReflashTrialBossTimes: 'bossId: int',
  },
  // If a fight begins instead, the window closes.
  answers: { reqChallengeTrialBoss: 'onSweepTrialBoss' },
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
  props: {
    /** Row of TrialBossData. */
    bossId: 'int',
    /** Difficulty, as a position in `datas` from 1. */
    roundId: 'int',
  },
  client: { onPass: 'items: ItemInfo[], firstItems: ItemInfo[]' },
});
