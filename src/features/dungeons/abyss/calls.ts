import { calls } from '#platform/core/remote/calls';

export const abyssCalls = calls('Player', {
  hall: {
    /** Starts the fight for a stage of AbyssDungeonData. */
    challengeAbyssDungeon: 'dungeonId: int',
    /** Passes all new stages without a fight for which the player is strong enough. */
    reqAutoPassAbyssDungeon: '',
    /** Claims the award for the first victory in a stage. */
    reqGetAbyssDungeonFirstAward: 'dungeonId: int',
    /** Claims today's rewards of the stages up to `maxAbyssDungeonId` without a fight. */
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

export const abyssRoom = calls('AbyssDungeonRoom', { props: { dungeonId: 'int' } });
