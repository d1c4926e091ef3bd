import { calls } from '#platform/core/remote/calls';

export const dreamCalls = calls('Player', {
  structs: {
    /** `isGetDrop` is true if the player has received today's reward. */
    FairylandState: { fairylandId: 'int', isGetDrop: 'bool', starNum: 'int' },
    /** `starDrop` tells for each box of the chapter whether it was claimed. */
    FairylandChapterState: { chapterId: 'int', starDrop: 'bool[]' },
  },
  hall: {
    challengeFairylandDungeon: 'fairylandId: int',
    reqAutoPassFairylandDungeon: '',
    /** `index` is the number of the box, from 1. */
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
