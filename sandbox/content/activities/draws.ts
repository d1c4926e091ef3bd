/*
 * Defines the content for random draws: four altars that take incense or ingots, and two kinds of
 * talisman identification that take scrolls. The altar list drives most of it, since table rows,
 * discount cycles, title pictures and a red-point range are derived from its order and length.
 * Around the draws stand a weekly ranking and score targets, which share the season schedule and
 * hand out draw items as prizes. Prizes are given as drop IDs, and the calls that create them run
 * before the drop groups go into their table.
 */
import type { HeroRecruitData, RecruitCycleData } from '#features/activities/draws/tables';
import type { RankActivityRow } from '#features/activities/ranks/tables';
import { talismansOf } from '../companions/talismans';
import { item, numberedFrom } from '../drops';
import { goods } from '../goods';
import { market } from '../shop/offers';
import { functions, group, messages, pictureWords, redPoints, schedules, table, titles } from '../table';
import { timeLimit, timeLimitGroup } from './running';

const [ALTARS, RANKING] = [10_125, 71_074];
/** Player level that unlocks altars and talismans. */
const ALTARS_AT = 31;
/**
 * Higher than the level for altars, so players can already summon when the ranking opens.
 */
const RANKING_AT = 64;
const INGOT = 1;
/** IDs of the items with which players pay for random prizes: incense for altars, scrolls for talismans. */
const [INCENSE, SCROLL, FINE_SCROLL] = [7405, 7403, 7404];

const [CHEAP_HOURS, FREE_HOURS, SEASON] = [71_251, 71_252, 71_253];
/**
 * Both are in seconds, the unit of `duration` in the schedules.
 */
const [HOUR, WEEK] = [3600, 7 * 86_400];
/**
 * The discount runs from 20:00 for 7200 seconds, so until 22:00. The season starts on Monday,
 * which is "2" here as the reset text shows, and lasts 604,740 seconds. It thus ends one minute
 * before the next one starts.
 */
export const times = schedules([
  { id: CHEAP_HOURS, desc: '召唤优惠', hour: '20', minute: '0', duration: 2 * HOUR },
  { id: FREE_HOURS, desc: '召唤不限次', hour: '12', minute: '0', duration: HOUR },
  { id: SEASON, desc: '召唤榜', week: '2', hour: '0', minute: '0', duration: WEEK - 60 },
]);

const { drop, groups: drops } = numberedFrom(7431);
/**
 * Makes a drop with a single item and returns its ID, for fields such as `dropId` and `rewardId`.
 * `min` is the amount, so `dropOf(INCENSE, 12)` stands for twelve incense.
 */
const dropOf = (prize: number, min = 1): number => drop(item(prize, min));

/**
 * `prizes` holds item IDs for display, while `gift` and the `dropId` fields hold drop IDs. The two
 * kinds of number are not interchangeable.
 */
interface Pool extends Pick<HeroRecruitData, 'special' | 'limitNum' | 'blessingsDrop'> {
  readonly name: string;
  readonly prizes: readonly number[];
  readonly gift: number;
  readonly res?: string;
}

/**
 * The position in this list becomes the altar's ID, bag index and title number: 灵宠 is second, so
 * it gets ID 2 and `seek_altar_title_2`. Reordering changes all of these together. A fifth altar
 * would collide with ID 5, which the first talisman pool uses.
 */
const altars: readonly Pool[] = [
  {
    name: '神兵',
    prizes: [2051, 2052, 2055, 2041, 2043, 2046, 111, 103, 102, 101],
    gift: dropOf(101),
    special: { num: 50, dropId: dropOf(3001), show: true },
  },
  {
    name: '灵宠',
    prizes: [515, 514, 513, 512, 511, 105, 104, 202],
    gift: dropOf(104),
    res: 'pet_fox_1',
    blessingsDrop: [
      { value: 20, dropId: dropOf(513) },
      { value: 60, dropId: dropOf(514) },
      { value: 100, dropId: dropOf(515) },
    ],
  },
  {
    name: '佣兵',
    prizes: [505, 504, 503, 502, 501, 144, 143, 142],
    gift: dropOf(141),
    res: 'soldier_axe_1',
    limitNum: 100,
    special: { num: 80, dropId: dropOf(505), show: true },
  },
  {
    name: '仙灵',
    prizes: [522, 524, 523, 521, 108, 131, 107],
    gift: dropOf(107),
    res: 'peri_2',
    blessingsDrop: [
      { value: 30, dropId: dropOf(523) },
      { value: 80, dropId: dropOf(522) },
    ],
  },
];
/**
 * Builds one row per altar. A single draw costs 1 incense or 30 ingots, the middle size 10 or 280,
 * and the largest 48 or 1300, so larger draws are cheaper per incense. The gift drop is used
 * twice, as `giveDropId` and as the box award at 10. The mercenary altar is recognised by its
 * name, so renaming it in the list also removes its `openfunctionId`.
 */
