/*
 * Sets up a weekly season of duels between servers, with rewards for victories, for the number of
 * battles and for the final rank. Each day has four periods, and `periods` feeds both their
 * schedules and the companions that are free in them. `places` and `steps` work alike for the
 * rewards: the position of an entry gives the drop group, which `drops` fills and `ranks` or
 * `parameters` refers to. The activity itself is open all the time; only the season and the
 * periods follow a schedule.
 */
import { cycles, hallPages } from '../activities/hall';
import { coins, gold, item, jade } from '../drops';
import { functions, messages, redPoints, schedules, table, titles } from '../table';

const FUNCTION = 70_017;
const ACTIVITY = 1007;
const RANKS = 2001;
const DROPS = 70_300;
const SEASON = 70_170;
const WEEK = 604_800;
const [HONOUR, HONOUR_ITEM] = [12, 22];
const honour = (min: number) => coins(HONOUR, min);

/** Season from Monday to Monday. `awards` is the ID of the rewards by rank, `victory` the drop group for a victory. */
export const season = { cycle: SEASON, awards: RANKS, victory: DROPS } as const;

export const rooms = table('RoomData', [
  { id: 22, roomName: 'KingHonorRobRoom', isShowBattleName: true, hpType: 1 },
  { id: 111, roomName: 'KingHonorRoom', isShowBattleName: true, hpType: 1 },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '王者荣誉',
    picture: 'jewel-crown',
    level: 60,
    description: '各服高手同台竞技，一较高下。',
  },
]);

/** Periods of the day. In each period, players can use different companions for free. */
const periods = [
  { name: '子夜', hour: '0', companions: 2 },
  { name: '清晨', hour: '6', companions: 3 },
  { name: '正午', hour: '12', companions: 4 },
  { name: '黄昏', hour: '18', companions: 5 },
].map((period, index) => ({ ...period, cycle: SEASON + 1 + index }));

/**
 * Week day 2 is Monday here. The season lasts a minute less than a week, so it ends on Sunday at
 * 23:59, before the next one starts. The periods of 21_600 seconds are six hours each and cover
 * the day without a gap; a new period needs shorter durations.
 */
export const times = schedules([
  { id: SEASON, desc: '王者荣誉赛季', week: '2', hour: '0', minute: '0', duration: WEEK - 60 },
  ...periods.map(({ cycle, name, hour }) => ({
    id: cycle,
    desc: `${name}场：本场限免伙伴，人人皆可上阵`,
    hour,
    minute: '0',
    duration: 21_600,
  })),
]);

/**
 * The remainders let the free choices repeat at different rates: over the four periods
 * `freeWarSpiritId` is 2, 3, 2, 3 and `freeSpiritId` is 2, 3, 4, 2. The armour level rises from 1
 * to 31 in steps of ten.
 */
export const free = table(
  'GloryKingsData',
  periods.map(({ name, cycle, companions }, index) => ({
    id: index + 1,
    name,
    cycleId: cycle,
    freeSoliderId: [companions],
    freeWarSpiritId: [2 + (index % 2)],
    freePetId: [companions],
    freeSpiritId: [2 + (index % 3)],
    freeArmorGuiseId: [1],
    freeArmorLv: 1 + 10 * index,
  })),
);

export const activity = table('ActivityMgrData', [
  {
    id: ACTIVITY,
    type: 1,
    pageType: 2,
    funcId: FUNCTION,
    order: 8,
    res: 'crown~王者荣誉',
    cycleList: [cycles.always],
    cycleDesc: '全天开放，<br/>每日五次挑战',
    textLink: 3,
    textLinkParam: 'CrossServerHonorStackView',
    rules: '排定阵容，与各服高手一决胜负。<br/>每周按排名以信件奉上奖励。',
    showItems: [HONOUR_ITEM, 102, 103],
  },
]);

/** Number of battles for each reward. Players can fight 35 battles in a season. */
const steps = [3, 8, 15, 25, 35];
/**
 * Ranks after 100 match no entry and so have no reward here. The limits must stay free of gaps and
 * overlaps, and the label in `rank` must be kept in line with them by hand.
 */
