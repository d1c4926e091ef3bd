/*
 * Defines a boss hunt with two bosses: its activity, schedules, room, entry button, rewards, items
 * and buffs. The list of bosses is the source for most rows, which derive their IDs by adding the
 * boss ID to a base number. Rank tables point to drop groups by those IDs, so both sides must use
 * the same sums. Importing the module also registers the activity and the buffs and appends a
 * bullet to the shared move rows.
 */
import { prizes } from '../bosses/shared';
import { item, jade } from '../drops';
import { goods } from '../goods';
import { levels } from '../levels';
import { buff, effect, moveRows } from '../moves';
import { functions, group, messages, schedules, table, titles } from '../table';
import { operation } from './running';

const FUNCTION = 70_026;
const SCENE_TYPE = 115;
const HERO = 3009;
const [SCORE, CRACKER, BOUND_INGOT] = [119, 120, 2];
/**
 * `BANG` is the ID of both the bullet and the buff that the bullet applies.
 */
const [BANG, INSPIRATION, MIGHT] = [1901, 1902, 4];
/**
 * Rank table 1900 is for the total score. Adding the boss ID gives the damage rankings 1901 and
 * 1902.
 */
const PLACES = 1900;
/**
 * Base of all drop IDs here: 190000 is for the subscription, 190001 and 190002 for the kills,
 * 190010 and 190020 are passed to `prizes` as bases for the damage ranks, and 190100 to 190104 are
 * for the score ranks. New groups must stay clear of these.
 */
const DROPS = 190_000;
/**
 * Seconds that a boss stays. 1500 are 25 minutes, which ends each visit five minutes before the
 * other boss appears. The introduction text repeats this time.
 */
const STAY = 1500;

/**
 * Takes the row by position, so the level rows must start at level 1 and have no gaps. A level
 * beyond the table throws, while a row without `baseHp` gives 0 and thus a boss with no health.
 */
const lifeAt = (level: number): number => {
  const row = (levels.rows as { prop: { property: string; num: number }[] }[])[level - 1];
  return row.prop.find(({ property }) => property === 'baseHp')?.num ?? 0;
};

/** Two bosses. They appear at different minutes, so that players can fight a boss every half hour. */
export const nians = [
  { id: 1, name: '赤焰年兽', difficulty: 1, level: 30, map: 'sunset', minute: '0' },
  { id: 2, name: '玄冰年兽', difficulty: 3, level: 50, map: 'lake', minute: '30' },
].map(nian => ({
  ...nian,
  heroId: HERO,
  health: 300 * lifeAt(nian.level),
  refreshCycleId: 190 + nian.id,
  time: STAY,
})) as readonly {
  readonly id: number;
  readonly name: string;
  readonly difficulty: number;
  readonly level: number;
  readonly map: 'sunset' | 'lake';
  readonly minute: string;
  readonly heroId: number;
  /**
   * 300 times the `baseHp` of the level row for the boss's level.
   */
  readonly health: number;
  /**
   * Schedule ID, 191 or 192. The rows in `times` use the same value as their ID.
   */
  readonly refreshCycleId: number;
  readonly time: number;
}[];

/**
 * `moneyNum` has one price for each purchase of the inspiration buff. Its length is also the
 * buff's `maxSuper`, so a fourth price raises that limit to 4.
 */
export const hunt = {
  integralId: SCORE,
  integralRewardId: PLACES,
  subscribeReward: DROPS,
  bulletId: BANG,
  buffId: INSPIRATION,
  heroRes: HERO,
  effectRes: 'boss_ogre_2',
  itemId: CRACKER,
  itemNum: 1,
  moneyType: BOUND_INGOT,
  moneyNum: [20, 40, 80],
  datas: nians.map(({ id, name, difficulty, refreshCycleId, time }) => ({
    id,
    name,
    difficulty,
    refreshCycleId,
    time,
    showItemId: [103, 102, 101],
    killRewardId: DROPS + id,
    rankingRewardId: PLACES + id,
  })),
};

/** `operation`: ID of the activity. `might`: ID of the buff that the bosses have from the start of the fight. */
export const ids = { operation: 119, might: MIGHT } as const;
operation({ id: ids.operation, type: 19, name: '年兽来袭', days: 7, funcId: FUNCTION, config: hunt });

export const times = schedules(
  nians.map(({ name: desc, refreshCycleId: id, minute }) => ({ id, desc, minute, duration: STAY })),
);

export const rooms = table('RoomData', [
  { id: SCENE_TYPE, roomName: 'LinkBossRoom', isShowBattleName: true, quitUi: 'MonsterNianView' },
]);

export const panel = table('HomeItemData', [
  {
    id: FUNCTION,
    key: 'MonsterNianRoomView',
    createNew: true,
    parent: 'itemGroup2',
    scenes: [SCENE_TYPE],
    showType: { main: 1, other: 1 },
    layout: '{type:2,bottom:134,left:104}',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '年兽来袭',
    picture: 'oni',
    level: 36,
    at: 'cityTop',
    isShowType: [],
  },
]);

