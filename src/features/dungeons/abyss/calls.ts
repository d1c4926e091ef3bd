import { calls } from '#platform/core/remote/calls';

export const abyssCalls = calls('Player', {
  hall: {
    challengeAbyssDungeon: 'dungeonId: int',
    reqAutoPassAbyssDungeon: '',
    reqGetAbyssDungeonFirstAward: 'dungeonId: int',
    reqMopUpAbyssDungeon: '',
  },
  client: {
    /** Stages whose first-pass award was claimed. */
    onAbyssDungeonInfo: 'awardRecord: int[]',
    onAutoPassAbyssDungeon: 'ret: int, items: ItemInfo[]',
    onChallengeAbyssDungeon: 'ret: int, dungeonId: int',
    onGetAbyssDungeonFirstAward: 'ret: int, dungeonId: int, items: ItemInfo[]',
    onMopUpAbyssDungeon: 'ret: int, items: ItemInfo[]',
  },
});

export const abyssRoom = calls('AbyssDungeonRoom', { props: { dungeonId: 'int' } });
