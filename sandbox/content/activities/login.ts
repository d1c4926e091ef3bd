/*
 * Registers two seven-day sign-in activities and the turntable that belongs to the second one.
 * Both sign-ins use the same list of daily rewards, which is built once from the gift pairs. The
 * second sign-in and the turntable share a feature ID, and the sign-in refers to the turntable by
 * its activity ID.
 */
import { functions, messages } from '../table';
import { operation } from './running';

const [SIGN_IN, TURNTABLE] = [13, 14];
const [INGOT, BOUND_INGOT] = [1, 2];
const [MOONSTONE, DIE] = [61, 63];
/** IDs of the features for the two sign-in activities. The client counts recharges only for the activity `gifts`. */
const funcs = { gifts: 70_045, days: 71_085 };

const quiet = { at: 'cityTop' as const, isShowType: [] };
export const loginFunctions = functions([
  { id: funcs.days, name: '登录红包', picture: 'shiny-purse', level: 8, order: 12, ...quiet },
  { id: funcs.gifts, name: '签到宝轮', picture: 'cartwheel', level: 29, order: 13, ...quiet },
]);

const NAMES = ['第一日', '第二日', '第三日', '第四日', '第五日', '第六日', '第七日'];
/**
 * One pair of item and number per day, in order. `NAMES` needs an entry for each pair, or the day
 * has no name.
 */
const gifts = [
  [101, 20],
  [DIE, 5],
  [104, 10],
  [MOONSTONE, 5],
  [402, 1],
  [105, 5],
  [403, 1],
] as const;
const days = gifts.map(([item, num], index) => ({
  day: index + 1,
  name: NAMES[index],
  itemIds: [item],
  itemNums: [num],
  moneyType: BOUND_INGOT,
  moneyNum: 20,
  loginMoneyType: INGOT,
  loginMoneyNum: 30,
}));

operation({
  id: 213,
  type: SIGN_IN,
  name: '登录红包',
  days: 7,
  funcId: funcs.days,
  config: { id: 213, bg: 'lantern_festival', items: days },
});

/** ID of the turntable in the window of the sign-in activity 223. */
const WHEEL = 224;
// `value` 680 stands for the 68 yuan that the turntable's `info` mentions, so change both
// together.
operation({
  id: 223,
  type: SIGN_IN,
  name: '签到宝轮',
  days: 7,
  funcId: funcs.gifts,
  config: {
    id: 223,
    bg: 'resource/assets/res/text/wz_签到有礼.png',
    actId: WHEEL,
    value: 680,
    items: days,
  },
});
// The three reward arrays are parallel: entry n of each describes the same prize, so all need 14
// entries. The weights add up to 93. The keys 1 and 11 in `tag`, counted from 1, match the two
// prizes with weight 1.
operation({
  id: WHEEL,
  type: TURNTABLE,
  name: '签到宝轮',
  days: 7,
  funcId: funcs.gifts,
  config: {
    id: WHEEL,
    viewClass: 'hideUI',
    moneyType: BOUND_INGOT,
    moneyNumArr: [30],
    info: '累计充值68元后即可每日签到，错过的日子可以补签。<br/>每次转动宝轮消耗30绑定元宝。',
    rewardItemIds: [514, 101, 102, 201, 402, 104, 103, 105, 102, 108, 403, 201, 101, 104],
    rewardItemNums: [1, 10, 5, 3, 1, 10, 1, 2, 10, 1, 1, 8, 30, 20],
    tag: '{1: "大奖", 11: "稀有"}',
    weights: [1, 12, 10, 12, 3, 8, 6, 8, 6, 6, 1, 6, 8, 6],
  },
});

export const loginTexts = messages('登录活动', {
  sign_in_refused: '今日无法签到此日',
  turntable_double_sign_in: '双签',
  turntable_mend_sign_in: '补双签',
  turntable_sign_in: '签到',
  'turntable_sign_in_fail_by not_open': '累计充值{$0}元后方可签到',
  turntable_sign_in_value: '累计充值 {$0} 元',
});
