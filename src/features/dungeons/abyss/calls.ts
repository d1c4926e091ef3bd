import { calls } from '#platform/core/remote/calls';

/**
 * Each day, the player begins with the first stage again. The next stage is the one after `dayAbyssDungeonId`.
 * Raise this property when the player passes a stage in any way, and also `maxAbyssDungeonId` if the stage is new.
 */
export const abyssCalls = calls('Player', {
  hall: {
    /** Starts the fight for a stage of AbyssDungeonData. The server chooses the usual rewards of a victory. */
    challengeAbyssDungeon: 'dungeonId: int',
    /**
     * Passes the stages after `maxAbyssDungeonId` without a fight, and stops before the first one whose `x` is 0 or above
     * the player's power. The player needs a VIP level with `oneStage`, and must sweep the earlier stages first.
     */
    reqAutoPassAbyssDungeon: '',
    /** Claims `firstDropId` of a stage that the player has passed. */
    reqGetAbyssDungeonFirstAward: 'dungeonId: int',
    /**
     * Sweeps the stages after `dayAbyssDungeonId`, up to and including `maxAbyssDungeonId`. The server chooses the usual
     * rewards.
     */
    reqMopUpAbyssDungeon: '',
  },
  client: {
    /** `awardRecord` contains the IDs of the stages whose award for the first victory was claimed. */
    onAbyssDungeonInfo: 'awardRecord: int[]',
    onAutoPassAbyssDungeon: 'ret: int, items: ItemInfo[]',
    onChallengeAbyssDungeon: 'ret: int, dungeonId: int',
    onGetAbyssDungeonFirstAward: 'ret: int, dungeonId: int, items: ItemInfo[]',
    onMopUpAbyssDungeon: 'ret: int, items: ItemInfo[]',
  },
});

export const abyssRoom = calls('AbyssDungeonRoom', {
  props: {
    /** Row of AbyssDungeonData. */
    dungeonId: 'int',
  },
});
