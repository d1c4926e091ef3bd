/*
 * Defines the welfare hall and its rewards: signing in, supplies, online time, level gifts, the
 * month card, the seven-day login and gift codes. Each reward goes through `drop`, which returns
 * the drop group ID that the row stores, and the groups themselves are exported as one table after
 * the last of these calls. The functions in `funcs` tie the openings, red points and tabs
 * together. Tabs are addressed by index, as in `WelfarehallView:0`, so the links, the tab list and
 * the titles must agree on the numbers.
 */
import type { WelfareTab } from '#features/shop/welfare/tables';
import { coins, gold, item, jade, numberedFrom } from '../drops';
import { Link } from '../pages';
import { functions, group, messages, redPoints, schedules, table, titles } from '../table';

export const funcs = { supplies: 70_050, signing: 70_051, levels: 70_052, card: 70_053, logins: 3100 };

const HOUR = 3600;
const DAY = 24 * HOUR;

/** ID of the first drop group and of the first schedule. */
const FIRST = 70_501;
/**
 * `drop` and `groups` belong together: a row keeps the number that `drop` returns, and `drops`
 * publishes the groups behind these numbers.
 */
const { drop, groups } = numberedFrom(FIRST);
const ingots = (min: number) => coins(1, min);

/**
 * Shared by the functions that have no icon place of their own. Only the entry for signing in has
 * `at`, and it carries the name of the whole hall.
 */
const quiet = { level: 4, isShowType: [] };
export const opening = functions([
  {
    id: funcs.signing,
    name: '福利',
    picture: 'present',
    level: 4,
    description: '日日签到，时时有礼。',
    at: 'left',
  },
  { id: funcs.supplies, name: '每日福利', picture: 'sunrise', ...quiet },
  { id: funcs.levels, name: '等级礼包', picture: 'rank-3', ...quiet },
  { id: funcs.card, name: '月卡', picture: 'moon', ...quiet },
  { id: funcs.logins, name: '七日登录', picture: 'open-gate', ...quiet },
]);

const MONTH_CARD = 2;

/**
 * The 0 in `linkParam` is the index of the month card's tab in `WELFARE_TAB_LIST`, not its
 * position in that list.
 */
export const source = table('ResSourceData', [
  {
    id: 66,
    name: '月卡',
    functionId: funcs.card,
    linkType: Link.OPEN_PANEL,
    linkParam: 'WelfarehallView:0',
  },
]);

/**
 * `time` is in seconds, 2_592_000 for thirty days. `desc` names the thirty days in words, so both
 * must change together.
 */
export const cards = table('MonthCardDatas', [
  {
    id: MONTH_CARD,
    name: '月卡',
    price: 300,
    res: 'month_card',
    desc: '三十日内每日返利，修行更快',
    time: 30 * DAY,
    reward: drop(ingots(300)),
    dailyAward: drop(jade(100)),
    addExp: 0.2,
    addCoin: 0.2,
    addBag: 50,
    linkType: 3,
    linkProcess: 'VipWindowView',
  },
]);

/** Rewards for signing in. After the seventh one, the list starts again. */
const daily = [
  drop(gold(10_000), item(101, 5)),
  drop(item(201, 3), item(101, 5)),
  drop(jade(20), item(102, 2)),
  drop(gold(20_000), item(401)),
  drop(item(202, 2), item(102, 3)),
  drop(item(402), item(101, 10)),
  drop(jade(60), item(103), item(203)),
];
/**
 * February has 29 entries because the table knows no years. In other years the last one stays out
 * of reach.
 */
const LENGTHS = [31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31];

/**
 * Rewards repeat after seven days, so day 8 uses the same drop group as day 1. Every third day
 * names a VIP level for the double reward, which rises by one every six days: day 3 has level 1,
 * day 9 level 2 and day 30 level 5. The other days have -1.
 */
export const months = table(
  'SignData',
  LENGTHS.map((days, month) => ({
    id: month + 1,
    data: Array.from({ length: days }, (_, index) => ({
      name: [index + 1],
      reward: daily[index % daily.length],
      vipLv: index % 3 === 2 ? 1 + Math.floor(index / 6) : -1,
    })),
  })),
);

/**
 * The highest total is 28, which players can reach in every month. Rewards are picked by position,
 * so both lists need the same length.
 */
