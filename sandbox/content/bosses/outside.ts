/*
 * Defines the bosses in the wild that players compete for, chapter by chapter. `outsideFights` is
 * built first, from the chapters, the fixed places and the hero tables; each fight holds the
 * values for the battle together with the row that the client sees. The `OutsideData` table then
 * takes over these rows, and the drop groups are made from the drop IDs in them. The buffs that
 * players can buy are linked to the chapters by ID and by the name of the field that holds their
 * strength.
 */
import type { DropEntry, Tables } from '#data/tables';
import type { OutsideBoss } from '#features/bosses/outside/tables';
import { cycles } from '../activities/hall';
import { heroResources, heroTable } from '../combat';
import { gold, item, itemsIn, jade } from '../drops';
import { Link } from '../pages';
import type { Mood } from '../stages';
import { functions, group, headOf, messages, table, titles } from '../table';
import { lifeAt } from './shared';

const FUNCTION = 62_082;
const SCENE_TYPE = 117;
/**
 * Two tiles across and three down make a map of 1024 by 1536, and all `PLACES` must lie within it.
 */
const TILE = 512;
/** Positions of the bosses on the map. Novice bosses use the first two positions as well. */
const PLACES = [
  [180, 440],
  [860, 440],
  [515, 700],
  [180, 1010],
  [860, 1010],
  [515, 1290],
] as const;

/** Hero IDs of the novice bosses. */
const NOVICES = [2101, 2103];
/** Hero IDs of the normal bosses, in the order of `PLACES`. */
const FOES = [2104, 2107, 2102, 3001, 3002, 3003];
/**
 * Names and pictures come from the shared hero tables. The casts give access to the fields of the
 * full row types.
 */
const heroes = heroTable.rows as Tables['HeroData'];
const looks = heroResources.rows as Tables['HeroResData'];

/**
 * The ID of a chapter is its position, starting at 1. `level` is that of the boss at the first
 * place; the others are derived from it.
 */
const chapters: readonly { name: string; map: Mood; level: number; plan: number; stride?: boolean }[] = [
  { name: '枯藤古道', map: 'autumn', level: 12, plan: 0 },
  { name: '雪岭绝关', map: 'snow', level: 34, plan: 8 },
  { name: '万妖熔谷', map: 'lava', level: 56, plan: 14, stride: true },
];

const DROPS = 85_000;
/**
 * Chapter 1, boss 3 gives 85_103. A ninth chapter would run into the IDs from 85_900 on, which the
 * cross-server boss uses in the same table.
 */
const dropOf = (chapter: number, boss: number) => DROPS + 100 * chapter + boss;
/**
 * The chapter window shows the spoils for worth 1, and the drop groups use higher worths as well.
 */
const spoils = (worth: number): DropEntry[] => [
  item(103, worth),
  item(102, 4 * worth),
  gold(8000 * worth),
  jade(10 * worth),
];

interface OutsideFight {
  readonly name: string;
  readonly heroId: number;
  readonly map: Mood;
  readonly level: number;
  readonly health: number;
  readonly row: OutsideBoss;
}

/** Fights of each chapter, by chapter ID. A fight's position in the list is its ID minus 1. */
export const outsideFights: Readonly<Record<number, readonly OutsideFight[]>> = Object.fromEntries(
  chapters.map(({ map, level: least }, at) => {
    // Object keys and drop IDs use this ID, while `at` starts at 0.
    const chapter = at + 1;
    // Only the first chapter has novice bosses.
    const novices = chapter === 1 ? NOVICES.length : 0;
    // Novice bosses come first, so the first chapter has eight fights and the others six. A new
    // novice boss would shift the IDs and drop groups of the normal ones after it.
    const fights = Array.from({ length: novices + PLACES.length }, (_, index) => {
      const noob = index < novices;
      // Starts again at 0 for the normal bosses. In chapter 1, index 2 is therefore the first
      // normal boss, at place 0.
      const place = noob ? index : index - novices;
      // Each place adds 3 levels: chapter 1 has normal bosses from 12 to 27, and both novices are
      // at level 10.
      const level = noob ? least - 2 : least + 3 * place;
      const heroId = (noob ? NOVICES : FOES)[place];
      // The hero must be in the table, or taking the name from an undefined result throws. A
      // missing picture only falls back to an empty header.
      const { name } = heroes.find(({ id }) => id === heroId)!;
      const row: OutsideBoss = {
        name,
        headIcon: headOf(looks.find(({ id }) => id === heroId)?.header ?? ''),
        position: [...PLACES[place]],
        player: noob ? 1 : 8,
        noob,
        monsterLv: level,
        monsterDrop: dropOf(chapter, index + 1),
      };
      // Health grows with level twice over, since `lifeAt` is multiplied by ten times the level.
      // At level 12 that is 120 times `lifeAt(12)`, whereas a novice boss has 4 times
      // `lifeAt(10)`.
      return { name, heroId, map, level, health: Math.round((noob ? 4 : 10 * level) * lifeAt(level)), row };
    });
    return [chapter, fights];
  }),
);

const [INSPIRING, HEALING] = [62_082, 62_083];
/**
 * The placeholders in `desc` carry the same names as `inspireProperty` and `addHpProperty` in the
 * chapter rows, so they must be renamed together. The healing buff restores half of `maxHp` at
 * once.
 */
