/*
 * Tests the records of activities on their own, without windows or a server. Before each test,
 * short message templates, a player and a few helpers are put in place, so that expected texts and
 * amounts can be worked out by hand. The tests then feed a record through the same setters that
 * take the server's data, and read the derived values. In most records, status 0 means locked, 1
 * means ready to claim, and 2 means claimed.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { stubPlayer } from '#player/testing';
import { GroupBuyMainData } from './festivals/GroupBuyMainData';
import { FestivalAttendanceData, FestivalPromiseData } from './festivals/records';
import { ContinuousLoginInfo } from './login/ContinuousLoginInfo';
import { SurpriseTimeTabBarInfo } from './offers/SurpriseTimeTabBarInfo';
import { VornPlanData } from './plans/VornPlanData';
import { CircleRechargeInfo } from './recharges/CircleRechargeInfo';
import { FeedbackData } from './recharges/FeedbackData';
import { SingleRechargeData } from './recharges/SingleRechargeData';

/**
 * Id of the player. The ranking test puts it at different places in the list.
 */
const OWN = 7;

// The templates mostly consist of their arguments, so a wrong argument or a wrong template shows
// up in the expected text. Ten ingots count as one yuan, and the quality of an item equals its id,
// which makes the order of sorted items predictable.
beforeEach(() => {
  useMessages({
    common_max_lv: 'full',
    common_progress_2: '{$1}/{$2}',
    time_limit_buy_and_level: '+{$0} to {$1}',
    time_limit_buy_and_reward: '{$0}: {$1}',
    time_limit_group_buy_progress_green: 'all {$0}/{$1}',
    time_limit_group_buy_progress_red: '{$0}/{$1}',
    time_limit_group_buy_title_3: '{$0} and {$1}',
  });
  stubPlayer({ rid: OWN });
  stub('PlatformUtils', { transformToRMB: (ingots: number) => ingots / 10 });
  stub('Item', { getItemObject: (_: number, id: number, num = 0) => ({ id, num, quality: id }) });
});

// Recharge rewards in several cycles

const tier = (id: number, endCycle: number, value: number) => ({ id, endCycle, value, name: `${value}` });
/**
 * A cycle takes 100 yuan. The rewards of the first cycle need 50 and 100, and those of the second
 * need 20 and 90.
 */
const cyclesOf = (limit: number) =>
  new CircleRechargeInfo({
    cycleNum: 100,
    limit,
    items: [tier(1, 1, 50), tier(2, 1, 100), tier(3, 2, 20), tier(4, 2, 90)],
  });
const statesOf = ({ subInfoArr }: CircleRechargeInfo) => subInfoArr.map(({ id, status }) => [id, status]);

// 1500 ingots are 150 yuan, enough for both rewards of the first cycle. When both are claimed, 150
// - 100 = 50 yuan remain. In the second cycle, this unlocks the reward for 20 but not the one for
// 90.
test('starts the next cycle when the last reward is claimed, and counts surplus recharges towards it', () => {
  const record = cyclesOf(3);
  // Without the server's progress, there is nothing to claim yet.
  expect(record.hasReward()).toBe(false);
  record.set_times(0);
  record.set_total(1500);
  expect([statesOf(record), record.progressVal]).toEqual([
    [
      [1, 1],
      [2, 1],
    ],
    150,
  ]);
  record.getSubInfoById(1)!.set_status(2);
  record.getSubInfoById(2)!.set_status(2);
  expect([record.curTimes, record.progressVal, statesOf(record)]).toEqual([
    2,
    50,
    [
      [3, 1],
      [4, 0],
    ],
  ]);
  // A value that isn't a number leaves the previous total unchanged.
  record.set_total(Number.NaN);
  expect(record.total).toBe(1500);
});

// With a limit of 3, `curTimes` stays at 3 instead of rising to 4. The progress is 900 yuan minus
// three cycles of 100, which is 600.
test('starts no further cycle after the last one, whose rewards stay claimed', () => {
  const record = cyclesOf(3);
  record.set_times(3);
  record.set_total(9000);
  // The configuration only defines two cycles. The third cycle has the same rewards as the second one.
  for (const id of [3, 4]) record.getSubInfoById(id)!.set_status(2);
  expect([record.times, record.curTimes, record.progressVal]).toEqual([3, 3, 600]);
  expect([statesOf(record), record.hasReward()]).toEqual([
    [
      [3, 2],
      [4, 2],
    ],
    false,
  ]);
});

