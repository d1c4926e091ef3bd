/*
 * Generates a dungeon of 30 stages from formulas over the stage index, together with its room,
 * reward groups, icons and messages. Monster level, power, daily reward and first-victory reward
 * all derive from that index, which starts at 0, while the stage IDs start at `FIRST`. The stage
 * rows and the drop groups share `isAwarded` and the ID bases, so a reward named by a stage has a
 * matching group.
 */
import type { AbyssDungeonData } from '#features/dungeons/abyss/tables';
import { gold, item } from '../drops';
import { callsToFight, functions, messages, redPoints, table } from '../table';
import { powerAt, reds } from './hall';

const SCENE_TYPE = 18;
const FUNCTION = 62_050;

export const room = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'AbyssDungeonRoom',
    hpType: 3,
    isShowBattleName: true,
    canEnterRoom: [1, 18],
    quitUi: 'DungeonView:4',
    winState: '3',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '无底深渊',
    picture: 'underground-cave',
    level: 38,
    description: '愈深愈暗，愈暗愈珍。',
  },
]);

const STAGES = 30;
const FIRST = 10_001;
/**
 * The stage index is added to both bases. They lie 100 apart, so the two ranges of drop groups
 * would collide with more than 100 stages.
 */
const AWARDS = 32_000;
const USUAL = 32_100;
/** Every third stage has a reward for the first victory. */
const AWARDED = 3;

/** Hero IDs of the monsters. Two of them appear in each stage. */
export const guards = [2005, 2008, 2003, 2010, 2009] as const;

/**
 * Runs from 22 in the first stage to 80 in the last, index 29.
 */
export const levelOfStage = (index: number): number => 22 + 2 * index;
/** Returns the ID of the drop group with a stage's daily reward. */
export const usualDrop = (index: number): number => USUAL + index;

const indices = Array.from({ length: STAGES }, (_, index) => index);
/**
 * True for the indices 2, 5, 8 and so on up to 29, which are the stages 3, 6, 9 to 30.
 */
const isAwarded = (index: number) => index % AWARDED === AWARDED - 1;

/**
 * First-victory groups keep the stage index in their ID, so the IDs have gaps: 32002, 32005,
 * 32008. Index 5 is odd and gives one 402, one 103 and two 203; the daily group of the same stage
 * gives six 105 and 9000 gold.
 */
export const drops = table('DropGroupData', [
  ...indices.map(index => ({
    id: usualDrop(index),
    data: [item(105, 1 + index), gold(4000 + 1000 * index)],
  })),
  ...indices.filter(isAwarded).map(index => ({
    id: AWARDS + index,
    data: [item(index % 2 ? 402 : 403, 1), item(103, 1 + Math.floor(index / 6)), item(203, 2)],
  })),
]);

/**
 * Index 5 becomes stage 10006 with monsters of level 32 and picture yao_2005, as the five guards
 * repeat. `relevance` groups the stages by tens, from 1 to 3. Stages without an award get no
 * `firstDropId`, because spreading false adds nothing.
 */
export const stages = table(
  'AbyssDungeonData',
  indices.map(
    (index): AbyssDungeonData => ({
      id: FIRST + index,
      name: `深渊${index + 1}层`,
      relevance: 1 + Math.floor(index / 10),
      x: Math.round(3 * powerAt(levelOfStage(index))),
      res: `yao_${guards[index % guards.length]}`,
      ...(isAwarded(index) && {
        firstDropId: AWARDS + index,
        firstDropText: `通关第${index + 1}层，可得首通大奖`,
      }),
    }),
  ),
);

/**
 * Each round is the ID right after a block of ten stages: 10011 follows the tenth stage, and 10031
 * follows the last one.
 */
export const icons = table('SystemParamData', {
  ABYSS_DUNGEON_RES: [
    { round: FIRST + 10, icon: 'abyss_1' },
    { round: FIRST + 20, icon: 'abyss_2' },
    { round: FIRST + 30, icon: 'abyss_3' },
  ],
});

export const points = redPoints([
  { code: 20_402, under: reds.hall, funcIdList: [FUNCTION], ...callsToFight(SCENE_TYPE) },
]);

export const texts = messages('深渊', {
  aby_dungeon_difficulty: '普通,困难,噩梦',
  aby_dungeon_has_mop_up: '今日暂无可扫荡的层数',
  abyss_not_at_once: '战力不足，请逐层挑战',
  abyss_pass_label: '可直通{$0}',
  common_alert_sure_sure: '确 定',
  common_auto_fight_label: '自动挑战',
  msg_abyss_reward_title: '{$0}首通奖励',
});
