/*
 * Builds the content of two boss towers from one handwritten list of stages. `fightingAs` passes
 * each stage's bosses through `named` to give them hero IDs, and `rowsOf` then turns the resulting
 * `towers` into table rows with levels, drop chances and return times. Only the soul tower has
 * first-kill rewards, whose IDs come from `firstDropOf` in both the boss rows and the drop groups.
 * Stage order matters throughout, because IDs and chances are computed from positions.
 */
import type { TowerRow } from '#features/dungeons/demonTowers/tables';
import { hallPages } from '../activities/hall';
import { named } from '../combat';
import { item } from '../drops';
import type { Mood } from '../stages';
import { functions, messages, redPoints, roundHeadOf, table, titles } from '../table';
import { powerAt } from './hall';

/**
 * Function IDs, used for the opening rows, the activities and the red points. The scene IDs below
 * identify the rooms and limit the panels.
 */
const [DARK, SOUL] = [62_081, 62_083];
const [DARK_SCENE, SOUL_SCENE] = [28, 29];
const EXEC_FUNCTION = 16;
const FIRST_DROPS = 62_083_000;
/** Tower power (stamina) that a player needs to call a boss. */
const VIT = 10;

/**
 * Shared by both rooms, so each of them lists itself and the other tower.
 */
const towerRoom = { canEnterRoom: [DARK_SCENE, SOUL_SCENE] };
export const rooms = table('RoomData', [
  { id: DARK_SCENE, roomName: 'DarkTowerRoom', ...towerRoom },
  { id: SOUL_SCENE, roomName: 'SoulTowerRoom', ...towerRoom },
]);

const tower = (id: number, name: string, picture: string, level: number, description: string) => ({
  ...{ id, name, picture, level, description },
});
export const opening = functions([
  tower(DARK, '黑塔', 'watchtower', 46, '黑塔之中首领盘踞，以体力相邀，逐一斩之。'),
  tower(SOUL, '镇魂塔', 'stone-tower', 57, '塔镇百魂，首杀必有重赏。'),
]);

const activity = (
  id: number,
  funcId: number,
  res: string,
  order: number,
  link: string,
  showItems: number[],
) => ({
  ...{ id, funcId, res, order, showItems },
  type: 1,
  pageType: 1,
  cycleList: [1],
  cycleDesc: '全天',
  textLink: EXEC_FUNCTION,
  textLinkParam: link,
});
export const activities = table('ActivityMgrData', [
  activity(621, DARK, 'tower~黑塔', 42, 'reqEnterDarkTower', [102, 103, 402]),
  activity(623, SOUL, 'abyss~镇魂塔', 44, 'reqEnterSoulTower', [105, 110, 403]),
]);

/**
 * A boss as written by hand. The level is missing on purpose of brevity: it follows from the
 * stage's level and the boss's position.
 */
interface Boss {
  readonly name: string;
  /**
   * Hero on which the boss is based. `fightingAs` passes it to `named` together with the first ID
   * for the stage.
   */
  readonly heroId: number;
  /**
   * Picture name from which `rowsOf` makes the path of the round head icon.
   */
  readonly res: string;
  /**
   * Quality, used as an index into `AWAY`. It must stay between 0 and 6, or the return time
   * becomes NaN. It also raises the first-kill reward.
   */
  readonly color: number;
}

interface Stage {
  readonly name: string;
  /**
   * Serves both as the level required of the player (`roleLv`) and as the level of the first boss.
   */
  readonly level: number;
  /**
   * Goes into `planLevel` as an additional condition for entering. Only the top of the dark tower
   * sets it; elsewhere the row gets undefined.
   */
  readonly plan?: number;
  /**
   * Not part of the table rows. It stays in the exported `towers`, as do the monsters.
   */
  readonly map: Mood;
  readonly monsters: readonly number[];
  readonly bosses: readonly Boss[];
}

/**
 * These constants pair a base hero with its picture, so that a boss which appears in several
 * stages differs only in name and quality.
 */
const wolf = { heroId: 2101, res: 'wolf_1' };
const golem = { heroId: 2102, res: 'golem_1' };
const bat = { heroId: 2103, res: 'bat_1' };
const snake = { heroId: 2104, res: 'snake_1' };
const ghost = { heroId: 2105, res: 'ghost_1' };
const fox = { heroId: 2107, res: 'fox_1' };
const king = { heroId: 3001, res: 'boss_king_1' };
const dragon = { heroId: 3002, res: 'boss_dragon_1' };
const phoenix = { heroId: 3003, res: 'boss_phoenix_1' };

/**
 * Append new stages at the end of a tower. Inserting one shifts the row IDs, the hero IDs and, in
 * the soul tower, the first-kill groups of the stages after it.
 */