test('a single recharge unlocks each reward up to its amount, but not rewards that were already claimed', () => {
  const items = [60, 300, 980].map((value, place) => ({ index: place + 1, value }));
  const record = new SingleRechargeData({ items }, 5);
  const states = () => record.getData().map(({ status }) => status);
  record.setSubDataInfos(300, [1]);
  // A smaller recharge after the one of 300 doesn't lock the second reward again.
  record.setRechargeNum(100);
  expect(states()).toEqual([2, 1, 0]);
  record.setSubDataStatus(2, 2);
  // The large recharge only affects the third reward. The two claimed ones keep their status.
  record.setRechargeNum(980);
  expect([states(), record.hasReward()]).toEqual([[2, 2, 1], true]);
});

// Recharge ranking

test('`getList` returns each place with its player, and with the rewards of the first range that includes the place', () => {
  // Fixes the clock at 0, so that the text for the remaining time depends on `endTime` alone.
  vi.spyOn(DateUtils, 'serverNow', 'get').mockReturnValue(0);
  const record = new FeedbackData({
    stopText: 'over',
    durationShowTime: 30,
    datas: [
      { startRank: 1, endRank: 2, itemIds: [1, 2], itemNums: [5] },
      { startRank: 2, endRank: 4, itemIds: [3], itemNums: [1] },
      { startRank: 0, endRank: 9 },
    ],
  });
  const places = () => record.getList().map(({ rank, name }) => `${rank}${name}`);
  const drops = record.getList().map(each => each.getDropList().map(({ id }) => id));
  // Place 2 belongs to two ranges, and the first one wins. Item 2 is left out because it has no
  // number. The last range has no items and doesn't count, so the list ends at place 4.
  expect([drops, record.maxRank]).toEqual([[[1], [1], [3], [3]], 4]);

  const named = (...rids: number[]) => JSON.stringify(rids.map(rid => ({ rid, name: `p${rid}`, total: 1 })));
  // Five players are sent, but the list has four places. The fifth one is cut off.
  record.setServerData(9, named(1, 2, OWN, 4, 5));
  expect([places(), record.myRank]).toEqual([['1p1', '2p2', '3p7', '4p4'], 3]);
  record.setServerData(9, named(1, 2, 3, 4, OWN));
  // The player is fifth here, outside the rewarded places, and so has no rank.
  expect(record.myRank).toBe(0);
  record.setServerData(9, named(OWN));
  // A shorter list also clears the names from the previous one.
  expect([places(), record.myRank]).toEqual([['1p7', '2', '3', '4'], 1]);
  // An object, a text that isn't JSON, and a list without proper entries must all be accepted
  // without an exception. They count as an empty list.
  for (const broken of ['{"a": 1}', 'no list', '[null, 3]']) record.setServerData(9, broken);
  expect(places()[0]).toBe('1');
  record.endTime = 20 * 60;
  expect(record.getTimeText()).toBe('over');
});

// Sign-in and surprise packs

test('a sign-in activity has a reward to claim after the required recharge, or while its red packet is unopened', () => {
  // The days are given in reverse order, and `get_lastDay` still returns day 2. The required 60
  // ingots equal 6 yuan.
  const login = new ContinuousLoginInfo({ id: 3, value: 60, items: [{ day: 2 }, { day: 1 }] }, 9);
  login.set_redPackete(1);
  login.getDayInfoByDay(1)!.set_status(2);
  login.getDayInfoByDay(2)!.set_status(1);
  // Day 2 is ready to claim, but this doesn't count before the recharge has opened the activity.
  expect([login.get_isOpen(), login.hasReward(), login.get_lastDay()!.day]).toEqual([false, false, 2]);
  login.set_rechargeMoney(6);
  expect([login.get_isOpen(), login.hasReward()]).toEqual([true, true]);
  login.getDayInfoByDay(2)!.set_status(4);
  expect([login.hasReward(), login.get_lastDay()!.day]).toEqual([false, 2]);
  // No day is ready any more, so the unopened red packet alone causes the result.
  login.set_redPackete(0);
  expect(login.hasReward()).toBe(true);
});

