import { Item } from '#data/items';
import { AbyssCon } from '#features/dungeons/abyss/AbyssCon';
import { FairylandCon } from '#features/dungeons/dream/FairylandCon';
import { DungeonCon } from '#features/dungeons/material/DungeonCon';
import type { Openings } from '../index';

const items = (...ids: number[]) => ids.flatMap(id => Item.getItemObject(0, id, 5) ?? []);

export const openings: Openings = {
  DungeonDreamBoxWindow: () => FairylandCon.in!.fairylandChapterHeadNode!.fairylandChapterBoxInfoArr[1],
  StageMapReceiveWindow: () => items(2001, 101, 402),
  DungeonOneStageView: () => ({ firstItems: items(102, 402), passItems: items(24, 101, 201, 103) }),
  DungeonMaterialInfoView: () => DungeonCon.in!.materialList[0],
  DungeonAbyssRewardView: () => AbyssCon.in!._firstRewardList[0],
};
