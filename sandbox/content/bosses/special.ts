/*
 * Configures special bosses, which fall into five types and have five difficulties each. The rows
 * come from crossing the boss list with `ROUNDS`: positions in the two lists give the boss ID, the
 * difficulty and, through `dropOf`, the drop group, so the boss table and the drop table agree on
 * IDs. Inserting a boss anywhere but at the end changes the IDs of those after it.
 */
import { named } from '../combat';
import { gold, item, jade } from '../drops';
import { powerAt } from '../dungeons/hall';
import type { Mood } from '../stages';
import { functions, headOf, messages, redPoints, table } from '../table';

const SCENE_TYPE = 26;
const FUNCTION = 62_030;
const DROPS = 62_300;
/**
 * Item that the boss rows name as `resetItem`, one per reset. Red point 14_303 refers to the same
 * item.
 */
const RESET = 401;
/** Player level for each difficulty. The difficulty requires the usual power of a player of this level. */
const ROUNDS = [1, 30, 45, 60, 80];

interface Boss {
  readonly name: string;
  readonly type: number;
  readonly heroId: number;
  readonly res: string;
  readonly map: Mood;
  /**
   * Conditions for a challenge. They are copied into the boss row as they are, so the field names
   * must be column names of `TrialBossData`.
   */
  readonly needs?: {
    readonly levelLimit?: number;
    readonly towerNum?: number;
    readonly soulLvLimit?: number;
    readonly svipLimit?: number;
    readonly monthCard?: boolean;
  };
}

/** `vip`: VIP level that is required to sweep all bosses of a type with one tap. */
export const sweep = { vip: 11 } as const;

/** Special bosses. The ID of a boss is its position, starting at 1. */
export const specialBosses = named<Boss>(6_203_001, [
  { name: '雪狼王', type: 1, heroId: 2101, res: 'wolf_1', map: 'snow', needs: { levelLimit: 32 } },
  { name: '裂地傀', type: 1, heroId: 2102, res: 'golem_1', map: 'desert', needs: { levelLimit: 40 } },
  { name: '月影鹤', type: 1, heroId: 2110, res: 'crane_1', map: 'moon', needs: { monthCard: true } },
  { name: '灵蕈仙', type: 2, heroId: 2106, res: 'mushroom_1', map: 'bamboo', needs: { levelLimit: 36 } },
  { name: '觉醒狐妖', type: 2, heroId: 2107, res: 'fox_1', map: 'cherry', needs: { levelLimit: 50 } },
  { name: '塔中蝠魔', type: 3, heroId: 2103, res: 'bat_1', map: 'storm', needs: { towerNum: 10 } },
  { name: '镇塔巨甲', type: 3, heroId: 2109, res: 'beetle_1', map: 'autumn', needs: { towerNum: 25 } },
  { name: '噬魂幽主', type: 4, heroId: 2105, res: 'ghost_1', map: 'lake', needs: { soulLvLimit: 2 } },
  { name: '炼魂蛇君', type: 4, heroId: 2104, res: 'snake_1', map: 'lava', needs: { soulLvLimit: 6 } },
  { name: '金冠鬼王', type: 5, heroId: 3001, res: 'boss_king_1', map: 'sunset', needs: { svipLimit: 4 } },
  { name: '琉璃赤凰', type: 5, heroId: 3003, res: 'boss_phoenix_1', map: 'lava', needs: { svipLimit: 8 } },
]);

/** Returns the level of the monsters at a difficulty. The first difficulty is 1. */
export const levelOfRound = (round: number): number => ROUNDS[round - 1] + 8;

export const rooms = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'TrialBossRoom',
    hpType: 3,
    isShowBattleName: true,
    canEnterRoom: [1],
    winState: '7',
  },
]);

/**
 * The first row is the main entry. The others take IDs 62_031 to 62_035 in the order of the boss
 * types 1 to 5, and their levels rise by 2 from 49 to 57.
 */
