/*
 * Configures the world bosses, which appear every hour and which all players fight together. The
 * boss list drives the health, the rank rewards, the reward for the last blow and the boss table,
 * while `plans` and `tiers` are crossed to give the rewards for scores. Rows refer to each other
 * by computed IDs, so the tables that define drop groups and those that use them must apply the
 * same formulas. The schedule and the boss table share `STAY`, which keeps the time limit equal to
 * the boss's presence.
 */
import { hallPages } from '../activities/hall';
import { named } from '../combat';
import { gold, item, jade } from '../drops';
import type { Mood } from '../stages';
import { functions, group, headOf, messages, redPoints, schedules, table, titles } from '../table';
import { lifeAt, prizes } from './shared';

const FUNCTION = 60_030;
const SCENE_TYPE = 100;
const HOURLY = 60_030;
/** Seconds for which the bosses are present in each hour. */
const STAY = 3300;
/**
 * ID of the buff in `anger`. The boss table names it in `clearBossBuff`, so both must use this
 * constant.
 */
const ANGER = 6;
/** ID of the item that lets a player challenge a world boss once more. */
const TOKEN = 444;

/**
 * `id` is written out here and goes into the IDs of awards and drop groups. `level` sets the
 * health and the size of the rewards, and `element` becomes part of a picture name, such as
 * `prop_fire`.
 */
interface Boss {
  readonly id: number;
  readonly name: string;
  readonly heroId: number;
  readonly res: string;
  readonly element: string;
  readonly level: number;
  readonly map: Mood;
}

/** World bosses with their full health. */
export const worldBosses = named<Boss>(6_003_001, [
  { id: 1, name: '撼山鬼王', heroId: 3001, res: 'boss_king_1', element: 'fire', level: 22, map: 'sunset' },
  { id: 2, name: '覆海青蛟', heroId: 3002, res: 'boss_dragon_1', element: 'ice', level: 40, map: 'lake' },
  { id: 3, name: '焚天赤凰', heroId: 3003, res: 'boss_phoenix_1', element: 'wood', level: 60, map: 'lava' },
]).map(boss => ({ ...boss, health: 400 * lifeAt(boss.level) }));

export const rooms = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'WorldRoom',
    isShowBattleName: true,
    quitUi: 'WorldBossView',
    // Lists the rewards in the result window after a defeat, too.
    failState: '2',
  },
]);

/**
 * Without an hour, the row applies at minute 0 of every hour. As `STAY` is 55 minutes, the bosses
 * are away for the last five. The rules texts state this time in words and do not follow the
 * constant.
 */
export const times = schedules([{ id: HOURLY, desc: '世界首领', minute: '0', duration: STAY }]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '世界首领',
    picture: 'dragon-head',
    level: 24,
    description: '妖王每个整点降临世间，群雄共讨之。',
    openShow: true,
    at: 'cityRight',
  },
]);

export const activity = table('ActivityMgrData', [
  {
    id: 60,
    type: 1,
    pageType: 2,
    funcId: FUNCTION,
    order: 5,
    res: 'dragon~世界首领',
    cycleList: [HOURLY],
    cycleDesc: '每个整点降临',
    textLink: 3,
    textLinkParam: 'WorldBossView',
    rules: '妖王每个整点降临，停留五十五分钟。<br/>所有玩家共同讨伐，按伤害排名以信件奉上奖励。',
    showItems: [103, 102, 101],
  },
]);

/**
 * Bases for IDs of drop groups. The three ranges end up in one table and must not overlap: ranks
 * use 60_110 to 60_134, last blows 60_201 to 60_203, and scores 60_310 to 60_334.
 */
const AWARDS = 60_100;
const KILLS = 60_200;
const POINTS = 60_300;

/**
 * A quarter of the level is the worth of the rewards. The first boss has 22 / 4 = 5.5, so its row
 * 1001 uses groups 60_110 to 60_114, and rank 1 gets 1 of item 103, 11 of item 102, 22 of item
 * 101, 110,000 gold and 66 jade. The step of 10 leaves room for the five groups of each boss.
 */
const awards = worldBosses.map(({ id, level }) => prizes(1000 + id, AWARDS + 10 * id, level / 4));
export const rankAwards = table(
  'RankAwardData',
  awards.map(({ row }) => row),
);

/**
 * Score thresholds in ascending order. `boxPic` is also the end of a picture name in `pictures`,
 * so a new box needs its own picture.
 */
const tiers = [
  { awardNum: 50, boxPic: '1', boxName: '木匣' },
  { awardNum: 150, boxPic: '2', boxName: '铜匣' },
  { awardNum: 400, boxPic: '3', boxName: '银匣' },
  { awardNum: 800, boxPic: '4', boxName: '金匣' },
  { awardNum: 1500, boxPic: '5', boxName: '玉匣' },
];
/**
 * Lists of rewards for the player's score. `planLvLimit`: plan stage that unlocks the list, and the boss with the same
 * ID.
 */