const stages: Readonly<Record<'DarkTower' | 'SoulTower', readonly Stage[]>> = {
  DarkTower: [
    {
      ...{ name: '黑塔 · 一层', level: 26, map: 'moon', monsters: [2003, 2005] },
      bosses: [
        { name: '夜行狼首', color: 2, ...wolf },
        { name: '吸血蝠魔', color: 3, ...bat },
        { name: '黑塔守卫', color: 4, ...golem },
      ],
    },
    {
      ...{ name: '黑塔 · 二层', level: 38, map: 'storm', monsters: [2004, 2009] },
      bosses: [
        { name: '幽影', color: 2, ...ghost },
        { name: '毒牙蛇君', color: 3, ...snake },
        { name: '九尾妖狐', color: 4, ...fox },
        { name: '铁冠鬼王', color: 5, ...king },
      ],
    },
    {
      ...{ name: '黑塔 · 三层', level: 52, map: 'snow', monsters: [2010, 2002] },
      bosses: [
        { name: '冰原狼王', color: 3, ...wolf },
        { name: '寒铁巨傀', color: 4, ...golem },
        { name: '玄冰青蛟', color: 5, ...dragon },
      ],
    },
    {
      ...{ name: '黑塔 · 四层', level: 66, map: 'lava', monsters: [2009, 2007] },
      bosses: [
        { name: '熔心蛇君', color: 4, ...snake },
        { name: '炼狱鬼王', color: 5, ...king },
        { name: '焚塔赤凰', color: 6, ...phoenix },
      ],
    },
    {
      ...{ name: '黑塔 · 塔顶', level: 80, plan: 15, map: 'sunset', monsters: [2010, 2008] },
      bosses: [
        { name: '万影之主', color: 5, ...ghost },
        { name: '吞日青蛟', color: 6, ...dragon },
      ],
    },
  ],
  SoulTower: [
    {
      ...{ name: '镇魂塔 · 一层', level: 34, map: 'bamboo', monsters: [2005, 2003] },
      bosses: [
        { name: '徘徊怨魂', color: 2, ...ghost },
        { name: '失心狼灵', color: 3, ...wolf },
        { name: '执念狐仙', color: 4, ...fox },
      ],
    },
    {
      ...{ name: '镇魂塔 · 二层', level: 48, map: 'lake', monsters: [2004, 2010] },
      bosses: [
        { name: '沉渊蛇魂', color: 3, ...snake },
        { name: '石中残魂', color: 4, ...golem },
        { name: '溺海蛟魂', color: 5, ...dragon },
      ],
    },
    {
      ...{ name: '镇魂塔 · 三层', level: 62, map: 'desert', monsters: [2009, 2002] },
      bosses: [
        { name: '嗜血蝠灵', color: 4, ...bat },
        { name: '不朽王魂', color: 5, ...king },
        { name: '涅槃凰魂', color: 6, ...phoenix },
      ],
    },
  ],
};

/**
 * Each stage starts a block of ten hero IDs: the dark tower's stages start at 6210001, 6210011,
 * 6210021 and so on. The spread comes first so that the bosses with their new IDs replace the
 * handwritten ones. `rowsOf` still reads the name, quality and picture from them.
 */
const fightingAs = (first: number, tower: readonly Stage[]) =>
  tower.map((stage, index) => ({ ...stage, bosses: named(first + 10 * index, stage.bosses) }));
/** Stages of both towers, with the hero IDs of their bosses. */
export const towers = {
  DarkTower: fightingAs(6_210_001, stages.DarkTower),
  SoulTower: fightingAs(6_230_001, stages.SoulTower),
} as const;

/** Items that bosses drop. `chances` are the chances in the first stage in percent; each further stage adds `rise`. */
const YIELDS = {
  DarkTower: { reward: [101, 102, 103, 402], chances: [100, 50, 12, 4], rise: [0, 10, 8, 4] },
  SoulTower: { reward: [105, 110, 403], chances: [100, 50, 5], rise: [0, 15, 5] },
} as const;

/** Minutes until a boss reappears, by its quality. */
const AWAY = [0, 1, 2, 4, 8, 15, 30];
/**
 * Both arguments count from 1, so the third boss of the second stage has 62083023. A tenth boss
 * would take a number that looks like the next stage, and an eleventh would collide with its first
 * boss.
 */
const firstDropOf = (stage: number, boss: number) => FIRST_DROPS + 10 * stage + boss;

/**
 * In the dark tower's second stage, at level 38, the bosses have the levels 38, 40, 42 and 44, and
 * their power follows from these. The last has quality 5 and returns after 60 * 15 = 900 seconds.
 */
