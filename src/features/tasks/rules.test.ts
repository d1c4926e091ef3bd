/*
 * Checks the rules of the task components without a window or a server. Each test starts a
 * component for a stubbed player, hands it lists through the same `on…` methods that take the
 * server's answers, and then reads its lists or the requests that the player has recorded.
 * Payments end in a stub that notes the cost and reports success at once, so a request can be
 * expected directly after the call. Tables, stubs and the player are built anew before each test,
 * and the recorded costs and messages are emptied after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Claims, inOrder } from '#data/Claims';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { DailyTask } from './daily/DailyTask';
import { HangUpExp } from './daily/HangUpExp';
import { Prestige } from './daily/Prestige';
import { Plan } from './plans/Plan';

// Tests prices, the order of lists, and the checks before a request is sent.

const costs: unknown[] = [];
const told: unknown[] = [];
let player: TestPlayer;

/**
 * Brings a component to the point where it can be used: it gets the player first, and `onCreate`
 * runs after that. `player` is only set in `beforeEach`, so this can't be called outside a test.
 */
const start = <C extends DailyTask | HangUpExp | Prestige | Plan>(Type: new () => C): C => {
  const com = new Type();
  com.initialize(player);
  com.onCreate();
  return com;
};
/**
 * One unit costs 10 of the money type 2. The expected costs below are 10 times the number of units
 * that the component has counted.
 */
const price = { money: { 1: { moneyType: 2, num: 10 } } };
const state = (taskId: number, num: number, state: number) => ({ taskId, num, state });

// The rows are as small as the rules allow, and some differ in one field only. Daily task 3 has no
// `funcId`, daily task 4 has another type, and achievement 4 belongs to the function 77, which is
// stubbed as closed. The expectations depend on these differences, so a changed row can alter
// several tests.
beforeEach(() => {
  useTables({
    OpenFunctionData: [{ id: 1, name: '' }],
    ActiveAwardData: [
      { id: 2, type: 1, value: 40 },
      { id: 1, type: 1, value: 20 },
      ...[11, 12, 13].map(id => ({ id, type: 2, value: id })),
    ],
    DailyTaskData: [
      { id: 1, name: '', type: 1, funcId: 1 },
      { id: 2, name: '', type: 1, funcId: 1 },
      { id: 3, name: '', type: 1 },
      { id: 4, name: '', type: 2, funcId: 1 },
    ],
    PrestigeMedalData: [3, 6].map((levelLimit, index) => ({
      id: index + 1,
      levelLimit,
      icon: '',
      titleIcon: '',
    })),
    PrestigeLevelData: [{ id: 1, exp: 50 }],
    PrestigeTaskData: [
      { id: 1, name: '', condValue: 1, value: 5 },
      { id: 2, name: '', condValue: 1, value: 7 },
    ],
    PlanBData: [4, 5].map(id => ({
      id,
      name: '',
      passItemId: 9,
      consumeNum: 2,
      items: [{ id: 1, condType: 1 }],
    })),
    AchievementData: [
      { id: 1, groupId: 1, condType: 1, condValue: 10 },
      { id: 2, groupId: 2, condType: 1, condValue: 10 },
      { id: 3, groupId: 3, condType: 114, condValue: 10 },
      { id: 4, groupId: 4, condType: 1, condValue: 10, funcId: 77 },
      { id: 5, groupId: 5, condType: 1, condValue: 10 },
    ],
    SystemParamData: {
      MENTOR_DUNGEON_TASK_NUM: 3,
      MENTOR_DUNGEON_TASK_COST: price,
      TEAM_DUNGEON_TASK_NUM: 3,
      TEAM_DUNGEON_TASK_COST: price,
      HANGUP_EXP_MULTIPLE_LIST: { 1: 2, 2: 5 },
      HANGUP_EXP_MULTIPLE_MAX: 2,
      HANGUP_EXP_ONECLICK_COST: price,
      PRESTIGE_RECOVER_COST: price,
    },
  });
  // The team dungeon is at its limit of 3 runs, the mentor dungeon lacks 2 runs, and the prestige
  // value is 1 below the 50 that the table asks for.
  player = stubPlayer({
    mentorDungeonNum: 1,
    teamDungeonNum: 3,
    prestigeLevel: 0,
    prestigeValue: 49,
  });
  stub('NewFunction', { isOpen: (id: number) => id !== 77 });
  stub('BagItems', { in: { checkAllCapability: () => true, getItemNumByItemId: () => 0 } });
  stub('Prompt', { msgId: (key: unknown) => told.push(key) });
  stub('PlatformUtils', {
    instance: {
      // Calls the success handler synchronously. The code after a payment has therefore run before
      // the tested method returns.
      costInterface(cost: any, { successHandler }: any) {
        costs.push([cost.currencyArr.moneyType, cost.currencyArr.num]);
        successHandler();
      },
    },
  });
});

