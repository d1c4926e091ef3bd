/*
 * Opens the windows with records from the dungeon controllers, newly created items or a fixed id.
 * The controllers are read at opening, so they must exist by then, but not while the modules load.
 */
import { Item } from '#data/items';
import { AbyssCon } from '#features/dungeons/abyss/AbyssCon';
import { FairylandCon } from '#features/dungeons/dream/FairylandCon';
import { TimeChallengeCon } from '#features/dungeons/limitedChallenge/TimeChallengeCon';
import { DungeonCon } from '#features/dungeons/material/DungeonCon';
import type { Openings } from '../index';

/**
 * Leaves out an id for which no item object is returned, so the list can be shorter than `ids`.
 */
const items = (...ids: number[]) => ids.flatMap(id => Item.getItemObject(0, id, 5) ?? []);

export const openings: Openings = {
  LimitedChallengeView: () => ({ id: 1 }),
  // Index 4 selects the fifth round.
  LimitedChallengeWindow: () => TimeChallengeCon.in!.getTimeChallengeInfoById(1)!.roundInfoArr[4],
  DungeonDreamBoxWindow: () => FairylandCon.in!.fairylandChapterHeadNode!.fairylandChapterBoxInfoArr[1],
  StageMapReceiveWindow: () => items(2001, 101, 402),
  DungeonOneStageView: () => ({ firstItems: items(102, 402), passItems: items(24, 101, 201, 103) }),
  DungeonMaterialInfoView: () => DungeonCon.in!.materialList[0],
  DungeonAbyssRewardView: () => AbyssCon.in!._firstRewardList[0],
};
