/*
 * Plays the daily features from the client's side: a test sends requests through the client's
 * objects, lets the world run until the answers have arrived, and compares the state of client and
 * server. `moveClock` jumps ahead to trigger the daily reset or the end of a timer. Many requests
 * are sent twice in a row, to prove that the second one neither pays nor charges again. Each test
 * gets a new `Fight`, so the expected totals start from the values set in `beforeEach`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DailyTask } from '#features/tasks/daily/DailyTask';
import { HangUpExp } from '#features/tasks/daily/HangUpExp';
import { Prestige } from '#features/tasks/daily/Prestige';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { did } from '../actions';
import { moveClock } from '../clock';
import { Fight } from '../core/fight.testing';
import { openAll } from '../functions';
import { rowsOf } from '../tables';

// Daily tasks. The client's requests go to the real handlers of the sandbox.

const DAY = 86_400_000;
const FIRST_AWARD = 1;
const FIRST_OF_MONTH = 11;
const [TOWER_MISSION, MENTOR_MISSION] = [4, 7];

let fight: Fight;
const server = () => fight.world.players[0];
/**
 * Requests and answers need game time to pass. Without this wait, an expectation would still see
 * the old state.
 */
const settle = () => fight.play(0.5);
const daily = () => DailyTask.instance!;
const award = () => daily().dailyActiveAwards[0];

beforeEach(async () => {
  fight = await Fight.start();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  // The later ingot totals count down from these 1000. Bound ingots start at 0, so that a price
  // shows up in `ingot`.
  Object.assign(server().props, { level: 40, ingot: 1000, bindIngot: 0 });
  // The handlers refuse requests for functions that aren't open to the player.
  openAll(server());
  await fight.play(1);
});

afterEach(() => {
  // Ends the fight before the check, so that it is also closed if the check fails.
  fight.end();
  expect(fight.faults).toEqual([]);
});

test("counts a player's actions for daily tasks, and gives each reward once", async () => {
  did(server(), 'kill', 60);
  did(server(), 'personalBoss', 5);
  await settle();
  expect([Player.in!.dailyActive, award().state, daily().taskMap.get(1)?.state]).toEqual([25, 1, 1]);
  const { gold } = Player.in!;
  // Iterating over 'ab' just repeats the request. The second one must not add another 10,000 gold.
  for (const _ of 'ab') Player.in!.hall.receiveDailyActiveAward(FIRST_AWARD);
  await settle();
  expect([Player.in!.gold - gold, award().state]).toEqual([10_000, 2]);
  moveClock(server(), DAY);
  Player.in!.hall.receiveDailyActiveAward(FIRST_AWARD);
  Player.in!.hall.receiveMonthActiveAward(FIRST_OF_MONTH);
  await settle();
  expect([Player.in!.gold - gold, award().state, Player.in!.dailyActive]).toEqual([10_000, 0, 0]);
  // The new day clears the daily points and the task counts, but the 25 points of the month
  // remain.
  expect([Player.in!.monthActive, daily().taskMap.get(3)?.num]).toEqual([25, 0]);
});

test('mails unclaimed rewards once at the end of the day', async () => {
  did(server(), 'kill', 60);
  did(server(), 'personalBoss', 5);
  const letters = () => {
    const { mails } = server().character.areas.mail as { mails: { title: string }[] };
    return mails.filter(({ title }) => title === '日常活跃奖励').length;
  };
  // The first new day mails the reward. The second finds no activity points, so the number of
  // letters stays at 1.
  for (const expected of [1, 1]) {
    moveClock(server(), DAY);
    await fight.play(1.5);
    expect(letters()).toBe(expected);
  }
});

test('counts victories in the mentor dungeon, and sells the missing ones only once', async () => {
  daily().refreshMentorDungeonStar();
  await settle();
  Player.in!.hall.refreshMentorDungeonStar();
  await settle();
  const stars = server().props.mentorDungeonStar;
  // Both calls together add one star, from 1 to 2, and cost 10 ingots.
  expect([stars, server().props.ingot]).toEqual([2, 990]);
  // Read before the fight, because a victory uses up one waiting monster.
  const waiting = Player.in!.mentorDungeonNpcNum;
  daily().enterMentorDungeonRoom();
  await fight.play(90, () => Player.in!.mentorDungeonNum === 1);
  // The victory also chooses the next monster, which starts again with one star.
  expect([Player.in!.mentorDungeonNpcNum, Player.in!.mentorDungeonStar]).toEqual([waiting - 1, 1]);
  for (const _ of 'ab') Player.in!.hall.receiveMentorDungeonRewards(true);
  await settle();
  // The missing victories cost 40 ingots, from 990 to 950. The second request is refused, because
  // the status is already 1.
  expect([server().props.ingot, Player.in!.mentorDungeonStatus, daily().checkMentorAward()]).toEqual([
    950,
    1,
    false,
  ]);
  expect(SceneManager.in.room).toBeDefined();
  // The victories that the player has bought also count for other tasks.
  expect(daily().taskMap.get(MENTOR_MISSION)!.state).toBe(1);
});