afterEach(() => {
  // Setting the length to 0 empties the arrays in place. The stubs keep pushing to these same
  // arrays, so new ones would not receive anything.
  costs.length = told.length = 0;
  vi.restoreAllMocks();
});

test('the price for finishing a dungeon task depends on the number of missing runs', () => {
  const daily = start(DailyTask);
  // All 3 runs are done, so there is nothing to pay for, and neither a payment nor a request may
  // follow.
  daily.receiveTeamDungeonRewards(true);
  expect(player.requests).toEqual([]);
  // 3 runs are needed and 1 is done, so 2 missing runs cost 2 * 10 = 20. The next call passes
  // `false` and sends its request without a payment, which is why `costs` has one entry for two
  // requests.
  daily.receiveMentorDungeonRewards(true);
  daily.receiveMentorDungeonRewards(false);
  expect([costs, player.requests]).toEqual([
    [[2, 20]],
    [
      ['receiveMentorDungeonRewards', true],
      ['receiveMentorDungeonRewards', false],
    ],
  ]);
});

test('lists open missions before finished ones, and puts rewards that can be claimed at the top', () => {
  const daily = start(DailyTask);
  daily.onDailyTaskChanged(state(1, 9, 1));
  // The ID 99 is in no table. Such an entry must not appear in the list or break it.
  daily.onSyncDailyTaskList([state(99, 1, 1)]);
  // Task 1 has the state 1 and comes after the open task 2. Task 3 is left out although its type
  // fits, and task 4 has the type 2.
  expect(daily.getTaskList(1).map(({ taskId }) => taskId)).toEqual([2, 1]);
  daily.onSyncMonthActiveAwards([
    { id: 11, value: 0, state: 2 },
    { id: 13, value: 0, state: 1 },
  ]);
  // 13 can be claimed and comes first, 12 wasn't in the message and counts as open, and 11 is
  // already claimed and goes last.
  expect(daily.monthActiveAwards.map(({ id }) => id)).toEqual([13, 12, 11]);
  expect([daily.monthActiveAwardMap.get(13)?.state, daily.dailyActiveAwardMap.has(13)]).toEqual([1, false]);
  // The totals are the highest values of the awards, not their sums: 40 of 20 and 40, and 13 of
  // 11, 12 and 13.
  expect([daily.dailyActiveTotal, daily.monthActiveTotal]).toEqual([40, 13]);

  const plan = start(Plan);
  plan.onSyncAchievementList([
    state(1, 9, 0),
    state(2, 10, 2),
    state(3, 0, 0),
    state(4, 10, 1),
    state(5, 10, 1),
  ]);
  // 3 leads without any progress, as the one row with the condition type 114. Then come 5, which
  // can be claimed, 1, which is open, and 2, which is claimed. 4 is missing because its function
  // is closed, even though its state is 1.
  expect(plan.achieveList.map(({ id }) => id)).toEqual([3, 5, 1, 2]);
});

test('the price for idle experience depends on the number of remaining uses', () => {
  // An object that was never started has no data. It must answer with harmless values instead of
  // throwing.
  expect([new HangUpExp().isAllUseUp(), new HangUpExp().remainCount()]).toEqual([false, 0]);
  const exp = start(HangUpExp);
  // Two multiples with at most 2 uses each give 4 remaining uses.
  expect([exp.isAllUseUp(), exp.remainCount()]).toEqual([false, 4]);
  exp.onSyncHangUpExpList([
    { multiple: 2, status: 2, num: 2, startTime: 0 },
    { multiple: 5, status: 0, num: 1, startTime: 0 },
    { multiple: 9, status: 0, num: 0, startTime: 0 },
  ]);
  // The cost of 10 stands for a single remaining use. The multiple 9 isn't in the parameter list
  // and adds nothing to the price.
  exp.hangUpExpOneClick();
  expect([costs, exp.hangUpExpList?.[0].remainTime()]).toEqual([[[2, 10]], 0]);
});

