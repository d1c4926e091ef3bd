/*
 * Defines the bosses that a player fights alone, and the chests that they drop. The level of a
 * boss decides nearly everything: `chestAt` picks the chest by it, and the drop and boss tables
 * derive amounts and previews from it. A chest is an item whose ID is also the ID of the drop
 * group with its contents. Boss IDs and their drop IDs are positions in `personalBosses`, so new
 * bosses belong at the end of the list.
 */
import { named } from '../combat';
import { gold, item, jade } from '../drops';
import { reds } from '../dungeons/hall';
import { effects, goods } from '../goods';
import type { Mood } from '../stages';
import { functions, headOf, messages, redPoints, table } from '../table';

const SCENE_TYPE = 7;
const FUNCTION = 60_020;
const DROPS = 60_400;
/**
 * Chest IDs count up from here, one for each entry of `hoards`, so seven IDs are in use.
 */
const FIRST_CHEST = 4301;
/** Minimum level of the bosses that always drop the awakening item. */
const LAST = 52;
/** ID of the item that is used for awakening. */
const AWAKENING = 3942;
/**
 * Bosses of this type drop extra jade, twice their level.
 */
const CARD = 2;
const VIP = 4;

interface Boss {
  readonly name: string;
  readonly res: string;
  readonly heroId: number;
  readonly level: number;
  readonly map: Mood;
  /**
   * Bosses without a type count as type 1 in the boss table. In the drop table the field stays
   * undefined, so they get no extra jade.
   */
  readonly type?: number;
  readonly vip?: number;
}

/** Personal bosses. The ID of a boss is its position, starting at 1. */
export const personalBosses = named<Boss>(6_002_001, [
  { name: '啸月狼王', res: 'wolf_1', heroId: 2101, level: 12, map: 'moon' },
  { name: '撼地石魔', res: 'golem_1', heroId: 2102, level: 16, map: 'desert' },
  { name: '噬魂蝠母', res: 'bat_1', heroId: 2103, level: 21, map: 'storm' },
  { name: '碧磷蛇君', res: 'snake_1', heroId: 2104, level: 27, map: 'bamboo' },
  { name: '九幽魂主', res: 'ghost_1', heroId: 2105, level: 34, map: 'snow' },
  { name: '赤焰狐仙', res: 'fox_1', heroId: 2107, level: 42, map: 'lava' },
  { name: '山鬼王', res: 'boss_king_1', heroId: 3001, level: 52, map: 'sunset' },
  { name: '月下鹤仙', res: 'crane_1', heroId: 2110, level: 20, map: 'lake', type: CARD },
  { name: '聚宝金甲虫', res: 'beetle_1', heroId: 2109, level: 20, map: 'autumn', type: CARD },
  { name: '千年菇王', res: 'mushroom_1', heroId: 2106, level: 30, map: 'cherry', vip: 3 },
  { name: '青蛟', res: 'boss_dragon_1', heroId: 3002, level: 45, map: 'lake', type: VIP, vip: 6 },
]);

export const rooms = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'PersonalBossRoom',
    hpType: 3,
    isShowBattleName: true,
    canEnterRoom: [1],
    quitUi: 'DungeonView:1',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '个人首领',
    picture: 'horned-skull',
    level: 12,
    description: '一人一剑，独战群魔。',
    openShow: true,
  },
]);

/**
 * Possible contents of boss chests, by boss level. They are materials for the features that players unlock at this
 * level. A chest gives one of them at random.
 */
const hoards: readonly (readonly [level: number, ...goods: (readonly [id: number, num: number])[]])[] = [
  [12, [171, 5], [4201, 1], [105, 1], [101, 15]],
  [16, [141, 8], [142, 5], [171, 5], [3941, 1]],
  [21, [156, 6], [157, 4], [131, 2], [4131, 8], [108, 1]],
  [27, [115, 8], [7401, 8], [7403, 1], [3701, 1], [3702, 1], [3703, 1], [3704, 1], [3705, 1], [7302, 4]],
  [34, [151, 8], [152, 5], [153, 4], [4101, 8], [4102, 8], [4111, 4], [4121, 5], [4122, 3], [110, 2]],
  [42, [172, 8], [173, 4], [4141, 4], [4142, 3], [4143, 3], [4211, 3], [7303, 8], [7304, 4], [3942, 2]],
  [52, [7402, 5], [7303, 12], [143, 2], [144, 2], [158, 1], [7404, 1]],
];
/**
 * Finds the last entry whose level is not above that of the boss, so `hoards` must be sorted by
 * level. Level 20 gives the entry for 16, chest 4302, and level 45 gives chest 4306. A level below
 * 12 would find no entry and result in 4300, the ID before the first chest.
 */