export const opening = functions([
  {
    id: FUNCTION,
    name: '奇兽录',
    picture: 'griffin-symbol',
    level: 49,
    at: 'cityRight',
    description: '天下奇兽，各有所求。',
  },
  ...[
    ['奇兽', 'wyvern'],
    ['觉醒', 'evil-eyes'],
    ['塔魔', 'evil-tower'],
    ['魂魔', 'spectre'],
    ['贵宾', 'imperial-crown'],
  ].map(([name, picture], index) => ({
    id: FUNCTION + 1 + index,
    name,
    picture,
    level: 49 + 2 * index,
    isShowType: [],
  })),
]);

/**
 * Both arguments count from 0. Each boss has a block of ten IDs: the third boss (2) at the second
 * difficulty (1) gets 62_300 + 20 + 1 = 62_321. The value 5 for `round` is the group for the first
 * victory, so more than nine difficulties would run into the next boss's block.
 */
const dropOf = (boss: number, round: number) => DROPS + 10 * boss + round;

/**
 * The boss type selects the main item, and amounts grow with the difficulty. A boss of type 1 at
 * the third difficulty gives 6 of item 102, 18 of item 101 and 60,000 gold. The group for the
 * first victory is the same for all bosses. A new type needs another entry in the array of item
 * IDs.
 */
export const drops = table(
  'DropGroupData',
  specialBosses.flatMap(({ type }, boss) => [
    ...ROUNDS.map((_, round) => ({
      id: dropOf(boss, round),
      data: [
        item([102, 105, 103, 110, 103][type - 1], 2 * (round + 1)),
        item(101, 6 * (round + 1)),
        gold(20_000 * (round + 1)),
      ],
    })),
    { id: dropOf(boss, ROUNDS.length), data: [jade(50), item(103, 2)] },
  ]),
);

/**
 * `needs` is spread after `levelLimit: 1` so that it can replace this default: the first boss ends
 * up with 32, while the third, which only needs a month card, keeps 1. The first difficulty
 * requires no power; the others require 1.5 times the usual power at their level in `ROUNDS`.
 */
export const bosses = table(
  'TrialBossData',
  specialBosses.map(({ name, type, res, needs }, boss) => ({
    id: boss + 1,
    bossName: name,
    headPicId: headOf(res),
    bossPic: res.startsWith('boss') ? res : `great_${res}`,
    type,
    levelLimit: 1,
    resetItem: RESET,
    itemNum: 1,
    ...needs,
    datas: ROUNDS.map((level, round) => ({
      starDifficulty: round + 1,
      PowerLimit: round ? Math.round(1.5 * powerAt(level)) : 0,
      dropId: dropOf(boss, round),
      firstDropId: dropOf(boss, ROUNDS.length),
    })),
  })),
);

/**
 * The sweep message takes its VIP level from `sweep`, so the text follows a change of the number.
 */
export const texts = messages('奇兽录', {
  common_and: '，且',
  special_boss_can_not_sweep: `没有可扫荡的奇兽，或VIP等级不足${sweep.vip}级`,
  special_boss_challenge: '挑 战',
  special_boss_condition_1: '等级达到{$0}级',
  special_boss_condition_2: '达成计划“{$0}”',
  special_boss_condition_3: '通关试炼塔{$0}重天{$1}层',
  special_boss_condition_4: '斩魂达到{$0}级',
  special_boss_condition_5: '{$0}后可挑战',
  special_boss_condition_6: '持有月卡',
  special_boss_intro: '奇兽随少侠的最高战力变强，所得亦随之增多。<br/>每只奇兽每日可战胜一次。',
  special_boss_killed: '今日已战胜它',
  special_boss_lock: '尚不能挑战它',
  special_boss_sweep: '扫 荡',
});

/** Red points of the window, the boss types, the bosses, and the buttons of each boss. */
export const points = redPoints([
  { code: 10_043, under: 2, funcIdList: [FUNCTION] },
  { code: 14_300, under: 10_043, numType: 2, numTypeParam: '1:5' },
  {
    code: 14_301,
    under: 14_300,
    numType: 3,
    numTypeParam: 'TrialBossData',
    childCondition: ['type', '_index'],
  },
  { code: 14_302, under: 14_301 },
  { code: 14_303, under: 14_301, itemIdList: [RESET] },
  { code: 14_304, under: 14_300 },
]);
