import { calls } from '#platform/core/remote/calls';

export const dreamCalls = calls('Player', {
  structs: {
    /**
     * State of a stage. `isGetDrop` is true if the player has received today's reward. `starNum` is the highest number
     * of stars, up to 3; 0 if the player hasn't passed the stage.
     */
    FairylandState: { fairylandId: 'int', isGetDrop: 'bool', starNum: 'int' },
    /** `starDrop` tells for each box of the chapter whether it was claimed. */
    FairylandChapterState: { chapterId: 'int', starDrop: 'bool[]' },
  },
  hall: {
    /**
     * Starts the fight for a stage of FairylandData. After the first victory, the player gets `firstDropId`, and after
     * the first victory of each day `dropId`. The server chooses the experience, and raises `fairylandRecordId`. A
     * stage with three stars can be fought once per day, other stages more often.
     */
    challengeFairylandDungeon: 'fairylandId: int',
    /**
     * Passes new stages with three stars without a fight, up to the first one whose `x` is 0 or above the player's
     * power. The player needs a VIP level with `oneStage`.
     */
    reqAutoPassFairylandDungeon: '',
    /** `index` is the number of the box, from 1. */
    reqGetFairylandDungeonChapterAward: 'chapterId: int, index: int',
    /**
     * Claims today's rewards of the stages with three stars without a fight, up to the first stage with fewer stars.
     * The player needs a VIP level with `canFairylandMop`.
     */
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
