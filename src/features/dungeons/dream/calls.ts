import { calls } from '#platform/core/remote/calls';

export const dreamCalls = calls('Player', {
  structs: {
    /** Whether today's pass of a stage is used up, and its best stars. */
    FairylandState: { fairylandId: 'int', isGetDrop: 'bool', starNum: 'int' },
    /** The boxes that were claimed, in their order. */
    FairylandChapterState: { chapterId: 'int', starDrop: 'bool[]' },
  },
  hall: {
    challengeFairylandDungeon: 'fairylandId: int',
    reqAutoPassFairylandDungeon: '',
    reqGetFairylandDungeonChapterAward: 'chapterId: int, index: int',
    reqMopUpFairylandDungeon: '',
  },
  client: {
    onFairylandDungeonInfo: 'list: FairylandState[]',
    onFairylandDungeonChapterInfo: 'list: FairylandChapterState[]',
    onChallengeFairylandDungeon: 'ret: int, fairylandId: int',
    onAutoPassFairylandDungeon:
      'ret: int, mopUpIds: int[], exp: int48, items: ItemInfo[], firstItems: ItemInfo[]',
    onGetFairylandDungeonChapterAward: 'ret: int, chapterId: int, index: int, items: ItemInfo[]',
    onMopUpFairylandDungeon: 'ret: int, ids: int[], items: ItemInfo[]',
  },
});