/** Points that players get for their rank in the damage ranking. Each value is for a range of ranks. */
const POINTS = [100, 80, 60, 40, 20];
/**
 * The last argument is a quarter of the boss's level: 7.5 for level 30 and 12.5 for level 50. Each
 * result holds a rank row for `places` and the drop groups for `drops`, and both must be exported.
 */
const awards = nians.map(({ id, level }) => prizes(PLACES + id, DROPS + 10 * id, level / 4));
const SCORE_DROPS = DROPS + 100;
const scoreRanges = [
  [1, 1],
  [2, 2],
  [3, 3],
  [4, 10],
  [11, 20],
] as const;

/**
 * The damage ranges get their points by position in `POINTS`, so a sixth range would have an
 * undefined `integralReward`. The last row ranks the total score and gives drops instead of
 * points.
 */
export const places = table('RankAwardData', [
  ...awards.map(({ row }) => ({
    ...row,
    datas: row.datas.map((range, index) => ({ ...range, integralReward: POINTS[index] })),
  })),
  {
    id: PLACES,
    datas: scoreRanges.map(([minNum, maxNum], index) => ({ minNum, maxNum, award: SCORE_DROPS + index })),
  },
]);

/**
 * The score rewards shrink with the index: the first range gets 10 of item 103, 50 of item 102 and
 * 500 jade, the fifth gets 2, 10 and 100. A sixth range would reach zero, so the formulas must
 * change before `scoreRanges` grows.
 */
export const drops = table('DropGroupData', [
  ...awards.flatMap(({ groups }) => groups),
  { id: DROPS, data: [item(CRACKER, 3), jade(20)] },
  ...nians.map(({ id }) => ({ id: DROPS + id, data: [item(103, 2 * id), jade(100)] })),
  ...scoreRanges.map((_, index) => ({
    id: SCORE_DROPS + index,
    data: [item(103, 10 - 2 * index), item(102, 50 - 10 * index), jade(500 - 100 * index)],
  })),
]);

export const items = goods(99, [
  [
    SCORE,
    '驱年积分',
    'medal_nian',
    4,
    '驱逐年兽所得的功绩，积分越高，排名越前。',
    { displayInBag: undefined },
  ],
  [CRACKER, '爆竹', 'firecracker', 3, '年兽最怕的响动，讨伐时点燃可将它重创。', { gainSource: [FUNCTION] }],
]);

// Firecracker that players can use to damage the boss
moveRows.bullets.push({
  id: BANG,
  artNumber: effect('great_smash_fire', { target: 2 }),
  hit: { type: 1 },
  bullets: [{ buffId: BANG, offsetX: -600, offsetY: -600, width: 1200, height: 1200, rangeY: 600 }],
});
buff({
  id: BANG,
  name: '爆竹',
  effect: 1,
  buffType: 4,
  duration: [100],
  instantEffect: true,
  damage: {
    effectType: 1,
    dependAttr: 'pa',
    dependRate: [12],
    criticalRate: [0],
    healthstealRate: 0,
    reflectRate: 0,
  },
});
buff({
  id: INSPIRATION,
  name: '鼓舞',
  desc: '{$addedAttribute1}提高{$addedValue1}%',
  buffType: 2,
  duration: [-1],
  superType: 1,
  maxSuper: hunt.moneyNum.length,
  addType: 1,
  addTarget: 1,
  added: [{ attribute: 'paRate', value: [0.2] }],
});
buff({
  id: MIGHT,
  name: '年威',
  desc: '{$addedAttribute1}提高{$addedValue1}%',
  buffType: 2,
  duration: [-1],
  addType: 1,
  addTarget: 1,
  added: [{ attribute: 'paRate', value: [0.2] }],
});

export const marks = group('ui_rows', {
  monsterNian_text_1: 'assets/res/text/wz_已击退.png',
  monsterNian_text_2: 'assets/res/text/wz_已逃离.png',
});

export const windowTitles = titles({ MonsterNianView: '年兽来袭', MonsterNianRankView: '积分排名' });

export const texts = messages('年兽来袭', {
  common_introduction_MonsterNianViewSkin:
    '年兽每半小时来袭一次，停留二十五分钟。<br/>来袭前可预约，预约即得爆竹。<br/>按伤害排名获得奖励与积分，活动结束时按积分排名另有厚礼。',
  link_boss_gone: '年兽已经离去',
  link_boss_has_not_reflash: '年兽尚未来袭',
  link_boss_has_subscribed: '无需再次预约',
  link_boss_score: '积分 {$0}',
  time_limit_monster_buff_max: '鼓舞次数已达上限',
  time_limit_monster_bullet_cd: '{$0}秒后可再次使用',
  time_limit_monster_buy_buff: '鼓舞士气',
  time_limit_monster_nian_buff: '鼓舞可提升攻击',
  time_limit_monster_nian_rank_rule: '讨伐年兽按伤害排名获得积分，活动结束时按积分名次发放奖励。',
  time_limit_monster_nian_title: '讨伐奖励,预约奖励',
  time_limit_monster_nian_update_time: '下次来袭 {$0}',
});
