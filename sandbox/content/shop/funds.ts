/*
 * Defines a fund that pays out at certain player levels and two funds that pay out on seven days.
 * For each kind, one table lists the steps with their drop IDs and a second table defines these
 * drop groups from the same source list. IDs follow from positions in these lists, so reordering
 * the lists changes which reward an ID stands for. The sale schedule, red points and banners
 * complete the feature.
 */
import { coins, item, jade } from '../drops';
import { functions, group, messages, pictureWords, redPoints, schedules, table } from '../table';

export const funcs = { level: 70_056, small: 70_057, large: 70_061 };

const INGOT = 1;
const WEEK = 7 * 86_400;
const MONDAY = '2';
/**
 * Base of all drop IDs here. The level fund uses 71_200 to 71_208, and the other funds start at
 * 71_221.
 */
const DROPS = 71_200;

const quiet = { at: 'cityTop' as const, isShowType: [] };
export const opening = functions([
  { id: funcs.level, name: '等级基金', picture: 'progression', level: 25, order: 2, ...quiet },
  { id: funcs.small, name: '小额投资', picture: 'piggy-bank', level: 26, order: 3, ...quiet },
  { id: funcs.large, name: '超值投资', picture: 'money-stack', level: 48, order: 4, ...quiet },
]);

const ingots = (min: number) => coins(INGOT, min);

const levels = [20, 30, 40, 50, 60, 70, 80, 90, 100];
export const levelFund = table('LevelFundData', [
  {
    id: 1,
    name: '等级基金',
    data: levels.map((level, place) => ({ level, name: `达到${level}级`, dropId: DROPS + place })),
  },
]);
/**
 * The ingots grow with the level: level 20 gives 6 * 20 = 120, level 100 gives 600. The ID must be
 * computed as in `levelFund`.
 */
export const levelDrops = table(
  'DropGroupData',
  levels.map((level, place) => ({ id: DROPS + place, data: [ingots(6 * level), item(104, 5 + place)] })),
);

/**
 * Shared by the fund's row and the message about the required VIP level, so that both name the
 * same level.
 */
const LARGE_FUND_VIP = 1;
/** Funds. `RechargePopUpWindow` requires the large fund to have the ID 1001. */
const funds = [
  { id: 1001, name: '超值投资', price: 980, funcId: funcs.large, vipLv: LARGE_FUND_VIP },
  { id: 1002, name: '小额投资', price: 300, funcId: funcs.small, vipLv: 0 },
];
/**
 * The number of words sets the number of days. `dropOf` leaves room for ten days before the IDs of
 * two funds overlap.
 */
const DAYS = ['一', '二', '三', '四', '五', '六', '七'];
/**
 * `fund` is the position in `funds`, not the ID. Day 7 of the second fund is 71_200 + 20 + 10 + 7
 * = 71_237.
 */
const dropOf = (fund: number, day: number) => DROPS + 20 + 10 * fund + day;

export const investFunds = table(
  'InvestFundData',
  funds.map((fund, place) => ({
    ...fund,
    moneyType: INGOT,
    items: DAYS.map((word, index) => ({
      day: index + 1,
      name: `第${word}天`,
      dropId: dropOf(place, index + 1),
    })),
  })),
);
/**
 * Each day returns a fifth of the price in ingots, so seven days return about 1.4 times the price:
 * 980 gives 196 a day, or 1372 in all. The tenth in jade isn't rounded, so prices should be
 * multiples of 10. The last day, at index 6, adds an item.
 */
export const investDrops = table(
  'DropGroupData',
  funds.flatMap(({ price }, place) =>
    DAYS.map((_, index) => ({
      id: dropOf(place, index + 1),
      data: [ingots(Math.round(price / 5)), jade(price / 10), ...(index === 6 ? [item(403, 2)] : [])],
    })),
  ),
);

/** ID of the schedule that starts a sale of funds each week. */
export const sale = { cycle: DROPS };
export const sales = schedules([
  { id: sale.cycle, desc: '投资基金', week: MONDAY, hour: '0', minute: '0', duration: WEEK },
]);

const RED = { level: 10_001, small: 10_002, large: 10_038, levelTab: 10_100, smallTab: 10_200, each: 10_210 };
const one = (id: number) => ({ numType: 6, numTypeParam: String(id) });
/**
 * The last two points have two parents, because both funds share them. The IDs passed to `one`
 * must match those in `funds`.
 */
export const points = redPoints([
  { code: RED.level, under: 2 },
  { code: RED.levelTab, under: RED.level, funcIdList: [funcs.level] },
  { code: 10_101, under: RED.levelTab, playerPropList: ['levelFundBought'] },
  { code: 10_102, under: RED.levelTab, numType: 4, numTypeParam: 'LevelFundData.data.level,1' },
  { code: RED.small, under: 2 },
  { code: RED.smallTab, under: RED.small, funcIdList: [funcs.small], ...one(1002) },
  { code: RED.large, under: 2 },
  { code: RED.each, under: RED.large, funcIdList: [funcs.large], ...one(1001) },
  { code: 10_201, under: [RED.smallTab, RED.each], currencyList: [INGOT], playerPropList: ['vipLevel'] },
  { code: 10_202, under: [RED.smallTab, RED.each], numType: 4, numTypeParam: 'InvestFundData.items.day' },
]);

/**
 * Pictures and words both take their names from these keys, so a new banner needs only an entry
 * here and its file.
 */
const banners = { 1: '等级基金', 2: '小额投资', 3: '超值投资' };
export const pictures = group(
  'ui_pages',
  Object.fromEntries(
    Object.keys(banners).map(place => [
      `fund_banner_${place}`,
      `assets/res/ui/banner/fund_banner_${place}.png`,
    ]),
  ),
);
export const words = pictureWords(
  Object.fromEntries(Object.entries(banners).map(([place, name]) => [`fund_banner_${place}`, name])),
);

/**
 * `{$0}` stays in the text as a placeholder, whereas the VIP level is inserted as soon as the
 * module loads.
 */
export const texts = messages('基金', {
  fund_gone: '此基金暂不可购买',
  invest_fund_button_label: '{$0}元宝购买',
  invest_fund_button_now: '立即投资',
  invest_fund_buy_action: '购买投资基金',
  invest_fund_buy_failure: '此基金暂不可购买',
  invest_fund_claim_failure: '尚未购买，或未到领取的日子',
  invest_fund_has_buy: '已购买此基金',
  invest_fund_vip_limit: `达到VIP${LARGE_FUND_VIP}方可购买`,
  level_fund_has_bought: '已购买等级基金',
  level_fund_has_claim: '奖励已领取',
  level_fund_level_limit: '等级不足，请继续修行',
  level_fund_no_buy: '请先购买等级基金',
  level_fund_not_claim: '奖励尚不可领取',
  level_fund_not_found: '没有这一档奖励',
});