const rowsOf = (name: keyof typeof towers): TowerRow[] =>
  towers[name].map(({ name: stageName, level, plan, bosses }, index) => {
    // The three lists are matched by position and need the same length.
    const { reward, chances, rise } = YIELDS[name];
    // The top of the dark tower has index 4 and thus the chances 100, 90, 44 and 20; the third
    // soul stage has 100, 80 and 15. Nothing caps the sum, so check the limit of 100 percent
    // before adding stages.
    const probability = chances.map((chance, at) => chance + rise[at] * index);
    // Used for the stage and for each of its bosses, so they show the same items and chances. The
    // spread makes an ordinary array of the readonly list.
    const yields = { reward: [...reward], probability };
    return {
      id: index + 1,
      name: stageName,
      time: 120,
      roleLv: level,
      planLevel: plan,
      vit: VIT,
      ...yields,
      datas: bosses.map((boss, at) => ({
        name: boss.name,
        bossLevel: level + 2 * at,
        color: boss.color,
        time: 60 * AWAY[boss.color],
        headIcon: `resource/${roundHeadOf(boss.res)}`,
        power: powerAt(level + 2 * at),
        ...yields,
        ...(name === 'SoulTower' && { firstDrop: firstDropOf(index + 1, at + 1) }),
      })),
    };
  });
export const darkStages = table('DarkTowerData', rowsOf('DarkTower'));
export const soulStages = table('SoulTowerData', rowsOf('SoulTower'));

/**
 * Indices start at 0 here, hence the + 1 to reach the IDs that the boss rows name. The third boss
 * of the third stage has quality 6 at stage level 62 and gives 6 + 3 = 9 of item 108.
 */
export const firstDrops = table(
  'DropGroupData',
  towers.SoulTower.flatMap(({ bosses, level }, stage) =>
    bosses.map(({ color }, boss) => ({
      id: firstDropOf(stage + 1, boss + 1),
      data: [item(108, color + Math.floor(level / 20))],
    })),
  ),
);

/**
 * Sets the daily limit of both towers and the number of pill messages in `texts`, which keeps the
 * wording in line with the limit.
 */
const PILLS_A_DAY = 10;
export const parameters = table('SystemParamData', {
  VIT_MAX_NUM: PILLS_A_DAY,
  SOUL_TOWER_VIT_MAX_NUM: PILLS_A_DAY,
});

/**
 * 20615 sits below 20614 and has no function of its own, while the soul tower's point hangs
 * elsewhere in the tree.
 */
export const points = redPoints([
  { code: 20_614, under: hallPages.daily, funcIdList: [DARK] },
  { code: 20_615, under: 20_614 },
  { code: 120_110, under: 1, funcIdList: [SOUL] },
]);

/**
 * Both panels use the same position, which works because each is restricted to its own scene.
 */
const panel = (id: number, key: string, scene: number) => ({
  ...{ id, key },
  createNew: true,
  parent: 'itemGroup2',
  scenes: [scene],
  showType: { main: 1, other: 1 },
  layout: '{type:1,top:250,hc:0}',
});
export const interfaceParts = table('HomeItemData', [
  panel(2081, 'DarkTowerRoomView', DARK_SCENE),
  panel(2083, 'SoulTowerRoomView', SOUL_SCENE),
]);

/**
 * Gives both towers the same four window titles. The keys are put together from the tower name,
 * such as DarkTowerBossView, so they must match the names of the views.
 */
export const names = titles(
  Object.fromEntries(
    ['DarkTower', 'SoulTower'].flatMap(name => [
      [`${name}StageView`, '选择塔层'],
      [`${name}BossView`, '塔中首领'],
      [`${name}BagView`, '塔中所得'],
      [`${name}UseItemView`, '补充体力'],
    ]),
  ),
);

/**
 * The pill messages cover 0 to 10 pills left, eleven keys in total. 0 is falsy and selects the
 * text which says that today's pills are used up.
 */
export const texts = messages('黑塔', {
  118032: '体力 {$0}',
  common_countdown_label: '剩余 {$0}',
  common_killed: '已被击败',
  dark_tower_boss_need_power: '每次挑战需体力 {$0}',
  dark_tower_has_boss: '正与首领交战',
  dark_tower_no_reward: '塔中尚无所得',
  dark_tower_power_not_enough: '体力不足',
  dark_tower_power_num_label: '体力 {$0}',
  dark_tower_stage_awake: '计划进至第{$0}阶后开启',
  dark_tower_stage_level: '{$0}级开启',
  dark_tower_stage_playing: '正在此层',
  dark_tower_use_item_times_max: '今日不能再补充体力了',
  // Messages for each number of power pills that the player can still use today.
  ...Object.fromEntries(
    Array.from({ length: PILLS_A_DAY + 1 }, (_, left) => [
      `tower_pills_left_${left}`,
      left ? `今日只能再服用${left}颗` : `每日最多服用${PILLS_A_DAY}颗，今日已经服完`,
    ]),
  ),
  item_is_not_batch: '此物每次只能使用一个',
  soul_tower_power_not_enough: '镇魂塔体力不足',
  tower_boss_away: '首领尚未归来',
  tower_stage_closed: '尚不能进入这一层',
});
