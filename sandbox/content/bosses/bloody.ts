/*
 * Defines the chapters and stages of a team battle, with their monsters, rewards and texts. `all`
 * is the source for the rest: `bloodyFight` derives the fight of a stage from it, while the
 * chapter and drop tables are built from the same list. Chapter and stage IDs are positions that
 * start at 1. `groupOf` turns them into drop group IDs, which is how a stage row finds its
 * rewards.
 */
import { gold, item, jade } from '../drops';
import { powerAt } from '../dungeons/hall';
import { reds } from '../dungeons/team';
import type { Mood } from '../stages';
import { functions, headOf, messages, redPoints, table, titles } from '../table';

const FUNCTION = 60_070;
const SCENE_TYPE = 103;
/**
 * Must equal the length of `NAMES`. `NAMES` decides how many stages the tables have, and this
 * number decides which stage gets the last boss.
 */
const STAGES = 6;
const [BOUND_INGOT, BOX_PRICE] = [2, 50];
const GOLD_ITEM = 13;

export const room = table('RoomData', [
  { id: SCENE_TYPE, roomName: 'BloodyBattleRoom', isShowBattleName: true, canEnterRoom: [SCENE_TYPE] },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '浴血之战',
    picture: 'bloody-sword',
    level: 54,
    description: '三人浴血，一战封神。',
  },
]);

interface Chapter {
  readonly name: string;
  readonly map: Mood;
  /** Level of the monsters in the first stage. Each further stage adds `RISE` levels. */
  readonly level: number;
  /**
   * Chapters without a plan leave `planLv` undefined in their row.
   */
  readonly plan?: number;
  readonly boss: string;
}

const all: readonly Chapter[] = [
  { name: '血染荒村', map: 'autumn', level: 28, boss: 'wolf_1' },
  { name: '断刃峡谷', map: 'desert', level: 38, boss: 'golem_1' },
  { name: '赤炼魔窟', map: 'lava', level: 48, boss: 'snake_1' },
  { name: '寒骨雪原', map: 'snow', level: 58, boss: 'ghost_1' },
  { name: '万妖王庭', map: 'sunset', level: 68, plan: 12, boss: 'fox_1' },
  { name: '天魔血海', map: 'storm', level: 78, plan: 15, boss: 'bat_1' },
];
/**
 * Read one character at a time, by chapter index, so a further chapter needs a further character
 * here.
 */
const NUMBERS = '一二三四五六';
const NAMES = ['前哨', '伏兵', '血阵', '狂徒', '守将', '魔首'];
/**
 * Pictures for the first five stages. The sixth has no entry, so the chapter row falls back to
 * `LAST_FIGURES`.
 */
const FIGURES = ['wolf_1', 'bat_1', 'snake_1', 'golem_1', 'fox_1'];
const KINDS = [2001, 2006, 2004, 2008, 2010, 2002, 2003];
const SMALL_BOSSES = [2101, 2103, 2104, 2102, 2107];
const LAST_BOSSES = [3001, 3002, 3003];
const LAST_FIGURES = ['boss_king_1', 'boss_dragon_1', 'boss_phoenix_1'];
/**
 * With six stages, a chapter climbs 10 levels: the first one goes from 28 to 38, which is where
 * the second one starts.
 */
const RISE = 2;

/** Returns the map, level and monsters of a stage. */
export function bloodyFight(chapterId: number, stageId: number) {
  // The IDs are not checked. A chapter ID outside 1 to 6 makes this line throw.
  const { level, map } = all[chapterId - 1];
  // Chapter and stage together pick the monsters, so neighbouring stages differ. Chapter 1, stage
  // 1 gives 2, hence entries 2 and 5 of `KINDS`: 2004 and 2002. The two are always different,
  // because an offset of 3 cannot wrap round to the same place in a list of seven.
  const at = chapterId + stageId;
  return {
    map,
    level: level + RISE * (stageId - 1),
    boss: stageId === STAGES ? LAST_BOSSES[chapterId % LAST_BOSSES.length] : SMALL_BOSSES[stageId - 1],
    kinds: [KINDS[at % KINDS.length], KINDS[(at + 3) % KINDS.length]],
  };
}

