/*
 * Builds the tables of the daily activities: missions that give activity, awards for activity
 * totals, mentor fights, and prestige with its duties, levels and medals. Short lists such as
 * `missions`, `awards` and `medals` are mapped to the rows of their tables. Those rows name their
 * loot only by ID. `drops` computes the same IDs again and supplies the contents, so both sides
 * must keep using the same base numbers. Everything runs once when the module loads, so a constant
 * has to stand above the tables that use it.
 */
import type { PropCfg } from '#data/PropUtils';
import type { DropEntry } from '#data/tables';
import type { TaskCondition } from '#player/tasks/tables';
import { action } from '../actions';
import { named } from '../combat';
import { gold, item, jade } from '../drops';
import { functions, group, messages, redPoints, schedules, table, titles } from '../table';

export const funcs = { daily: 72_030, mentor: 72_031, hangUp: 72_032, prestige: 30_050, team: 70_012 };

const BOUND = 2;
/**
 * IDs of the schedules in `times`. Missions and `parameters` refer to a schedule by these.
 */
const NOON = 72_301;
const EVENING = 72_302;
const MENTOR_CYCLE = 72_303;
/**
 * Durations are in seconds: from 12:00, `2 * HOUR` is 7200 and ends at 14:00.
 */
const HOUR = 3600;

/**
 * Fields left out match any value, so each row sets `minute`; otherwise a schedule would match
 * every minute of its hour. The mentor row leaves out the hour too, so it starts at each full hour
 * and lasts 60 seconds.
 */
export const times = schedules([
  { id: NOON, desc: '每日12:00至14:00', hour: '12', minute: '0', duration: 2 * HOUR },
  { id: EVENING, desc: '每日19:00至22:00', hour: '19', minute: '0', duration: 3 * HOUR },
  { id: MENTOR_CYCLE, desc: '师门妖踪', minute: '0', duration: 60 },
]);

/**
 * The level also decides the day of the preview: level 24 falls on day 1, but level 30 is above
 * the 25 of the first day and falls on day 2. The empty `isShowType` replaces the computed lists,
 * because `functions` spreads the extra columns last.
 */
export const opening = functions([
  {
    id: funcs.daily,
    name: '日常',
    picture: 'checklist',
    level: 11,
    description: '日日有事可为，勤者自有厚赏。',
    at: 'left',
  },
  {
    id: funcs.hangUp,
    name: '历练',
    picture: 'hiking',
    level: 15,
    description: '静心凝神，自动战斗所得经验倍增。',
  },
  {
    id: funcs.mentor,
    name: '师门',
    picture: 'teacher',
    // Most players unlock this feature earlier with the plan, so no preview shows the feature.
    level: 30,
    openShow: true,
    isShowType: [],
    description: '师父遣妖试剑，每个整点一只。',
  },
  {
    id: funcs.prestige,
    name: '声望',
    picture: 'ribbon-medal',
    level: 24,
    description: '侠名远播，天下传颂。',
  },
]);

/**
 * The part that daily missions and prestige duties have in common.
 */
export interface Duty {
  readonly id: number;
  readonly name: string;
  readonly condition: TaskCondition;
  /**
   * Window to open, with its tab after the colon, such as `DungeonView:1`. `linkOf` turns it into
   * link columns.
   */
  readonly link: string;
}

/**
 * `action` turns the name of an action into its condition type, and `condValue` is the required
 * amount: `duty(1, '斩妖除魔', 'kill', 60, ROAD)` asks for 60 kills.
 */
const duty = (id: number, name: string, what: string, condValue: number, link = ''): Duty => ({
  id,
  name,
  condition: { condType: action(what), condValue },
  link,
});

/** Returns the columns of a link: type 3 opens a window, type 10 challenges the boss. */
const linkOf = (link: string) => (link ? { linkType: 3, linkProcess: link } : { linkType: 10 });

/** Link that only closes the window, because the task counts monsters on the main stage. */
const ROAD = 'MainView';

interface Mission extends Duty {
  /**
   * Type 2 marks the missions that are bound to a schedule; those of type 1 have no `cycleId`.
   */
  readonly type: 1 | 2;
  readonly funcId: number;
  /**
   * Activity that the mission gives, written to the column `activeValue`.
   */
  readonly activity: number;
  readonly picture: string;
  readonly tag?: number;
  readonly cycleId?: number;
}

