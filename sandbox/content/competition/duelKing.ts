/*
 * Builds the tables for a ladder of six grades in which players challenge each other for ranks.
 * The ladder rows, the icons and the season and promotion rewards are all derived from `grades` by
 * position, so a new entry reaches all of them. `steps` plays the same part for the points: its
 * thresholds go to `parameters` and its rewards to `drops`. `duels` hands the IDs for battles and
 * settlement to other modules.
 */
import { cycles, hallPages } from '../activities/hall';
import { coins, gold, item, jade } from '../drops';
import { functions, group, messages, redPoints, schedules, table, titles } from '../table';

const FUNCTION = 61_050;
const SCENE_TYPE = 19;
const SETTLEMENT = 61_050;
const DROPS = 72_100;
const INGOT = 1;
const [KING, KING_ITEM] = [9, 19];
const king = (min: number) => coins(KING, min);

export const duels = {
  funcId: FUNCTION,
  settlement: SETTLEMENT,
  victory: DROPS,
  defeat: DROPS + 1,
} as const;

export const rooms = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'KingRoom',
    isShowBattleName: true,
    hpType: 1,
    quitUi: 'DuelKingMainView',
    winState: '2',
    failState: '2',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '王者之战',
    picture: 'swords-emblem',
    level: 53,
    description: '一段一重天，登顶者为王。',
  },
]);

export const times = schedules([
  { id: SETTLEMENT, desc: '王者之战结算', hour: '22', minute: '0', duration: 60 },
]);

export const activity = table('ActivityMgrData', [
  {
    id: FUNCTION,
    type: 1,
    pageType: 1,
    funcId: FUNCTION,
    order: 13,
    res: 'duel~王者之战',
    cycleList: [cycles.always],
    cycleDesc: '全天',
    textLink: 3,
    textLinkParam: 'DuelKingMainView',
    rules: '与同段位的高手对决，名列前茅者可挑战上一段位。<br/>每晚十点结算赛季奖励。',
    showItems: [KING_ITEM, 103, 102],
  },
]);

/** Grades, the highest first. `rankingMax` is the last rank of a grade. The sandbox has about forty ranked players. */
const grades = [
  { name: '王者', grade2: '王者', rankingMax: 6, upgradeMin: 0, worth: 12, sign: 'imperial-crown' },
  { name: '宗师', grade2: '宗师', rankingMax: 12, upgradeMin: 2, worth: 8, sign: 'queen-crown' },
  { name: '名宿', grade2: '名宿', rankingMax: 19, upgradeMin: 3, worth: 6, sign: 'laurel-crown' },
  { name: '豪侠', grade2: '豪侠', rankingMax: 27, upgradeMin: 3, worth: 4, sign: 'star-medal' },
  { name: '游侠', grade2: '游侠', rankingMax: 35, upgradeMin: 4, worth: 2, sign: 'ribbon-medal' },
  { name: '新秀', grade2: '新秀', rankingMax: 9999, upgradeMin: 5, worth: 1, sign: 'sport-medal' },
];
/**
 * Each block has room for ten groups: seasons from 72_110, promotions from 72_120, points from
 * 72_130. The season group of an eleventh grade would get the ID of the first promotion group.
 */
const [SEASONS, RISES, STEPS] = [DROPS + 10, DROPS + 20, DROPS + 30];

/**
 * `worth` and `sign` are taken out so that they don't end up in the table. `id` counts from the
 * top and `grade` from the bottom: the highest grade has id 1 and grade 6. Only the end of a grade
 * is stored, so the second one covers ranks 7 to 12. The lowest grade gets no `upgradeGrade`,
 * since nobody can rise into it; spreading `false` adds no field.
 */
export const ladder = table(
  'StrongestKingData',
  grades.map(({ worth, sign: _, ...grade }, index) => ({
    id: index + 1,
    grade: grades.length - index,
    ...grade,
    res: `king_${index + 1}`,
    winIntegral: 5,
    loseIntegral: 3,
    seasonAwards: SEASONS + index,
    ...(index < grades.length - 1 && { upgradeGrade: RISES + index }),
  })),
);