const altarRows = altars.map(
  ({ name, prizes, gift, special, limitNum, blessingsDrop, res }, place): HeroRecruitData => ({
    ...{ id: place + 1, type: 2, bagIndex: place + 1, msgId: 'seek_altar_help' },
    ...{ normalCostItem: INCENSE, itemMarketId: INCENSE, normalCostType: INGOT },
    ...{ normalCostItemNum: 1, specialCostItemNum: 10, superCostItemNum: 48 },
    ...{ normalCostNum: 30, specialCostNum: 280, superCostNum: 1300 },
    ...{ giveDropId: gift, showItemId: [...prizes], special, limitNum, res },
    ...(blessingsDrop && { blessings: true, showBlessings: true, blessingsDrop }),
    title: `seek_altar_title_${place + 1}`,
    boxAward: [{ num: 10, dropId: gift }],
    ...(name === '佣兵' && { openfunctionId: 10_060 }),
  }),
);

/**
 * Builds a talisman row, which has a scroll price but no ingot price. The prizes shown are the
 * talismans of each listed quality, joined in the order of `qualities`.
 */
const identifying = (id: number, scroll: number, qualities: readonly number[], limitNum?: number) => ({
  ...{ id, type: 1, limitNum, normalCostItem: scroll, itemMarketId: scroll },
  ...{ normalCostItemNum: 1, specialCostItemNum: 10 },
  showItemId: qualities.flatMap(talismansOf),
});
/**
 * IDs 5 and 6 continue after the four altars. Only the finer scroll's pool passes a limit, 200.
 */
export const pools = table('HeroRecruitData', [
  ...altarRows,
  identifying(5, SCROLL, [1, 2, 3, 4]),
  identifying(6, FINE_SCROLL, [3, 4, 5, 6], 200),
]);

/**
 * Every altar gets the factor 0.8 in the evening, so a draw for 30 ingots costs 24. Only altars
 * with a `limitNum` get the noon entry, where 0 stands for no limit, as the schedule's name says.
 * At present that is the mercenary altar.
 */
export const cycles = table(
  'RecruitCycleData',
  altars.map(
    ({ limitNum }, place): RecruitCycleData => ({
      ...{ id: place + 1, recruitId: place + 1, type: place + 1 },
      ...{ discountCycleIdArr: [CHEAP_HOURS], discoutArr: [0.8] },
      ...(limitNum && { timesCycleIdArr: [FREE_HOURS], timesArr: [0] }),
    }),
  ),
);

export const incense = goods(99, [
  [INCENSE, '招仙香', 'incense', 4, '燃一炷，祭坛便有回应。', { gainSource: [1] }],
]);
/**
 * The same price as one draw paid in ingots, so buying incense first neither saves nor costs
 * anything.
 */
export const offers = market([{ id: INCENSE, price: 30 }]);

export const season = { cycle: SEASON } as const;
/**
 * Part of the picture and text keys below, such as `revelation_title_recruit`, so those keys
 * change together with it.
 */
const TITLE = 'recruit';
timeLimitGroup({ id: 3000, name: '召唤榜', funcId: RANKING, cycleId: SEASON, titleRes: TITLE });
/**
 * The tiers cover ranks 1 to 20 without gaps or overlaps. `itemIds` and `itemNums` are matched by
 * position: rank 1 gets one of item 515 and 50 incense. Each tier also needs at least 10 points.
 */
const ranking: RankActivityRow = {
  id: 2,
  type: 4,
  typeDesc: '积分',
  rankName: 'recruit',
  myValueDesc: '我的积分：{$0}',
  showTime: 24 * HOUR,
  bannerRes: '召唤',
  linkName: '去召唤',
  linkType: 3,
  linkProcess: 'SeekTreasureView:0',
  items: [
    { startRank: 1, endRank: 1, itemIds: [515, INCENSE], itemNums: [1, 50] },
    { startRank: 2, endRank: 3, itemIds: [514, INCENSE], itemNums: [1, 30] },
    { startRank: 4, endRank: 10, itemIds: [INCENSE, 103], itemNums: [15, 5] },
    { startRank: 11, endRank: 20, itemIds: [INCENSE, 102], itemNums: [5, 5] },
  ].map(tier => ({ ...tier, threshold: 10, thresholdDesc: '上榜条件：{$0}积分' })),
};
export const rankingRow = table('RankActivityData', [ranking]);
timeLimit({
  ...{ openId: 3000, index: 1, type: 2, activityId: ranking.id },
  ...{ tabName: '召唤榜', pageIcon: 'rank', days: 7, isWeekly: true },
});
/**
 * Scores, items and amounts are three parallel lists, so a new target needs an entry in each. For
 * example, 60 points give one of item 513, and 500 points give one of item 515.
 */