test('counts skipped tower floors for the daily tasks', async () => {
  Object.assign(server().props, { vipLevel: 3, ability: 1e6 });
  Player.in!.hall.reqAutoPassTower();
  await settle();
  // Checks only a lower bound, so the test doesn't depend on the exact floor that this power
  // reaches.
  expect(Player.in!.maxTowerId).toBeGreaterThan(10);
  expect(daily().taskMap.get(TOWER_MISSION)!.state).toBe(1);
});

test('runs one experience multiplier at a time, and sells the remaining uses', async () => {
  const exp = HangUpExp.instance!;
  const state = () => exp.hangUpExpList!.map(({ status }) => status);
  exp.startSpeedUpExp(3);
  await settle();
  Player.in!.hall.startSpeedUpExp(5);
  await settle();
  // The second multiplier is refused while the first is running, so the factor stays at 3.
  expect([state(), Player.in!.expMultiple]).toEqual([[0, 1, 0], 3]);
  moveClock(server(), 1_200_000);
  await fight.play(2);
  // After 20 minutes the multiplier has ended. One of the day's six uses is gone, which leaves
  // five.
  expect([state(), Player.in!.expMultiple, exp.remainCount()]).toEqual([[0, 0, 0], 0, 5]);
  for (const _ of 'ab') Player.in!.hall.hangUpExpOneClick();
  await settle();
  // The total spent stays at 75 ingots, although the request was sent twice.
  expect([exp.isAllUseUp(), server().props.ingot]).toEqual([true, 925]);
  moveClock(server(), DAY);
  await settle();
  exp.startSpeedUpExp(3);
  await settle();
  // The multiplier has ended before the next day, so it doesn't reduce that day's uses.
  moveClock(server(), DAY);
  await fight.play(2);
  expect([state(), exp.remainCount()]).toEqual([[0, 0, 0], 6]);
  // A player at the last level gains no experience, so no uses of the multipliers are left.
  const [level, grade] = (['LeaderLevelData', 'Reincarnate'] as const).map(table => rowsOf(table).at(-1)!.id);
  Object.assign(server().props, { level, grade });
  await settle();
  expect([exp.isAllUseUp(), exp.remainCount()]).toEqual([true, 0]);
});

test("tasks and bought points raise the prestige level, which increases the player's power", async () => {
  const prestige = Prestige.in!;
  did(server(), 'kill', 100);
  did(server(), 'worldBoss');
  await settle();
  const { maxAbility } = Player.in!;
  for (const _ of 'ab') Player.in!.hall.upgradePerstigeLevel();
  await settle();
  // The second request must not raise the level to 2.
  expect([Player.in!.prestigeValue, Player.in!.prestigeLevel]).toEqual([30, 1]);
  expect(Player.in!.maxAbility).toBeGreaterThan(maxAbility);
  moveClock(server(), DAY);
  await settle();
  // Only the tasks that the player didn't finish on the previous day are for sale.
  expect(prestige.recycleList?.map(({ taskId, points }) => [taskId, points])).toEqual([
    [2, 15],
    [3, 10],
    [4, 15],
  ]);
  // The player first pays with the bound ingots from the prestige level's reward, and then with ingots.
  for (const _ of 'ab') Player.in!.hall.recoverPerstige(2);
  await settle();
  // Buying task 2 adds its 15 points to the 30 and removes it from the list. Only 5 of its price
  // come from the ingots.
  expect([Player.in!.prestigeValue, server().props.ingot, prestige.recycleList?.length]).toEqual([
    45, 995, 2,
  ]);
  // The tasks of days without a login also count as missed, but at most three times each.
  moveClock(server(), 2 * DAY);
  await settle();
  // Two more days were missed. The two tasks still unbought from before rise from 1 to 3, and the
  // others start at 2.
  expect(prestige.recycleList?.map(({ num }) => num)).toEqual([2, 2, 3, 3, 2]);
  moveClock(server(), 2 * DAY);
  await settle();
  // Another two days would make 4 or 5, but each number stops at 3.
  expect(prestige.recycleList?.map(({ num }) => num)).toEqual([3, 3, 3, 3, 3]);
  // The player has enough points for the last level, so no points are for sale.
  server().props.prestigeValue = Math.max(...rowsOf('PrestigeLevelData').map(({ exp = 0 }) => exp));
  await settle();
  expect(prestige.recycleList).toEqual([]);
});