const [EXP, MONEY] = [1, 2];
/**
 * Returns the fields that a mission has beyond its duty. The two results share no keys, so neither
 * spread overwrites the other.
 */
const more = (
  type: 1 | 2,
  funcId: number,
  activity: number,
  picture: string,
  rest: Pick<Mission, 'tag' | 'cycleId'> = {},
) => ({ type, funcId, activity, picture, ...rest });

/**
 * The eight missions of type 1 give 10 + 15 + 15 + 10 + 10 + 10 + 10 + 20 = 100 activity, exactly
 * the value of the highest daily award. The scheduled ones add up to 50, which can make up for
 * missed missions. Changing an amount or removing a mission shifts this balance.
 */
export const missions: readonly Mission[] = [
  { ...duty(1, '斩妖除魔', 'kill', 60, ROAD), ...more(1, funcs.daily, 10, 'sword', { tag: EXP }) },
  {
    ...duty(2, '采掘材料', 'materialDungeon', 2, 'DungeonView:0'),
    ...more(1, 62_020, 15, 'ore', { tag: MONEY }),
  },
  { ...duty(3, '独战群魔', 'personalBoss', 2, 'DungeonView:1'), ...more(1, 60_020, 15, 'monster') },
  { ...duty(4, '登塔试炼', 'tower', 1, 'DungeonView:2'), ...more(1, 62_040, 10, 'tower', { tag: EXP }) },
  { ...duty(5, '太虚寻梦', 'dream', 2, 'DungeonView:3'), ...more(1, 62_060, 10, 'moon') },
  { ...duty(6, '深渊探险', 'abyss', 2, 'DungeonView:4'), ...more(1, 62_050, 10, 'cave') },
  {
    ...duty(7, '师门试剑', 'mentor', 2, 'DailyActivityMainView:1'),
    ...more(1, funcs.mentor, 10, 'book_master'),
  },
  { ...duty(8, '讨伐妖王', 'worldBoss', 1, 'WorldBossView'), ...more(1, 60_030, 20, 'demon') },
  {
    ...duty(21, '正午巡山', 'kill', 100, ROAD),
    ...more(2, funcs.daily, 15, 'sun', { cycleId: NOON }),
  },
  {
    ...duty(22, '夜行伏妖', 'kill', 150, ROAD),
    ...more(2, funcs.daily, 20, 'night', { cycleId: EVENING }),
  },
  {
    ...duty(23, '夜猎魔首', 'personalBoss', 1, 'DungeonView:1'),
    ...more(2, 60_020, 15, 'monster', { cycleId: EVENING }),
  },
];

/**
 * Spreading `condition` puts `condType` and `condValue` directly into the row.
 */
export const missionRows = table(
  'DailyTaskData',
  missions.map(({ id, name, type, funcId, activity, picture, tag, cycleId, condition, link }) => ({
    id,
    name,
    type,
    tag,
    cycleId,
    ...linkOf(link),
    activeValue: activity,
    ...condition,
    taskIcon: `resource/assets/res/icon/func/func_${picture}.png`,
    funcId,
  })),
);

/**
 * Base of the award drop IDs. Awards 1 to 14 use 72,410 to 72,542. An award ID of 20 would reach
 * the star drops from 72,601, so award IDs have to stay below 20.
 */
const AWARDS = 72_400;
/**
 * Level ranges include both ends and join without gaps. `worth` multiplies the amounts of an
 * award. The position of a band is part of its drop ID, so a band inserted in the middle renumbers
 * the later ones.
 */
const BANDS = [
  { startLv: 1, stopLv: 29, worth: 1 },
  { startLv: 30, stopLv: 59, worth: 2 },
  { startLv: 60, stopLv: 999, worth: 4 },
];

/**
 * Type 1 counts the activity of a day, type 2 that of a month. `goods` is called once for each
 * band, so award 4 gives 20, 40 or 80 jade. Amounts without `worth`, such as `item(202, 5)`, are
 * the same in all bands.
 */
