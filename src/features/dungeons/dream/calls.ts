import { calls } from '#platform/core/remote/calls';

export const dreamCalls = calls('Player', {
  structs: {
    /** `isGetDrop` is true if the player has received today's reward. */
    FairylandState: { fairylandId: 'int', isGetDrop: 'bool', starNum: 'int' },
    /** `starDrop` tells for each box of the chapter whether it was claimed. */
    FairylandChapterState: { chapterId: 'int', starDrop: 'bool[]' },
  },
  hall: {
    /** Starts the fight for a stage of FairylandData. */
    challengeFairylandDungeon: 'fairylandId: int',
    /** Passes all new stages without a fight for which the player is strong enough. */
    reqAutoPassFairylandDungeon: '',
    /** `index` is the number of the box, from 1. */
    reqGetFairylandDungeonChapterAward: 'chapterId: int, index: int',
    /** Claims today's rewards of the stages with all stars without a fight. */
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