const [SHOWN, FIRST, USUAL, BOX] = [0, 1, 2, 3];
/**
 * The digits hold chapter, stage and kind: the box of chapter 2, stage 3 is 6_007_233. Stage 0
 * stands for the chapter as a whole. Stage and kind must stay below 10, or IDs would collide.
 */
const groupOf = (chapterId: number, stageId: number, kind: number) =>
  6_007_000 + 100 * chapterId + 10 * stageId + kind;

export const chapters = table(
  'BloodyBattleData',
  all.map(({ name, level, plan, boss }, index) => {
    const id = index + 1;
    // `preId` is the ID of the chapter before, and 0 for the first. `power` uses the same level as
    // `bloodyFight`, because `stage` starts at 0 here.
    return {
      id,
      chapterName: name,
      preId: index,
      title: `第${NUMBERS[index]}章`,
      bossPic: headOf(boss),
      planLv: plan,
      showRewardItem: groupOf(id, 0, SHOWN),
      items: NAMES.map((stageName, stage) => ({
        id: stage + 1,
        stageName,
        bossPic: FIGURES[stage] ?? LAST_FIGURES[id % LAST_FIGURES.length],
        firstDropId: groupOf(id, stage + 1, FIRST),
        passDropId: groupOf(id, stage + 1, USUAL),
        boxDropId: groupOf(id, stage + 1, BOX),
        helpDropId: groupOf(id, stage + 1, USUAL),
        showRewardItem: [102, 110, GOLD_ITEM],
        power: powerAt(level + RISE * stage),
      })),
    };
  }),
);

export const drops = table(
  'DropGroupData',
  all.flatMap((_, index) => {
    const stages = NAMES.map((__, stage) => {
      // Scales the rewards: 1 in the very first stage, 16 in the last stage of chapter 6. A new
      // chapter starts below the end of the one before, as chapter 1 ends at 6 and chapter 2
      // starts at 3.
      const worth = 2 * index + stage + 1;
      return {
        first: [item(103, worth), jade(5 * worth)],
        usual: [item(102, worth), item(110, 1 + index), gold(6000 * worth)],
        box: [item(103, 1 + index), item(402), item(101, 5 * worth)],
      };
    });
    // The last stage stands for the chapter in the preview. Its first and usual rewards make five
    // entries, so the cut to four leaves out the gold.
    const last = stages.at(-1)!;
    return [
      // The window of the bloody battle shows at most four rewards.
      { id: groupOf(index + 1, 0, SHOWN), data: [...last.first, ...last.usual].slice(0, 4) },
      ...stages.flatMap(({ first, usual, box }, stage) => [
        { id: groupOf(index + 1, stage + 1, FIRST), data: first },
        { id: groupOf(index + 1, stage + 1, USUAL), data: usual },
        { id: groupOf(index + 1, stage + 1, BOX), data: box },
      ]),
    ];
  }),
);

export const parameters = table('SystemParamData', {
  BLOODY_BATTLE_HELP_NUM: 3,
  BLOODY_BATTLE_BOX_OPEN_COST: { money: { 1: { moneyType: BOUND_INGOT, num: BOX_PRICE } } },
});

export const points = redPoints([
  { code: reds.bloody, under: reds.entry, funcIdList: [FUNCTION] },
  { code: 20_309, under: reds.bloody, numType: 3, numTypeParam: 'BloodyBattleData' },
]);

export const names = titles({ BossBloodyRoomView: '浴血之战', BossBloodyOpenBoxView: '血战宝匣' });

export const texts = messages('浴血之战', {
  blood_awake_level_desc: '计划进至第{$0}阶',
  bloody_battle_in_fighting: '正在浴血之战中',
  bloody_box_closed: '通关之后方可开启，每日一次',
  bloody_invite_msg: '{$0}邀你共赴{$1}第{$2}关，是否前往？',
  bloody_mop_all_closed: '通关第三章后方可一键扫荡',
  bloody_nothing_to_mop: '暂无可扫荡的关卡',
  bloody_open_box_msg: '开启宝匣',
  bloody_stage_closed: '请先通过前面的关卡',
  function_not_opened: '功能尚未开启',
});