const awards: { id: number; type: number; value: number; goods: (worth: number) => DropEntry[] }[] = [
  { id: 1, type: 1, value: 20, goods: worth => [gold(5000 * worth)] },
  { id: 2, type: 1, value: 40, goods: worth => [item(101, 5 * worth)] },
  { id: 3, type: 1, value: 60, goods: worth => [item(102, 3 * worth)] },
  { id: 4, type: 1, value: 80, goods: worth => [jade(20 * worth)] },
  { id: 5, type: 1, value: 100, goods: worth => [item(402, worth), item(103, worth)] },
  { id: 11, type: 2, value: 200, goods: worth => [item(101, 20 * worth), gold(30_000 * worth)] },
  { id: 12, type: 2, value: 600, goods: worth => [item(102, 15 * worth), jade(50 * worth)] },
  { id: 13, type: 2, value: 1200, goods: worth => [item(103, 5 * worth), item(202, 5), jade(100 * worth)] },
  { id: 14, type: 2, value: 2000, goods: worth => [item(404, 1), item(103, 10 * worth), jade(200 * worth)] },
];
/**
 * Award 11 in the last band has 72,400 + 110 + 2 = 72,512. The last digit is the band, so more
 * than ten bands would run into the next award.
 */
const dropOf = (award: number, band: number) => AWARDS + 10 * award + band;

/**
 * Each award lists one drop per band: award 1 refers to 72,410, 72,411 and 72,412.
 */
export const awardRows = table(
  'ActiveAwardData',
  awards.map(({ id, type, value }) => ({
    id,
    name: `${type === 1 ? '今日' : '本月'}活跃${value}`,
    type,
    value,
    data: BANDS.map(({ startLv, stopLv }, band) => ({ startLv, stopLv, dropId: dropOf(id, band) })),
  })),
);

/** Monsters of the mentor dungeon. `id` is the ID of the fight against the monster. */
export const mentorBattles = named(7_250_001, [
  { id: 1, name: '守山石魔', res: 'golem_1', heroId: 2102 },
  { id: 2, name: '窥经狐妖', res: 'fox_1', heroId: 2107 },
  { id: 3, name: '盗丹蛇精', res: 'snake_1', heroId: 2104 },
  { id: 4, name: '啸林狼王', res: 'wolf_1', heroId: 2101 },
]);
/**
 * Added to the ID of a fight to get the ID of its figure. `MENTOR_DUNGEON_PICS` computes the same
 * sum to find the row in `figures`.
 */
const FIGURES = 72_500;
const MENTOR_SCENE = 21;

export const figures = table(
  'HeroResData',
  mentorBattles.map(({ id, name, res }) => ({ id: FIGURES + id, name, res })),
);
export const rooms = table('RoomData', [
  {
    id: MENTOR_SCENE,
    roomName: 'MentorDungeonRoom',
    hpType: 3,
    isShowBattleName: true,
    canEnterRoom: [1],
    quitUi: 'DailyActivityMainView:1',
  },
]);

const STARS = 5;
/**
 * Stars 1 to 5 use 72,601 to 72,605. A tenth star would take the ID of `MENTOR_PRIZE`.
 */
const STAR_DROPS = 72_600;
const MENTOR_PRIZE = 72_610;
const TEAM_PRIZE = 72_611;
/**
 * Counts from 1, because the stars are keys in `parameters` and factors in the amounts of `drops`.
 */
const stars = Array.from({ length: STARS }, (_, index) => index + 1);
const price = (moneyType: number, num: number) => ({ money: { 1: { moneyType, num } } });

/**
 * The reward percentage grows from 100 at one star to 300 at five. `texts` repeats some of these
 * limits in words, such as three monsters a day, five waiting at most and two uses of each
 * multiplier, so change both together.
 */