export const pictures = group(
  'ui_duel_king',
  Object.fromEntries(
    grades.map(({ sign }, index) => [`icon_king_${index + 1}`, `assets/res/icon/func/func_${sign}.png`]),
  ),
);

/**
 * Points needed for each reward. A win gives 5 points and a loss 3, and the texts speak of five
 * challenges a day and a reset on Mondays. Over 35 challenges, 8 wins and 27 losses give 40 + 81 =
 * 121 points, just enough for the last reward.
 */
const steps = [10, 25, 50, 80, 120];

export const drops = table('DropGroupData', [
  { id: DROPS, data: [king(30), item(102, 1), gold(15_000)] },
  { id: DROPS + 1, data: [king(10)] },
  ...grades.flatMap(({ worth }, index) => [
    { id: SEASONS + index, data: [king(40 * worth), item(102, worth), gold(20_000 * worth)] },
    { id: RISES + index, data: [king(100 * worth), item(103, worth), jade(20 * worth)] },
  ]),
  ...steps.map((_, index) => ({
    id: STEPS + index,
    data: [king(40 * (index + 1)), item(101, 5 * (index + 1))],
  })),
]);

/**
 * The keys of both lists start at 1, so the first point reward is { point: 10, drop: 72_130 }.
 * There are as many prices as KING_PURCHASE_MAX allows purchases, 200 in total; change the two
 * together.
 */
export const parameters = table('SystemParamData', {
  KING_AWARD_TIME: SETTLEMENT,
  KING_BONUS_POINT_LIST: Object.fromEntries(
    steps.map((point, index) => [index + 1, { point, drop: STEPS + index }]),
  ),
  KING_CHALLENGE_FREE_COUNT: 5,
  KING_COUNT_INGOT_NUM: Object.fromEntries(
    [20, 20, 40, 40, 80].map((num, index) => [index + 1, { num, moneyType: INGOT }]),
  ),
  KING_PURCHASE_MAX: 5,
  KING_ROOM_TIMEOUT: 90,
});

export const points = redPoints([
  { code: 20_102, under: hallPages.daily, funcIdList: [FUNCTION] },
  { code: 20_115, under: 20_102, playerPropList: ['kingCount', 'kingBuyCount', 'kingRank'] },
  { code: 20_116, under: 20_102 },
]);

export const windowTitles = titles({
  DuelKingMainView: '王者之战',
  DuelKingChallengeWindow: '晋级挑战',
  DuelKingRankView: '王者排行',
  DuelKingRecordView: '对决战报',
  'DuelKingSettlementView:0': '晋级奖励',
  'DuelKingSettlementView:1': '积分奖励',
  'DuelKingSettlementView:2': '赛季奖励',
});

export const texts = messages('王者之战', {
  duel_king_award_got: '奖励已领取，或尚不可领取',
  duel_king_count_not_enough: '挑战次数不足',
  duel_king_desc_fail: '不敌对手，名次不变',
  duel_king_desc_faild: '不敌对手，退居{$0}',
  duel_king_desc_win: '击败对手，升至{$0}',
  duel_king_desc_wined: '击败对手，名次不变',
  duel_king_gone: '对手的名次已变，请重新挑选',
  duel_king_rank_show: '{$0}第{$1}名',
  duel_king_reflash_btn: '换一批',
  duel_king_rise_info: '段位前{$0}名可挑战上一段位',
  duel_king_rise_info_prompt: '本段位晋级名额为{$0}，你不在其列',
  duel_king_rise_max: '已是最高段位',
  duel_king_risegrade_err: '请先领取前一档奖励',
  duel_king_ruler:
    '每日五次挑战，胜者取代对手的名次。<br/>名列段位前茅者，可挑战上一段位的高手。<br/>首次到达新的段位，另有晋级奖励。<br/>胜得五分，负得三分，积分可换奖励，每周一清零。<br/>每晚十点按段位结算赛季奖励。',
});