export const targets = table(
  'RecruitRewardData',
  [10, 30, 60, 100, 200, 500].map((integral, place) => ({
    id: place + 1,
    sortNum: place + 1,
    integral,
    rewardId: dropOf([INCENSE, SCROLL, 513, INCENSE, FINE_SCROLL, 515][place], [2, 5, 1, 10, 10, 1][place]),
  })),
);

const WELCOME = dropOf(INCENSE, 12);
export const dropRows = table('DropGroupData', drops);

export const opening = functions([
  {
    id: ALTARS,
    name: '寻仙',
    picture: 'heaven-gate',
    level: ALTARS_AT,
    description: '祭坛之上，神兵灵宠皆有回应。',
    openReward: WELCOME,
    openShow: true,
    icon: 'seek_altar_icon',
    at: 'cityTop',
  },
  {
    id: RANKING,
    name: '召唤榜',
    picture: 'podium-winner',
    level: RANKING_AT,
    isShowType: [],
    at: 'cityTop',
  },
]);

/**
 * The altar point hangs under the entry point, which hangs under point 2. Its range is `1:4` for
 * four altars and grows with the list.
 */
const [ENTRY, ALTAR] = [10_036, 13_600];
export const points = redPoints([
  { code: ENTRY, under: 2, funcIdList: [ALTARS] },
  { code: ALTAR, under: ENTRY, numType: 2, numTypeParam: `1:${altars.length}` },
  { code: 13_601, under: ALTAR, numType: 2, numTypeParam: '1:3', itemIdList: [INCENSE] },
  { code: 13_602, under: ALTAR },
  { code: 13_900, under: 10_039 },
]);

/**
 * The numbered keys must equal the `title` values of the altar rows. The first icon key is the one
 * that the opening entry names as its `icon`.
 */
export const pictures = group('ui_seekTreasure', {
  seek_altar_icon: 'assets/res/icon/func/func_heaven-gate.png',
  seek_altar_icon_up: 'assets/res/icon/func/func_heaven-gate_select.png',
  ...Object.fromEntries(
    altars.map((_, place) => [
      `seek_altar_title_${place + 1}`,
      `assets/res/text/seek_altar_title_${place + 1}.png`,
    ]),
  ),
  [`revelation_title_${TITLE}`]: `assets/res/text/revelation_title_${TITLE}.png`,
  [`revelation_text_${TITLE}`]: `assets/res/text/revelation_text_${TITLE}.png`,
});
/**
 * The texts follow the order of the altars, to agree with the numbered pictures: the first is
 * 神兵祭坛.
 */
export const words = pictureWords({
  seek_altar_title_: altars.map(({ name }) => `${name}祭坛`),
  [`revelation_title_${TITLE}`]: '寻仙召唤榜',
  [`revelation_text_${TITLE}`]: '每周一重置',
});

export const windowTitles = titles({
  SeekTreasureView: '寻仙',
  SeekTreasurePreview: '奖品一览',
  SeekTreasureLogView: '寻仙记录',
  SeekTalismanRewardView: '鉴定结果',
  SeekAltarBagWindow: '祭坛仓库',
  RevelationRankView: '召唤榜',
});

/**
 * The help text repeats the discount and its hours in words, so change it together with
 * `CHEAP_HOURS` and the factor in `cycles`.
 */
export const texts = messages('寻仙', {
  seek_altar_help:
    '每次召唤消耗招仙香，不足时可用元宝。<br/>所得存入祭坛仓库，请及时取出。<br/>每日首次单抽免费，每晚八点至十点元宝八折。',
  treasure_hunting_log: '{$0}获得{item:$1}×{$2}',
  treasure_hunting_item_not_enough: '{$3}不足，还差{$2}',
  treasure_hunting_action: '用于鉴定{$0}次',
  treasure_hunting_altar_action: '用于召唤{$0}次',
  treasure_hunting_today_times_not_enough: '今日次数不足',
  treasure_hunting_special_msg: '{$0}次召唤必得',
  treasure_hunting_up_times: '限时次数：{$0}',
  treasure_day_limit: '今日还可召唤{$0}次',
  treasure_hunting_today_times: '今日剩余次数：{$0}',
  treasure_hunting_once_time: '再来一次',
  treasure_hunting_ten_times: '再来十次',
  treasure_rank_target_no_get: '积分未达到，尚不能领取',
  shop_discount_lable: '{$0}折',
  common_progress_1: '{color:$0}{$1}/{$2}{/color}',
  [`common_rule_RankActivityStackView_${TITLE}`]: '每召唤一次得1积分，结束时按名次发放奖励。',
  [`common_introduction_RevelationRankViewSkin_${TITLE}`]:
    '每召唤一次得1积分，积分达到目标可领取奖励。<br/>积分与目标每周一重置。',
});