export const parameters = table('SystemParamData', {
  MENTOR_DUNGEON_TASK_NUM: 3,
  MENTOR_DUNGEON_NPC_MAX: 5,
  MENTOR_DUNGEON_TASK_COST: price(BOUND, 20),
  MENTOR_DUNGEON_TASK_DROP_ID: MENTOR_PRIZE,
  MENTOR_DUNGEON_STAR: STARS,
  MENTOR_DUNGEON_STAR_COST: price(BOUND, 10),
  MENTOR_DUNGEON_DROP_IDS: Object.fromEntries(stars.map(star => [star, STAR_DROPS + star])),
  MENTOR_DUNGEON_REWARD_PERCENT: Object.fromEntries(stars.map(star => [star, 50 + 50 * star])),
  MENTOR_DUNGEON_PICS: Object.fromEntries(mentorBattles.map(({ id }) => [id, FIGURES + id])),
  MENTOR_DUNGEON_CYCLE_ID: MENTOR_CYCLE,
  MENTOR_DUNGEON_BATTLE_IDS: mentorBattles.map(({ id }) => id),
  TEAM_DUNGEON_TASK_NUM: 3,
  TEAM_DUNGEON_TASK_COST: price(BOUND, 20),
  TEAM_DUNGEON_TASK_DROP_ID: TEAM_PRIZE,
  HANGUP_EXP_MULTIPLE_LIST: { 1: 2, 2: 3, 3: 5 },
  HANGUP_EXP_MULTIPLE_MAX: 2,
  HANGUP_EXP_ONECLICK_COST: price(BOUND, 15),
  PRESTIGE_RECOVER_COST: price(BOUND, 1),
});

const LEVELS = 72_700;
/**
 * Both `levels` and `drops` count up to this, so each prestige level has its drop group.
 */
const MOST = 40;
/**
 * Grows evenly with the level: level 10 has 3000 `baseHp`, 180 `basePa` and 90 `basePd`.
 */
const propsAt = (level: number): PropCfg[] => [
  { property: 'baseHp', num: 300 * level },
  { property: 'basePa', num: 18 * level },
  { property: 'basePd', num: 9 * level },
];

/** Prestige points aren't used up by a level, so each level requires a higher total. */
export const levels = table(
  'PrestigeLevelData',
  Array.from({ length: MOST }, (_, index) => index + 1).map(id => ({
    id,
    desc: `声望${id}级`,
    exp: 20 * id + 5 * id * id,
    dropId: LEVELS + id,
    prop: propsAt(id),
  })),
);

/**
 * The order sets the ID, pictures and required level of each medal. The name is also part of a
 * picture's path in `pictures`.
 */
const ranks = ['初出茅庐', '小有侠名', '名动一方', '威震江湖', '一代宗师', '天下无双'];
/**
 * The first medal requires level 1 rather than 0, as levels start at 1. The others require 6, 12,
 * 18, 24 and 30.
 */
const medals = ranks.map((name, index) => ({
  id: index + 1,
  name,
  icon: `prestige_medal_${index + 1}`,
  titleIcon: `prestige_word_${index + 1}`,
  levelLimit: index ? 6 * index : 1,
}));
export const medalRows = table('PrestigeMedalData', medals);

/**
 * All five duties together give 70 points. That is enough for the total of 60 at level 2, but not
 * for the 105 at level 3.
 */
export const prestigeDuties: readonly (Duty & { readonly points: number })[] = [
  { ...duty(1, '击败一百只妖怪', 'kill', 100, ROAD), points: 10 },
  { ...duty(2, '战胜个人首领两次', 'personalBoss', 2, 'DungeonView:1'), points: 15 },
  { ...duty(3, '采掘材料两次', 'materialDungeon', 2, 'DungeonView:0'), points: 10 },
  { ...duty(4, '完成师门试剑三次', 'mentor', 3, 'DailyActivityMainView:1'), points: 15 },
  { ...duty(5, '讨伐世界首领', 'worldBoss', 1, 'WorldBossView'), points: 20 },
];
/**
 * `condValue` is optional in `TaskCondition`, but `duty` sets it for each entry, so the assertion
 * holds.
 */
export const dutyRows = table(
  'PrestigeTaskData',
  prestigeDuties.map(({ id, name, condition, points, link }) => ({
    id,
    name,
    condType: condition.condType,
    condValue: condition.condValue!,
    value: points,
    ...linkOf(link),
  })),
);

/**
 * Supplies the contents for the drop IDs used above. Level drops start at `index` 0: level 1 gives
 * 5 of item 101, 3000 gold and 10 jade, and level 40 gives 44, 120,000 and 49.
 */