// A pack with a price only needs status 1. A pack for a recharge also needs the full amount, so 59
// of 60 isn't enough. A pack with neither has no reward.
test.each([
  [{ ingot: 5 }, 1, 0, true],
  [{ ingot: 5 }, 2, 0, false],
  [{ chargeNumber: 60 }, 1, 59, false],
  [{ chargeNumber: 60 }, 1, 60, true],
  [{}, 1, 60, false],
])(
  'for a pack %o with status %i after a recharge of %i, `hasReward` is %s',
  (config, status, paid, isRed) => {
    const pack = new SurpriseTimeTabBarInfo(config);
    pack.set_status(status);
    pack.set_rechargeNum(paid);
    expect(pack.hasReward()).toBe(isRed);
  },
);

// Festivals

test("a group purchase shows at most the required number of players, and the third reward's title contains the required recharge", () => {
  // The second item has no index, so it doesn't become a group.
  const group = new GroupBuyMainData({ items: [{ index: 1, num: 10, ingot: 300 }, { num: 5 }] }, 1000, 3);
  const [first] = group.list;
  const text = () => first.list[0].progress.map(run => run.text).join('');
  group.setNumber(4, 60);
  // `ingot` shows the player's own recharge: 60 ingots are 6 yuan. The required 300 ingots appear
  // as 30 in the title below.
  expect([group.list.length, text(), first.ingot]).toEqual([1, '4/10', '6']);
  group.setNumber(12, 60);
  expect([text(), first.list[2].titile]).toEqual(['all 10/10', '10 and 30']);
  group.setServerData([{ index: 1, items: [{ index: 2, status: 1 }] }]);
  // The claimable reward has index 2. The group therefore has a reward, but its reward 1 does not.
  expect([group.hasReward(), group.hasSubReward(1), first.hasSubReward(1)]).toEqual([true, true, false]);
});

test('after a sign-in, allows no second sign-in until the server sends the list of days again', () => {
  const items = Array.from({ length: 10 }, (_, index) => ({ index: index + 1 }));
  const days = new FestivalAttendanceData({ items });
  days.setServerData([
    { index: 1, status: 1 },
    { index: 2, status: 1 },
    { index: 99, status: 1 },
  ]);
  // Two days have status 1, and `canSign` is the later one. Day 99 isn't configured and is
  // ignored.
  expect([days.canSign, days.layoutPosition.length]).toEqual([2, 8]);
  days.changeStatus(2);
  // Day 1 still has status 1, yet `canSign` and `hasReward` allow nothing more.
  expect([days.canSign, days.hasReward(), days.hasSubReward(1)]).toEqual([-1, false, true]);
});

test('a wish has a red point if the player has enough items for it', () => {
  let held = 2;
  // The stub reads `held` on each call, so the wish sees the changed number without being created
  // again.
  stub('BagItems', { in: { getItemNumByItemId: () => held } });
  const wish = new FestivalPromiseData({ cost: { item: { id: 124, num: 3 } } });
  expect([wish.hasReward(), wish.itemNumDesc]).toEqual([false, '2/3']);
  held = 3;
  expect(wish.hasReward()).toBe(true);
});

// Plan

const drop = (id: number, ...items: number[]) => ({
  id,
  data: items.map(item => ({ dropType: 0, item: { id: item }, min: 1 })),
});

/**
 * The levels are listed out of order to test the sorting. Level n gives drop group 10 + n, and 20
 * + n in the promoted tier. Of the tasks, one gives no experience and one is missing in the table,
 * so only two remain usable.
 */
function aPlan(): VornPlanData {
  useTables({
    PlanKillTaskData: [
      { id: 1, condValue: 5, describe: '' },
      { id: 2, condValue: 5, describe: '' },
    ],
    DropGroupData: [drop(11, 1, 9), drop(12, 2), drop(13, 1), drop(21, 5, 6, 7), drop(22, 5), drop(23, 6)],
  });
  return new VornPlanData({
    ingot: 2,
    task: [
      { id: 1, exp: 10, max: 1 },
      { id: 2, exp: 30, max: 1 },
      { id: 1, exp: 0, max: 1 },
      { id: 3, exp: 1, max: 1 },
    ],
    datas: [3, 1, 2].map(lv => ({
      lv,
      exp: 100,
      lvReward: 10 + lv,
      advancedReward: 20 + lv,
      lvRewardCost: 3,
      advancedRewardCost: 5,
      awards: lv === 2 && 1,
    })),
  });
}