const plans = [
  { id: 1, name: '初窥', planLvLimit: 0 },
  { id: 2, name: '登堂', planLvLimit: 5 },
  { id: 3, name: '入室', planLvLimit: 8 },
];
/**
 * `plan` is an ID that starts at 1, but `tier` is an index that starts at 0: the fourth box of
 * plan 2 is 60_300 + 20 + 3 = 60_323.
 */
const groupOf = (plan: number, tier: number) => POINTS + 10 * plan + tier;

/**
 * Joins the three kinds of groups. The fourth box of plan 2 holds 2 * 4 * 2 = 16 of item 102 and
 * 80,000 gold. The last blow against the third boss gives 4 of item 103 and 120 jade.
 */
export const drops = table('DropGroupData', [
  ...awards.flatMap(({ groups }) => groups),
  ...worldBosses.map(({ id, level }) => ({ id: KILLS + id, data: [item(103, 1 + id), jade(2 * level)] })),
  ...plans.flatMap(({ id }) =>
    tiers.map((_, tier) => ({
      id: groupOf(id, tier),
      data: [item(102, id * (tier + 1) * 2), gold(10_000 * id * (tier + 1))],
    })),
  ),
]);

export const ladder = table(
  'WildBossRewardData',
  plans.map(plan => ({
    ...plan,
    datas: tiers.map((tier, index) => ({ ...tier, normAward: groupOf(plan.id, index) })),
  })),
);

/**
 * `award` must equal the row ID that `awards` passes to `prizes`. The plan stage is looked up by
 * the boss's ID, giving 0, 5 and 8; a boss without a plan of the same ID would get `undefined`.
 */
export const bosses = table(
  'WildBossData',
  worldBosses.map(({ id, name, res, element }) => ({
    id,
    bossName: name,
    headPicId: headOf(res),
    bossPic: res,
    bossProps: `prop_${element}`,
    award: 1000 + id,
    killerAward: KILLS + id,
    timeLimit: STAY,
    planLvLimit: plans.find(plan => plan.id === id)?.planLvLimit,
    clearBossBuff: ANGER,
    reliveCountDown: 15,
    reliveMoney: 2,
    reliveMoneyNum: [10, 20, 40],
  })),
);

/** Buff that world bosses have from the start of a fight. A boss loses it when the player revives for free. */
export const anger = table('BuffDataNew', [
  {
    id: ANGER,
    name: '怒意',
    desc: '攻击 +30%',
    icon: 'resource/assets/res/icon/buff/buff_怒意.png',
    buffType: 2,
    duration: [-1],
    addType: 1,
    addTarget: 1,
    added: [{ attribute: 'paRate', value: [0.3] }],
  },
]);

export const parameters = table('SystemParamData', {
  WORLD_BOSS_REFLASH_CYCLE_LIST: [HOURLY],
  OUTSIDE_BOSS_USER_CHALLEGE_NUM: 5,
  WORLD_BOSS_SCORE_ITEM_ID: TOKEN,
});

export const points = redPoints([{ code: 20_301, under: hallPages.timed, funcIdList: [FUNCTION] }]);

/**
 * The order matters, because the position plus 1 is the state in the picture name: defeated is 1,
 * escaped is 2, present is 3. The `up` and `down` variants of a state use the same file.
 */
const MARKS = ['已击败', '已逃离', '已现身'];
export const pictures = group('ui_rows', {
  ...Object.fromEntries(
    tiers.map(({ boxPic }) => {
      const name = `wildBoss_xiangzi_${boxPic}`;
      return [name, `assets/res/ui/rewardBox/${name}.png`];
    }),
  ),
  ...Object.fromEntries(
    ['up', 'down'].flatMap(side =>
      MARKS.map((words, state) => [`wildBoss_tab_${side}_${state + 1}`, `assets/res/text/wz_${words}.png`]),
    ),
  ),
});

export const windowTitles = titles({
  WorldBossView: '世界首领',
  WorldBossRankRewardView: '排名奖励',
  WorldBossScoreRewardView: '积分奖励',
  WorldBossGetRewardView: '昨日积分奖励',
});

export const texts = messages('世界首领', {
  common_introduction_WildBossViewSkin:
    '妖王每个整点降临，停留五十五分钟。<br/>所有玩家共同讨伐，按伤害排名获得奖励，给予最后一击者另有重赏。<br/>讨伐所得积分次日可换取宝匣。',
  common_remaining_time_1: '剩余 {$0}',
  world_boss_current_lv: '奖励阶段 {$0}',
  world_boss_current_score: '当前积分 {$0}',
  world_boss_get_reward_desc: '昨日积分 {$0}，依第{$1}阶段可得：',
  world_boss_next_reward_text: '满{$0}积分可得{$1}',
  world_boss_no_times: '今日讨伐次数已用尽',
  world_boss_rank_text: '{$0}　{$1}',
  world_boss_reward_lv_text: '{$0}阶段奖励',
  world_boss_score: '{$0}积分',
  world_boss_standing: '少侠尚可一战',
  world_boss_top_level_reward: '已得最高奖励',
  world_boss_unlock: '计划进至第{$0}阶后可讨伐',
  world_boss_unlock_need_boss: '需可讨伐第{$0}位首领',
});
