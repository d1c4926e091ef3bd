/*
 * Generates a dungeon of five chapters with six stages each, where stars earned by speed open
 * chapter boxes. A flat index from 0 to 29 drives the stage rows and their two reward groups,
 * while chapter and box positions drive the box rewards. Chapters and drop groups use the same box
 * ID formula, so they have to change together. The remaining rows describe the room, its time
 * display, the activity page and the messages.
 */
import type { FairylandData } from '#features/dungeons/dream/tables';
import { cycles } from '../activities/hall';
import { coins, gold, item } from '../drops';
import { atOnce } from '../shop/vip';
import { callsToFight, functions, messages, redPoints, table, titles } from '../table';
import { powerAt, reds } from './hall';

const SCENE_TYPE = 11;
const FUNCTION = 62_060;
/**
 * Red point of the dungeon's tab. The point that calls to the fight is placed under it.
 */
const TAB = 20_412;

/** Players can enter the next stage without leaving the room first. */
export const room = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'FairylandRoom',
    canEnterRoom: [1, 11],
    quitUi: 'DungeonView:3',
    winState: '5',
  },
]);

/** Shows the remaining time during the fight, and the time limits for three and two stars. */
export const interfaceParts = table('HomeItemData', [
  {
    id: 2011,
    key: 'FairylandDungeonTimeView',
    createNew: true,
    parent: 'itemGroup2',
    scenes: [SCENE_TYPE],
    showType: { main: 1, other: 1 },
    layout: '{type:1,top:250,left:12}',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '太虚幻境',
    picture: 'moon-orbit',
    level: 27,
    description: '一梦一重山，快意者得三星。',
  },
]);

const dreamPoints = (min: number) => coins(11, min);

/**
 * Each name adds a chapter with six stages. The chapter's position sets its ID and its rewards, so
 * add new names at the end.
 */
const NAMES = ['桃源旧梦', '镜湖月影', '寒山夜雪', '蜃楼残照', '归墟灯火'];
const STAGES = 6;
/** Number of stars for each of a chapter's three boxes. */
const BOXES = [6, 12, 18];
/**
 * The stage index is added to the first two bases, which leaves room for 100 stages, or 16 full
 * chapters, before the ranges meet.
 */
const [FIRST, USUAL, BOX] = [33_000, 33_100, 33_200];

const indices = Array.from({ length: NAMES.length * STAGES }, (_, index) => index);

/** Returns the level of the monsters in a stage. The first stage is 0. */
export const levelOfDream = (index: number): number => 20 + 2 * index;

/**
 * Index 7 gives one 402, three 202 and 20 dream points in group 33007, and two 102, 7900 gold and
 * 5 points in group 33107. Box IDs count through the chapters: the second box of the third chapter
 * is 33200 + 2 * 3 + 1 = 33207, with two 403, six 105 and 60 points.
 */
export const drops = table('DropGroupData', [
  ...indices.flatMap(index => [
    {
      id: FIRST + index,
      data: [
        item(index % 2 ? 402 : 103, 1),
        item(201 + (index % 3), 2 + Math.floor(index / 6)),
        dreamPoints(20),
      ],
    },
    {
      id: USUAL + index,
      data: [item(102, 1 + Math.floor(index / 4)), gold(3000 + 700 * index), dreamPoints(5)],
    },
  ]),
  ...NAMES.flatMap((_, chapter) =>
    BOXES.map((_, box) => ({
      id: BOX + chapter * BOXES.length + box,
      data: [item(403, 1 + box), item(105, (1 + chapter) * (1 + box)), dreamPoints(30 * (1 + box))],
    })),
  ),
]);

/**
 * `preChapterId` is the index, which equals the ID of the chapter before, and 0 for the first
 * chapter.
 */
export const chapters = table(
  'ChapterData',
  NAMES.map((name, index) => ({
    id: index + 1,
    name,
    preChapterId: index,
    star: BOXES.map((num, box) => ({ num, drop: BOX + index * BOXES.length + box })),
  })),
);

/**
 * Index 7 becomes stage 8: section 2, customs 2, `lv` 36, and `preId` 7 for the stage before. The
 * first stage has `preId` 0.
 */
export const stages = table(
  'FairylandData',
  indices.map(
    (index): FairylandData => ({
      id: index + 1,
      section: Math.floor(index / STAGES) + 1,
      customs: (index % STAGES) + 1,
      preId: index,
      lv: 22 + 2 * index,
      x: Math.round(3 * powerAt(levelOfDream(index))),
      starTime: 90,
      starTime1: 60,
      timeLimit2: 30,
      firstDropId: FIRST + index,
      dropId: USUAL + index,
    }),
  ),
);

export const activity = table('ActivityMgrData', [
  {
    id: 5,
    type: 1,
    pageType: 1,
    funcId: FUNCTION,
    order: 25,
    res: 'moon~太虚幻境',
    cycleList: [cycles.always],
    cycleDesc: '全天',
    textLink: 3,
    textLinkParam: 'DungeonView:3',
    showItems: [102, 403],
  },
]);

export const points = redPoints([
  { code: TAB, under: reds.hall },
  {
    code: 20_401,
    under: TAB,
    funcIdList: [FUNCTION],
    playerPropList: ['level'],
    ...callsToFight(SCENE_TYPE),
  },
]);

export const names = titles({ DungeonDreamBoxWindow: '星辰宝箱', DungeonDreamRankView: '星辰榜' });

/**
 * The introduction takes the VIP level from `atOnce.passing`, so it follows a change there. The
 * star limits in it are plain text.
 */
export const texts = messages('幻境', {
  common_auto_challenge_checkbox_label: '自动挑战',
  common_introduction_DungeonDreamViewSkin: `每个幻境每日首次通关有奖。\n通关愈快，得星愈多，最多三星；未满三星者可再战。\n星数集满，可领取章节宝箱。\nVIP${atOnce.passing}起，连续满星的幻境可一键扫荡。`,
  fairyland_box_reward_star_num_desc: '已得{$0}星，还差{color:#c0392b}{$1}{/color}星即可开启',
  fairyland_box_reward_star_num_desc_2: '已得{$0}星',
  fairyland_can_challenge_before_reaching_limit: '需达到{$0}',
  fairyland_can_mop_after_all_pass: '请先以三星通关{$0}',
  fairyland_chapter_star_num_not_enough: '星数不足',
  fairyland_done_today: '今日已通关此幻境',
  fairyland_level_too_low: '等级不足，尚不能入此幻境',
  fairyland_not_at_once: '战力不足，请逐关挑战',
  fairyland_room_need_challenge_pre_round: '请先通关前一幻境',
  fairyland_section_customs: '第{$0}章第{$1}关',
  fairyland_stage_text: '可直达{$0}',
  vip_gift_lock_vipLv: 'VIP等级不足',
});