export const buffs = table('BuffDataNew', [
  {
    id: INSPIRING,
    name: '鼓舞',
    desc: '攻击 +{$addedValue1}%，持续60秒',
    icon: 'resource/assets/res/icon/buff/buff_鼓舞.png',
    buffType: 2,
    superType: 3,
    existNum: 10,
    duration: [60_000],
    added: [{ attribute: 'paRate', value: [0.1] }],
  },
  {
    id: HEALING,
    name: '疗伤',
    desc: '恢复{$damageDependRate}%生命',
    icon: 'resource/assets/res/icon/buff/buff_疗伤.png',
    buffType: 2,
    duration: [100],
    instantEffect: true,
    damage: { effectType: 2, dependTargetType: 1, dependAttr: 'maxHp', dependRate: [0.5] },
  },
]);

/**
 * Chapters share all prices and waiting times. `resurgence` and `resurgenceType` are parallel
 * lists and need the same length.
 */
export const rows = table(
  'OutsideData',
  chapters.map(({ name, plan, stride }, at) => ({
    id: at + 1,
    name,
    planLevel: plan,
    stride,
    ...{ inspireId: INSPIRING, inspireCd: 10_000, inspireProperty: 'addedValue1', inspirePrice: 10 },
    ...{ addHpId: HEALING, addHpCd: 20_000, addHpProperty: 'damageDependRate', addHpPrice: 20 },
    heights: [TILE, TILE, TILE],
    widths: [TILE, TILE],
    reward: itemsIn(spoils(1)),
    resurgence: [10, 20, 40],
    resurgenceType: [2, 2, 2],
    aiAttack: [8, 20] as [number, number],
    datas: outsideFights[at + 1].map(({ row }) => row),
  })),
);

/**
 * Object keys are strings, so the chapter is converted before adding; otherwise `+` would join
 * text. Worth is 1 for novices and 2 for normal bosses in chapter 1, up to 4 in chapter 3.
 */
export const drops = table(
  'DropGroupData',
  Object.entries(outsideFights).flatMap(([chapter, fights]) =>
    fights.map(({ row: { monsterDrop, noob } }) => ({
      id: monsterDrop!,
      data: spoils(Number(chapter) + (noob ? 0 : 1)),
    })),
  ),
);

export const parameters = table('SystemParamData', {
  S_BOSS_TIMES: 5,
  S_BOSS_CHALLENGE_CD: 30_000,
  S_BOSS_HELP_CD: 60_000,
  OUTSIDE_GIVE_HAND_TIMES: 3,
});

export const room = table('RoomData', [
  { id: SCENE_TYPE, roomName: 'SBossRoom', isShowBattleName: true, quitUi: 'OutSideView', failState: '3' },
]);

export const opening = functions([
  { id: FUNCTION, name: '野外首领', picture: 'wolf-howl', level: 7, isShowType: [] },
]);

export const activity = table('ActivityMgrData', [
  {
    id: 82,
    type: 1,
    pageType: 1,
    funcId: FUNCTION,
    order: 8,
    res: 'wolf~野外首领',
    cycleList: [cycles.always],
    cycleDesc: '全天',
    textLink: Link.OPEN_PANEL,
    textLinkParam: 'OutSideView',
    rules: '荒野首领由众人共同争夺，首领倒下时的归属者独得重赏。<br/>击倒归属者，便可夺其归属。',
    showItems: itemsIn(spoils(1)),
  },
]);

export const homeItem = table('HomeItemData', [
  {
    id: 1040,
    key: 'OutSideRoomView',
    createNew: true,
    parent: 'itemGroup2',
    scenes: [SCENE_TYPE],
    showType: { other: 1 },
    layout: '{type:1,top:250,left:12}',
  },
]);

export const marks = group('ui_rows', {
  outSide_mark_3: 'assets/res/text/wz_助敌.png',
  outSide_mark_6: 'assets/res/text/wz_相助.png',
});

export const windowTitles = titles({ OutSideView: '野外首领', OutSideSwitchView: '选择战场' });

export const texts = messages('野外首领', {
  common_help_times: '援助次数 {$0}',
  s_boss_battle_killer: '败于 {$0} 之手',
  s_boss_cannot_join_self: '不可援助自己',
  s_boss_full: '此处已人满为患',
  s_boss_gone: '首领尚未归来',
  s_boss_healthy: '少侠并未受伤',
  s_boss_has_helper: '已有同门前来相助',
  s_boss_help: '{0}正与{1}苦战！{linkText:EXEC_FUNCTION:reqOutSideBossHelp:{2}}前往相助{/linkText}',
  s_boss_help_cd: '{$0}秒后方可再次求援',
  s_boss_help_over: '战斗已经结束',
  s_boss_ui_buy_add_hp: '疗伤',
  s_boss_ui_buy_inspire: '鼓舞士气',
  s_boss_ui_cd: '休整 {$0}秒',
  s_boss_ui_fail: '放弃({$0})',
  s_boss_ui_num: '{$0}/{$1}人争夺',
  s_boss_ui_refresh_time: '{$0}后归来',
  s_boss_ui_stage: '第{$0}战场',
  world_boss_agent_not_dead: '少侠尚可一战',
});
