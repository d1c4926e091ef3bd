import type { DropEntry } from '#data/tables';
import { gold, item, jade } from '../drops';
import { functions, group, messages, redPoints, schedules, table, titles } from '../table';

export const funcs = { first: 71_010, daily: 70_054 };

const DAY = 86_400;
const DROPS = 71_000;
/** ID of the item that unlocks the pet for the first payment. */
const PACT = 516;
const SWORD = 1116;

const quiet = { isShowType: [] };
export const opening = functions([
  {
    id: funcs.first,
    name: '首充',
    picture: 'open-treasure-chest',
    level: 5,
    at: 'left',
    order: 100,
    ...quiet,
  },
  { id: funcs.daily, name: '每日充值', picture: 'gold-bar', level: 27, at: 'cityTop', order: 1, ...quiet },
]);

/** Items that give tower power. The towers suggest this offer when the player has no tower power left. */
const vigour = [item(40, 3), item(1085, 3)];
/** Items that upgrade war spirits. The page of the war spirits links to this offer. */
const flames = item(7302, 20);
/** Rewards for the first payment: one for the server's first week, and a better one for the 30 days after it. */
const offers = [
  {
    id: 1,
    name: '灵蝶相随',
    from: 1,
    days: 7,
    goods: [item(PACT), item(104, 20), flames, item(403), gold(100_000), ...vigour],
  },
  {
    id: 3,
    name: '神兵天降',
    from: 8,
    days: 30,
    goods: [item(SWORD), item(103, 5), flames, item(403), gold(200_000), ...vigour],
  },
];

export const offerTimes = schedules(
  offers.map(({ id, name, from, days }) => ({
    id: DROPS + id,
    desc: name,
    openDays: String(from),
    hour: '0',
    minute: '0',
    duration: days * DAY,
  })),
);
export const offerRows = table(
  'FirstRecahrgeData',
  offers.map(({ id, name }) => ({ id, name, dropId: DROPS + id, cycleId: DROPS + id })),
);
export const offerDrops = table(
  'DropGroupData',
  offers.map(({ id, goods }) => ({ id: DROPS + id, data: goods })),
);
export const advert = table('SystemParamData', {
  // Shows the advert only from level 30 on, and after the task 10100.
  FIRST_RECHARGE_AD: { time: 180, count: 3, level: 30, taskId: 10_100 },
});

const amounts = [60, 300, 980];
/** Rewards for the payments of a day. The list changes each day. */
const lists: readonly (readonly DropEntry[])[] = [
  [item(102, 10), item(103, 2), item(404)],
  [item(104, 10), item(105, 5), item(403)],
  [item(202, 5), item(203, 5), item(411)],
];
const dropOf = (list: number, tier: number) => DROPS + 100 + 10 * list + tier;

export const dailyRows = table(
  'DailyRechargeData',
  lists.map((_, list) => ({
    id: list + 1,
    funcId: funcs.daily,
    minLv: 0,
    maxLv: 999,
    desc: '每日充值',
    items: amounts.map((amount, tier) => ({
      index: tier + 1,
      amount,
      button: `${amount / 10}元`,
      desc: `今日累计充值${amount / 10}元即可领取`,
      dropId: dropOf(list, tier),
    })),
  })),
);
export const dailyDrops = table(
  'DropGroupData',
  lists.flatMap((goods, list) =>
    amounts.map((amount, tier) => ({
      id: dropOf(list, tier),
      data: [...goods.slice(0, tier + 1), jade(amount / 2), gold(amount * 200)],
    })),
  ),
);

const RED = { first: 10_022, daily: 10_008, day: 10_800 };
export const points = redPoints([
  { code: RED.first, under: 1 },
  { code: 12_200, under: RED.first, funcIdList: [funcs.first] },
  { code: RED.daily, under: 2, funcIdList: [funcs.daily] },
  { code: RED.day, under: RED.daily, numType: 3, numTypeParam: 'DailyRechargeData' },
  { code: 10_801, under: RED.day, numType: 4, numTypeParam: 'DailyRechargeData.items.index' },
]);

export const pictures = group(
  'ui_pages',
  Object.fromEntries(
    offers.map(({ id }) => [
      `firstRecharge_banner_${id}`,
      `assets/res/ui/role/firstRecharge_banner_${id}.png`,
    ]),
  ),
);

export const windowTitles = titles({ FirstPopUpWindow: '首充豪礼' });

export const texts = messages('充值礼', {
  common_unit_1: '{$0}元',
  first_recharge_have_ended: '{$0}已经结束',
  first_recharge_have_not_start: '{$0}尚未开始',
  first_recharge_remain_time: '剩余{$0}',
  recharge_reward_gone: '奖励已领取，或尚未达成',
});