test('the prestige level unlocks medals, and the price of missed tasks depends on their points', () => {
  const prestige = start(Prestige);
  // The medals start at the levels 3 and 6. A level between them keeps the lower medal, so 5 still
  // gives medal 1, and 2 gives none.
  expect([2, 3, 5, 6].map(level => prestige.getPrestigeMedalInfo(level)?.id)).toEqual([undefined, 1, 1, 2]);
  const medals = [undefined, ...prestige.prestigeMedalList];
  // The leading `undefined` stands for a player without a medal, whose next medal is the first
  // one. After the last medal there is no next one.
  expect(medals.map(medal => prestige.getNextPrestigeMedalInfo(medal)?.id)).toEqual([1, 2, undefined]);
  expect(prestige.canUpLv(false)).toBe(false);
  // No list of missed tasks has arrived yet, so this must neither charge nor send anything.
  prestige.recoverPerstigeAll();
  expect(player.requests).toEqual([]);
  prestige.onSyncPrestigeRecycleList([
    { taskId: 1, num: 2 },
    { taskId: 2, num: 1 },
  ]);
  // Task 1 was missed 2 times at 5 points, which costs 2 * 5 * 10 = 100. Paying doesn't change the
  // list by itself, so the call for all tasks still counts these points: (2 * 5 + 1 * 7) * 10 =
  // 170.
  prestige.recoverPerstige(prestige.recycleList![0]);
  prestige.recoverPerstigeAll();
  expect(costs).toEqual([
    [2, 100],
    [2, 170],
  ]);
});

test('skips the fifth stage of the plan without a question, and refuses to skip a finished stage', () => {
  const plan = start(Plan);
  Object.assign(player, { planId: 4 });
  plan.onSyncPlanBList([{ planId: 5, state: 1, taskList: [] }]);
  expect([4, 5, 6].map(id => plan.judgeIsFitPlanId(id, true))).toEqual([true, false, false]);
  expect([4, 5, 6].map(id => plan.judgeIsFitPlanId(id, false))).toEqual([false, true, true]);
  // The stubbed bag holds no pass items, while the table asks for 2. The request for stage 5 goes
  // out all the same.
  plan.passPlanB(5);
  expect(player.requests).toEqual([['passPlanB', 5]]);
  const events: string[] = [];
  const listen = ({ event }: { event: string }) => void events.push(event);
  App.addL(Events.plotEventRaised, listen);
  plan.onPlanBChanged({ planId: 4, state: 1, taskList: [{ taskId: 1, num: 1, state: 1 }] });
  plan.onReceivePlanBTaskAward(4, 1, 0);
  // Removes the listener before the expectation, so that a failed expectation doesn't leave it on
  // the shared `App`.
  App.removeL(Events.plotEventRaised, listen);
  expect(events).toEqual(['JXRWWC:1', 'JXKWC']);
  plan.passPlanB(4);
  // The count is still 1, so the call for stage 4 has sent nothing.
  expect(player.requests).toHaveLength(1);
});

test('the class `Claims` calls `onChange` for each changed reward, but not for the first list from the server', () => {
  const changed: number[] = [];
  const prizes = [3, 1].map(id => ({ id, state: 0 }));
  const claims = new Claims(
    prizes,
    inOrder(({ id }) => id),
    ({ id }) => changed.push(id),
  );
  // The first list sets 3 to the state 1 silently. Of the calls to `set`, the first repeats that
  // state and the second names an unknown ID, so only the change of 1 to the state 2 is reported.
  // `hasReady` stays true because of 3, and the list is ordered by ID although the prizes were
  // given as 3, 1.
  claims.sync([{ id: 3, state: 1 }]);
  claims.set(3, 1);
  claims.set(9, 1);
  claims.set(1, 2);
  expect([changed, claims.hasReady, claims.list.map(({ id }) => id)]).toEqual([[1], true, [1, 3]]);
});
