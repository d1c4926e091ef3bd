/*
 * Checks plan stages and achievements by running the client and the sandbox server together. The
 * first three tests send client requests or change the server's state directly, let the game run
 * briefly with `settle`, and then compare what both sides hold. The last two compare content
 * tables without sending requests. The fight is started anew before each test, with its features
 * opened, and its faults are checked afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Plan } from '#features/tasks/plans/Plan';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { Player } from '#player/Player';
import { Condition } from '#player/tasks/tables';
import { achievements, funcs } from '#sandbox/content/tasks/plans';
import { SceneManager } from '#scene/SceneManager';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import { did } from '../actions';
import { countOf, give } from '../bag';
import { moveClock } from '../clock';
import { Fight } from '../core/fight.testing';
import { openAll, setFunction } from '../functions';
import { rowsOf } from '../tables';
import { GOLD, money } from '../wallet';

const DAY = 86_400_000;
const PASS = 291;
const KILLS = 400;

let fight: Fight;
const server = () => fight.world.players[0];
const settle = () => fight.play(0.5);
const plan = () => Plan.instance!;
const states = () => plan().currentPlan!.items.map(({ state }) => state);

beforeEach(async () => {
  fight = await Fight.start();
  // Records the calls without opening windows. The first test reads the reward items from them.
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  openAll(server());
  await fight.play(1);
});

afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

test('completes a plan stage by its tasks or by an item, and starts the next stage', async () => {
  server().props.level = 9;
  await settle();
  expect([Player.in!.planId, states(), plan().currentPlan!.items[0].num]).toEqual([1, [1, 0, 0], 9]);
  const ore = countOf(server(), 101);
  // Claims twice: the second claim finds the task already taken, so the ore rises by 6 just once.
  for (const _ of 'ab') Player.in!.hall.receivePlanBTaskAward(1, 1);
  // Is refused, because two tasks are still at state 0, so `planId` stays 1.
  Player.in!.hall.reportPlanB(1);
  await settle();
  expect([states(), countOf(server(), 101) - ore, Player.in!.planId]).toEqual([[2, 0, 0], 6, 1]);

  server().props.planId = 2;
  await settle();
  give(server(), [{ id: PASS, num: 3 }]);
  const { maxAbility, gold } = Player.in!;
  // The first request moves the player to stage 3, so the second no longer asks for the current
  // stage and costs nothing: 3 passes become 2.
  for (const _ of 'ab') Player.in!.hall.passPlanB(2);
  await settle();
  // The reward window also shows the task rewards that weren't claimed before.
  const [, { items }] = vi.mocked(UI.in.openUI).mock.calls.find(([name]) => name === 'GetRewardView') as any;
  expect(items.find(({ id }: { id: number }) => id === money(GOLD, 0).id).num).toBe(Player.in!.gold - gold);
  expect([Player.in!.planId, countOf(server(), PASS), plan().judgeIsFitPlanId(2, false)]).toEqual([
    3,
    2,
    true,
  ]);
  expect(Player.in!.maxAbility).toBeGreaterThan(maxAbility);
});

test('hides the plan and its red point after the last stage', async () => {
  const last = plan().planList.length;
  server().props.planId = last;
  await settle();
  give(server(), [{ id: PASS, num: 99 }]);
  // At the event `planStageDone`, the plan's window decides whether the button for completing a stage stays visible.
  const needed: boolean[] = [];
  const note = () => needed.push(plan().planNeedShow());
  App.addL(Events.planStageDone, note);
  Player.in!.hall.passPlanB(last);
  await settle();
  App.removeL(Events.planStageDone, note);
  expect([Player.in!.planId, needed, plan().planNeedShow(), plan().checkPlanAllReceive()]).toEqual([
    last,
    [false],
    false,
    false,
  ]);
});

test('shows the next achievement after a claim, and raises the achievement level', async () => {
  const shown = () => plan().achieveList.find(({ groupId }) => groupId === 4)!;
  did(server(), 'kill', 600);
  await settle();
  expect([shown().id, shown().state]).toEqual([KILLS, 1]);
  // Repeated claims pay once, so `achieveExp` is 10. The next achievement of the group is
  // claimable right away, because the 600 kills count for it too.
  for (const _ of 'abc') Player.in!.hall.receiveAchievementTaskAward(KILLS);
  await settle();
  expect([shown().id, shown().state, Player.in!.achieveExp]).toEqual([KILLS + 1, 1, 10]);
  Player.in!.hall.receiveAchievementTaskAward(KILLS + 1);
  await settle();
  expect([Player.in!.achieveLevel, plan().achieveAwardList[0].canReceive]).toEqual([1, true]);
  const fighter = () => SceneManager.in.room?.getPlayerAvatar(Player.in!.rid);
  const { buffId } = plan().growLevelList[0];
  // The avatar can be missing or lack the buff at first, so the fight plays on for up to 20
  // seconds until the buff appears.
  expect(await fight.play(20, () => !!fighter()?.buff.hasBuff(buffId))).toBe(true);

  const { bindIngot } = Player.in!;
  for (const _ of 'ab') Player.in!.hall.receiveAchievementReachAward(1);
  for (const _ of 'ab') plan().receiveAchievementDailyAward();
  await settle();
  expect([Player.in!.bindIngot - bindIngot, plan().achieveAwardList.at(-1)!.hasReceive]).toEqual([20, true]);
  expect([Player.in!.achieveDailyAward, plan().checkDailyReward()]).toEqual([1, false]);
  // Closes the plans before the day changes, to check that the daily achievement award returns
  // without them.
  setFunction(server(), funcs.plans, 0);
  await settle();
  // The spy has to be in place before the clock moves, or it would miss the call at the day
  // change.
  const ask = vi.spyOn(RedManager, 'addCheckType');
  moveClock(server(), DAY);
  await settle();
  expect(plan().checkDailyReward()).toBe(true);
  expect(ask).toHaveBeenCalledWith(20_712);
});

test('gives enough experience for the last level if all achievements are completed', () => {
  const all = achievements.reduce((sum, { growExp = 0 }) => sum + growExp, 0);
  expect(all).toBeGreaterThanOrEqual(plan().growLevelList.at(-1)!.growExp);
});

test('the tasks of a plan stage only need features that are unlocked at the level of this stage', () => {
  const functions = rowsOf('OpenFunctionData');
  // A link without a matching function counts as open from level 0, so its task can't be late.
  const openAt = (link: string | number) =>
    functions.find(({ linkProcess }) => [link, `${link}:0`].includes(linkProcess ?? ''))?.openLevel ?? 0;
  const late = plan().planList.flatMap(({ id, items }) => {
    const [level, ...others] = items;
    expect(level.condType).toBe(Condition.LEVEL);
    // The stage's first task gives its level. With a level of 20, a feature that opens at 20
    // passes, and one that opens at 21 is late.
    const isLate = ({ linkProcess }: typeof level) => !!linkProcess && openAt(linkProcess) > level.condValue;
    return others.filter(isLate).map(({ taskProcess }) => `${id} ${taskProcess}`);
  });
  expect(late).toEqual([]);
});