const chestAt = (level: number): number => FIRST_CHEST + hoards.findLastIndex(([from]) => from <= level);

/**
 * The fourth value rises with every second chest: 2, 3, 3, 4, 4, 5, 5. The limit of 5 would first
 * matter for an eighth chest, which would also need a further numeral in the name. `misc` holds
 * the drop group to open.
 */
export const chests = goods(
  1,
  hoards.map(([level], index) => [
    FIRST_CHEST + index,
    `首领宝箱·${'一二三四五六七'[index]}阶`,
    index < 3 ? 'chest_2' : 'chest_3',
    Math.min(5, 2 + Math.ceil(index / 2)),
    `${level}级以上的首领所藏，打开后随机获得一种养成材料。`,
    { misc: [FIRST_CHEST + index] },
  ]),
  { useEffect: effects.drops, isBatch: true, remindUse: true },
);
/**
 * Uses the chest's own ID for the group, which is what `misc` of the chest refers to.
 */
export const hoardRows = table(
  'DropGroupData',
  hoards.map(([, ...goods], index) => ({
    id: FIRST_CHEST + index,
    data: goods.map(([id, num]) => item(id, num)),
  })),
);

/**
 * Amounts follow the level and are rounded up. The card boss at level 20 drops two chests, 4 of
 * item 102, 10 of item 101, 40 jade and 24,000 gold. Item 103 joins from level 27 on, and the
 * awakening item from level 52 on.
 */
export const drops = table(
  'DropGroupData',
  personalBosses.map(({ level, type }, index) => ({
    id: DROPS + index + 1,
    data: [
      item(chestAt(level), 2),
      item(102, Math.ceil(level / 6)),
      item(101, Math.ceil(level / 2)),
      ...(level >= 27 ? [item(103, 1)] : []),
      ...(level >= LAST ? [item(AWAKENING, 1)] : []),
      ...(type === CARD ? [jade(2 * level)] : []),
      gold(1200 * level),
    ],
  })),
);

/**
 * The preview repeats the level limits of the drop table by hand, so both must be changed
 * together. `showLv` is 12 below the boss level but at least 1: the boss at level 12 gives 1, not
 * 0, and the one at level 52 gives 40.
 */
export const bosses = table(
  'PersonalBossData',
  personalBosses.map(({ name, res, level, type = 1, vip = 0 }, index) => ({
    id: index + 1,
    bossName: name,
    headPicId: headOf(res),
    type,
    vipLimit: vip,
    minLevelLimit: level,
    showLv: Math.max(1, level - 12),
    bossLevel: level,
    showRewardItem: [chestAt(level), 102, 101, ...(level >= 27 ? [103] : []), level >= LAST ? AWAKENING : 13],
    dropId: DROPS + index + 1,
    time: 120,
  })),
);

/**
 * The second point hangs below the first and is tied to the boss table by name.
 */
export const points = redPoints([
  { code: 20_300, under: reds.hall },
  { code: 20_304, under: 20_300, numType: 3, numTypeParam: 'PersonalBossData', funcIdList: [FUNCTION] },
]);

export const texts = messages('个人首领', {
  boos_active_mon_card_condition_text: '持月卡者可挑战',
  boss_active_grade_condition_txt: '{$0}转后可挑战',
  boss_active_level_condition_txt: '{$0}级后可挑战',
  boss_personal_locked: '尚不能挑战此首领',
  boss_personal_no_mop: '没有可扫荡的首领',
  boss_personal_no_times: '今日已战胜此首领',
  lord_head_icon_player_svip_level_open: 'SVIP{$0}开启',
  lord_head_icon_player_vip_level_open: 'VIP{$0}开启',
});