// From level 1 with 30 experience, one level needs 70 more, at 2 ingots each: 140. Two levels need
// 70 + 100 = 170. With the promoted tier, each level is worth 3 + 5, so `price` becomes 16, and
// the items of both tiers are merged without duplicates and sorted by quality.
test('the price of plan levels depends on the missing experience, and the rewards of the levels are added up', () => {
  const plan = aPlan();
  Object.assign(plan, { level: 1, exp: 30 });
  expect(plan.getBuyInfo(1)).toMatchObject({ exp: 70, money: 140, price: 3, resultItems: [{ id: 2 }] });
  plan.hasBuyPromote = true;
  const two = plan.getBuyInfo(2);
  expect([two.exp, two.price, two.resultItems!.map(({ id }) => id)]).toEqual([170, 16, [6, 5, 2, 1]]);
  // Level 3 is the last one, so there is nothing to buy. A negative number of levels gives an
  // empty result.
  plan.level = 3;
  expect([plan.getBuyInfo(0), plan.getBuyInfo(-1)]).toEqual([
    { rewardMsg: 'full', levelMsg: '', money: 0, exp: 0, price: 0, resultItems: [] },
    {},
  ]);
});

test("rewards of a plan's promoted tier are locked until the player buys this tier", () => {
  const plan = aPlan();
  plan.level = 2;
  expect(plan.getCanClaimIndex()).toBe(0);
  // The normal rewards are claimed and the promoted ones aren't. Level 8 doesn't exist in the plan
  // and is ignored.
  plan.setRewardInfo([1, 2, 8].map(level => ({ level, reward: 1, advance: 0 })));
  const marks = () => plan.itemList[0].getPromoteReward().map(item => [item.needLock, item.needGrayMask]);
  // Nothing can be claimed for levels 1 and 2, so the index points to level 3, the next one to
  // reach.
  expect([plan.hasReward(), plan.getCanClaimIndex(), marks()]).toEqual([
    false,
    2,
    [
      [true, true],
      [true, true],
    ],
  ]);
  plan.hasBuyPromote = true;
  expect([plan.hasReward(), plan.getCanClaimIndex(), marks()]).toEqual([
    true,
    0,
    [
      [false, false],
      [false, false],
    ],
  ]);
  // Only level 2 is marked with `awards`. A plan without data returns level 0 and no items,
  // instead of failing.
  expect([plan.getNextSpecialReward().level, plan.getNextSpecialBuyLevel()]).toEqual([2, 2]);
  expect(new VornPlanData().getNextSpecialReward()).toEqual({ level: 0, itemList: [] });
});

test("sorts plan tasks by experience, and resets the progress of tasks that the server doesn't send", () => {
  const plan = aPlan();
  plan.setTaskInfo([{ index: 1, times: 1, num: 2, exp: 10 }]);
  // The second message doesn't contain task 1, so its times and kills fall back to 0.
  plan.setTaskInfo([{ index: 2, times: 1, num: 0, exp: 30 }]);
  expect(plan.getTaskList().map(({ exp, times, kill }) => [exp, times, kill])).toEqual([
    [30, 1, 0],
    [10, 0, 0],
  ]);
});

test('a day of a sign-in activity raises an event only if its status has changed', () => {
  const told: number[] = [];
  const hear = ({ day }: { day: number }) => void told.push(day);
  App.addL(Events.signInDayChanged, hear);
  const day = new ContinuousLoginInfo({ items: [{ day: 4 }] }).getDayInfoByDay(4)!;
  // Repeating status 1 and passing NaN raise no event. Only the changes to 1 and to 2 do, which
  // makes two events.
  for (const status of [1, 1, Number.NaN, 2]) day.set_status(status);
  App.removeL(Events.signInDayChanged, hear);
  expect(told).toEqual([4, 4]);
});
