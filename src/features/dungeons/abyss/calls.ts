import { calls } from '#platform/core/remote/calls';

export const abyssCalls = calls('Player', {
  hall: {
    challengeAbyssDungeon: 'dungeonId: int',
    reqAutoPassAbyssDungeon: '',
    reqGetAbyssDungeonFirstAward: 'dungeonId: int',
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