const places = [
  { rank: '1', minNum: 1, maxNum: 1, worth: 10 },
  { rank: '2', minNum: 2, maxNum: 2, worth: 8 },
  { rank: '3', minNum: 3, maxNum: 3, worth: 6 },
  { rank: '4-10', minNum: 4, maxNum: 10, worth: 4 },
  { rank: '11-30', minNum: 11, maxNum: 30, worth: 2 },
  { rank: '31-100', minNum: 31, maxNum: 100, worth: 1 },
];
/**
 * The three blocks are ten numbers apart, so neither `places` nor `steps` may grow beyond ten
 * entries. Each place uses one group from both of the first two blocks: first place has 70_310 as
 * `award` and 70_320 as `allAward`.
 */
const AWARDS = DROPS + 10;
const ALL_AWARDS = DROPS + 20;
const STEPS = DROPS + 30;

export const drops = table('DropGroupData', [
  { id: DROPS, data: [honour(40), item(102, 2), gold(20_000)] },
  ...places.flatMap(({ worth }, index) => [
    { id: AWARDS + index, data: [honour(100 * worth), item(103, worth), jade(20 * worth)] },
    { id: ALL_AWARDS + index, data: [item(102, 5 * worth), gold(50_000 * worth)] },
  ]),
  ...steps.map((_, index) => ({ id: STEPS + index, data: [honour(60 * (index + 1))] })),
]);

export const ranks = table('RankAwardData', [
  {
    id: RANKS,
    datas: places.map(({ rank, minNum, maxNum }, index) => ({
      ...{ rank, minNum, maxNum },
      award: AWARDS + index,
      allAward: ALL_AWARDS + index,
    })),
  },
]);

/**
 * The keys start at 1, so the first entry is { times: 3, dropId: 70_330 }. The last one asks for
 * 35 battles, which is five on each of the seven days.
 */
export const parameters = table('SystemParamData', {
  KING_HONOR_CYCLE_ID: cycles.always,
  KING_HONOR_TIMES_AWARD: Object.fromEntries(
    steps.map((times, index) => [index + 1, { times, dropId: STEPS + index }]),
  ),
});

export const points = redPoints([
  { code: 20_202, under: hallPages.timed },
  { code: 20_205, under: 20_202, funcIdList: [FUNCTION] },
  { code: 20_206, under: 20_202, funcIdList: [FUNCTION] },
]);

export const windowTitles = titles({
  CrossServerHonorStackView: '王者荣誉',
  HonorStackView: '王者对决',
  HonorLineUpView: '排兵布阵',
  HonorRankView: '荣誉排行',
  HonorRewardView: '排名奖励',
});

/**
 * Shared by three windows, so that their help text stays the same. It states the five daily
 * challenges and the four periods in words and must follow changes to them.
 */
const INTRODUCTION =
  '每日五次挑战，胜者得积分与荣誉，败者失积分。<br/>阵容由主角、佣兵、战灵、灵宠、仙侣与灵甲组成；每日分四场，各有限免伙伴，人人皆可上阵。<br/>每周日午夜按排名以信件奉上奖励，积分减半进入新赛季。<br/>练习不计次数，亦无奖励。';
export const texts = messages('王者荣誉', {
  common_chal_times_not_enough: '今日挑战次数已用尽',
  common_introduction_CrossServerHonorStackViewSkin: INTRODUCTION,
  common_introduction_HonorLineUpViewSkin: INTRODUCTION,
  common_introduction_HonorStackViewSkin: INTRODUCTION,
  king_honor_award_progress: '参战 {color:$0}{$1}/{$2}{/color}',
  king_honor_award_taken: '奖励已领取，或参战次数不足',
  king_honor_goddess: '战灵',
  king_honor_hero: '主角',
  king_honor_locked_member: '阵中有尚未拥有的伙伴',
  king_honor_no_enough_member: '阵容尚有空位',
  king_honor_solider: '佣兵',
  king_opponent_offline: '对手已离开',
  qualifying_num: '胜 {$0} 场',
});