export const piles = table(
  'AddSignData',
  [3, 7, 14, 21, 28].map((addNum, index) => ({
    id: index + 1,
    addNum,
    reward: drop([item(402), item(403), item(103, 5), item(404), item(404, 2)][index]),
  })),
);

/**
 * Minutes become seconds, so the first reward has `time` 300 and the last 7200. A sixth entry
 * would also need a numeral in the name string and a reward.
 */
export const online = table(
  'OnLineRewardData',
  [5, 15, 30, 60, 120].map((minutes, index) => ({
    id: index + 1,
    name: `在线奖励·${'一二三四五'[index]}`,
    time: 60 * minutes,
    reward: drop([item(201, 2), item(101, 10), jade(15), item(202, 2), jade(40)][index]),
  })),
);

/**
 * The position in this list links each supply to its schedule, since `times` and `supplyRows` both
 * compute the schedule ID from it.
 */
const supplies = [
  { name: '晨间补给', hour: 7, goods: item(201, 5) },
  { name: '午间补给', hour: 12, goods: jade(20) },
  { name: '晚间补给', hour: 18, goods: item(102, 5) },
];
/**
 * The first window lasts from 7:00 to 9:00. The two hours occur in `desc` and in `duration`, which
 * must stay equal.
 */
export const times = schedules(
  supplies.map(({ hour }, index) => ({
    id: FIRST + index,
    desc: `每日${hour}:00至${hour + 2}:00`,
    hour: String(hour),
    minute: '0',
    duration: 2 * HOUR,
  })),
);
export const supplyRows = table(
  'SupplyData',
  supplies.map(({ name, goods }, index) => ({
    id: index + 1,
    name,
    cycleId: FIRST + index,
    rewardId: drop(goods),
  })),
);

/**
 * The position gives the day, so the seventh entry is the reward for day 7.
 */
export const logins = table(
  'SevenDaysLoginData',
  [
    [gold(20_000), item(101, 10)],
    [item(4201), item(201, 5)],
    [jade(50), item(102, 5)],
    [item(402, 2), item(202, 3)],
    [jade(80), item(102, 10)],
    [item(403), item(103, 2)],
    [item(411), jade(200)],
  ].map((goods, index) => ({ id: index + 1, reward: drop(...goods) })),
);

/**
 * Gifts are sorted by ID. Those for rebirths must be between the gifts for levels 40 and 50, so the IDs have a gap
 * there.
 */
const levelGift = (lv: number, index: number) => ({
  id: lv < 50 ? index + 1 : 100 + lv,
  name: `${lv}级礼包`,
  lv,
  moneyNumber: 0,
  reward: drop(gold(500 * lv), item(101, lv), item(201 + (index % 3), 3), jade(2 * lv)),
});
/**
 * These IDs are 101 and 102, which places the gifts after level 40 with ID 4 and before level 50
 * with ID 150.
 */
const gradeGift = (grade: number) => ({
  id: 100 + grade,
  name: `${grade}转礼包`,
  grade,
  reward: drop(item(403, grade), item(103, 5 * grade), jade(200 * grade)),
});
/**
 * `map` passes the position as the second argument of `levelGift`, which gives levels 10 to 40 the
 * IDs 1 to 4. A new level below 50 would shift the IDs after it.
 */
export const levelGifts = table('LevelGiftData', [
  ...[10, 20, 30, 40, 50, 60, 70, 80, 90].map(levelGift),
  ...[1, 2].map(gradeGift),
]);

/** Drop groups of the gift codes. The notice mentions the first code. */
export const giftCodes: ReadonlyMap<string, number> = new Map([
  ['落霞孤鹜', drop(jade(50), item(402))],
  ['秋水长天', drop(gold(30_000), item(102, 5))],
]);

/**
 * This stays below the last call of `drop`, so that the table is built from the complete list of
 * groups.
 */
export const drops = table('DropGroupData', groups);

const RED = { hall: 10_007, card: 10_006, signing: 10_700, benefits: 10_500 };
const onTab = { offset: '-14,12' };
/**
 * The codes form a tree: the hall is at the top, signing in, benefits and the card are below it,
 * and their details are one level deeper. The tabs refer to the middle codes by `type`.
 */