export const drops = table('DropGroupData', [
  ...awards.flatMap(({ id, goods }) =>
    BANDS.map(({ worth }, band) => ({ id: dropOf(id, band), data: goods(worth) })),
  ),
  ...stars.map(star => ({ id: STAR_DROPS + star, data: [item(102, star), gold(2000 * star)] })),
  { id: MENTOR_PRIZE, data: [item(102, 5), item(202, 2), jade(30)] },
  { id: TEAM_PRIZE, data: [item(102, 5), item(103, 1), jade(30)] },
  ...Array.from({ length: MOST }, (_, index) => ({
    id: LEVELS + index + 1,
    data: [item(101, 5 + index), gold(3000 * (index + 1)), jade(10 + index)],
  })),
]);

/**
 * Updates the red point when the player's level changes, because the tabs of `DailyActivityMainView` are unlocked at
 * different levels.
 */
export const points = redPoints([{ code: 10_018, under: 1, playerPropList: ['level'] }]);

/**
 * Maps picture names to files. The multiplier pictures follow the order of
 * `HANGUP_EXP_MULTIPLE_LIST`, where 1, 2 and 3 stand for 2, 3 and 5 times. The medal names come
 * from `medals`, so they match the table.
 */
export const pictures = group('ui_rows', {
  ...Object.fromEntries(
    ['双倍', '三倍', '五倍'].map((words, index) => [
      `dailyActivity_exp_${index + 1}`,
      `assets/res/text/wz_${words}.png`,
    ]),
  ),
  ...Object.fromEntries(
    medals.flatMap(({ name, icon, titleIcon }, index) => [
      [icon, `assets/res/icon/func/func_medal_${index + 1}.png`],
      [titleIcon, `assets/res/text/wz_${name}.png`],
    ]),
  ),
});

export const windowTitles = titles({
  'DailyActivityMainView:0': '日常任务',
  'DailyActivityMainView:1': '师门试剑',
  'DailyActivityMainView:2': '组队副本',
  'DailyActivityMainView:3': '历练',
  'DailyActivityMainView:4': '声望',
  DailySectChallengeWindowView: '师门试剑',
  DailyPrestigeFindBackWindowView: '补取声望',
});

/**
 * Row IDs are computed from the keys, so renaming a key also changes its ID.
 */
export const texts = messages('日常', {
  common_introduction_DailySectStackViewSkin:
    '每个整点山中多一只妖怪，最多五只。<br/>战胜它们可得经验与材料，星级越高，所得越多。<br/>每日战胜三只，另有奖励。',
  common_introduction_DailyTeamStackViewSkin:
    '每日与同伴完成三次组队副本，可得奖励。<br/>无暇组队时，也可花费绑定元宝立即完成。',
  common_introduction_DailyExpStackViewSkin:
    '每种倍数每日可用两次，每次二十分钟。<br/>期间自动战斗所得经验按倍数增加，同时只能使用一种。',
  common_introduction_DailyPrestigeStackViewSkin:
    '完成声望事务可得声望，声望足够即可晋升。<br/>每级声望增加全部侠客的属性，并有奖励。<br/>往日未竟之事，可花费绑定元宝找回。',
  daily_award_gone: '奖励已领取，或尚未达成',
  daily_mentor_full_star_msg: '已是最高星级',
  daily_task_add_star_msg: '提升星级',
  daily_task_all_exp_finish: '今日已无可用的加成',
  daily_task_all_exp_gained: '历练已全部完成，经验尽归少侠',
  daily_task_all_finish: '今日课业已全部完成',
  daily_task_conditon_error: '活跃度不足，尚不能领取',
  daily_task_exp_busy: '已有加成在使用，或今日次数已用尽',
  daily_task_exp_using: '此加成正在使用中',
  daily_task_one_key_finish: '立即完成',
  daily_task_refresh_boss: '妖怪尚未现身，请稍候',
  perstige_level_is_max: '已达最高声望',
  prestige_insufficient_exp: '声望不足，尚不能晋升',
  prestige_no_recycle_task: '没有可找回的声望',
  prestige_recycle_exp: '找回声望',
});