export const points = redPoints([
  { code: RED.hall, under: 1 },
  { code: RED.signing, under: RED.hall, funcIdList: [funcs.signing], ...onTab },
  { code: 10_701, under: RED.signing },
  { code: 10_702, under: RED.signing, numType: 2, numTypeParam: '1:31' },
  { code: RED.benefits, under: RED.hall, funcIdList: [funcs.supplies], ...onTab },
  { code: 10_504, under: RED.benefits, numType: 3, numTypeParam: 'SupplyData' },
  { code: 10_506, under: RED.benefits },
  { code: RED.card, under: RED.hall, funcIdList: [funcs.card], ...onTab },
  { code: 10_601, under: RED.card },
]);

/**
 * `more` is spread last, so its fields win over the computed ones.
 */
const tab = (index: number, label: string, picture: string, more: WelfareTab = {}): WelfareTab => ({
  index,
  label,
  nameIcon: `resource/assets/res/icon/func/func_${picture}.png`,
  ...more,
});
/**
 * The order here differs from the indexes: the month card has index 0 but comes fourth. The tabs
 * for gift codes and the notice have no function ID. The time limit for buying cards is three
 * times the length of one card.
 */
export const parameters = table('SystemParamData', {
  WELFARE_TAB_LIST: [
    tab(1, '签到', 'sign', { funcId: funcs.signing, type: RED.signing }),
    tab(3, '每日福利', 'sun', { funcId: funcs.supplies, type: RED.benefits }),
    tab(2, '等级礼包', 'gift', { funcId: funcs.levels }),
    tab(0, '月卡', 'moon', { funcId: funcs.card, type: RED.card }),
    tab(4, '礼包码', 'key'),
    tab(5, '公告', 'scroll_quest'),
  ],
  LOGIN_REWARD_RES: [
    { day: 2, banner: 'login_2', icon: 'login_day_2' },
    { day: 7, banner: 'login_7', icon: 'login_day_7' },
  ],
  MONTH_CARD_PURCHASE_MAX_TIME: 90 * DAY,
});

const cardPictures = ['ingot', 'book_master', 'bag'].map((picture, index) => [
  `welfarehall_month_card_${index}`,
  `assets/res/icon/func/func_${picture}.png`,
]);
/**
 * `flatMap` removes only the outer level, so the name and path pairs stay intact for
 * `Object.fromEntries`. The days must match those in `LOGIN_REWARD_RES`, whose `icon` uses the
 * same names.
 */
const loginPictures = [2, 7].flatMap(day => [
  [`login_day_${day}`, 'assets/res/icon/func/func_calendar.png'],
  [`t_login_day_${day}`, 'assets/res/text/wz_七日有礼.png'],
]);
export const pictures = group('common', Object.fromEntries([...cardPictures, ...loginPictures]));

export const windowTitles = titles({
  'WelfarehallView:0': '月卡',
  'WelfarehallView:1': '每日签到',
  'WelfarehallView:2': '等级礼包',
  'WelfarehallView:3': '每日福利',
  'WelfarehallView:4': '礼包码',
  'WelfarehallView:5': '公告',
});

export const texts = messages('福利', {
  common_percent_symbol_1: '{$0}%',
  common_progress_2: '{color:$0}{$1}/{$2}{/color}',
  recharge_month_card_time_too_much: '月卡剩余时间充足，暂不必购买',
  welfare_gift_code_used: '此礼包码已领取过',
  welfare_gift_code_wrong: '礼包码有误',
  welfare_gone: '奖励已领取，或尚未达成',
  welfare_placard_title: '江湖公告',
  welfarehall_activation_code_empty: '请输入礼包码',
  welfarehall_daily_benefits_online_reward_desc: '今日在线满{$0}分钟',
  welfarehall_daily_benefits_online_time_not_enough: '时间未到，稍后再来',
  welfarehall_daily_benefits_out_of_cycle: '不在领取时间内',
  welfarehall_daily_login_remain_time_desc: '{$0}天后可领',
  welfarehall_get_success: '领取成功',
  welfarehall_month_card: '月卡',
  welfarehall_month_card_get_rebate_btn_label_0: '领取返利',
  welfarehall_month_card_get_rebate_btn_label_1: '今日已领',
  welfarehall_month_card_prompt: '，尊享以下特权',
  welfarehall_month_card_state_have_get: '今日返利已领取',
  welfarehall_month_card_state_no_get: '购买月卡后，每日可领返利',
  welfarehall_sign_in_cumulative_reward_progress: '本月已签到{$0}天',
  welfarehall_sign_in_double_reward_vip_level: 'VIP{$0}双倍',
  welfarehall_sign_in_success: '签到成功',
  welfarehall_sign_in_title: '第{$0}天',
});
