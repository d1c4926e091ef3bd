/*
 * The tests run the client's Player and its controllers against the sandbox server inside a Fight,
 * which also controls the passing of time. A test usually prepares the server's state, sends a
 * request through the client, lets time pass, and then compares what the client shows with what
 * the server has stored. Windows are only recorded, not opened, and the number of recorded reward
 * windows grows during a test, so a refused repetition shows as an unchanged count. Changes to
 * server state need some play time before the client can see them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ItemLike } from '#data/items';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { EXPERIENCE } from '../bag';
import { dayNumber, moveClock, now, TIME_ZONE } from '../clock';
import { Fight } from '../core/fight.testing';
import { setFunction } from '../functions';

// Dungeons. The client's components send requests to the real handlers of the sandbox.

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

let fight: Fight;
const server = () => fight.world.players[0];
/**
 * Returns the stored object itself, so a test can write to it to prepare progress. Look it up
 * again after a new day, because the daily reset replaces parts such as `times` with new objects.
 */
const kept = (name: string) => server().character.areas[name] as any;
const room = () => SceneManager.in.room as any;
const settle = () => fight.play(0.5);
let opened: unknown[][];

beforeEach(async () => {
  fight = await Fight.start();
  // The mocked method opens nothing. `opened` stays linked to the list of calls, so it also
  // contains the calls made later in the test.
  opened = vi.spyOn(UI.in, 'openUI').mockReturnValue().mock.calls;
  Object.assign(server().props, { level: 60, ingot: 1000 });
  for (const funcId of [62_020, 62_040, 62_050, 62_060]) setFunction(server(), funcId, 1);
  await fight.play(1);
});

afterEach(() => {
  // Faults are checked after the end of the fight, so a test also fails on errors that none of its
  // own expectations notice.
  fight.end();
  expect(fight.faults).toEqual([]);
});

const rewards = () => opened.filter(([view]) => view === 'GetRewardView').length;

test.each([
  [12, 1],
  [19.5, 2],
  [21, 1],
])('at %s h, a material dungeon shows each reward once, multiplied by %s', async (hour, times) => {
  const ORE = 101;
  // Start of the next local day in server time. Subtracting the time zone turns the local midnight
  // into the scale of `now`. For 19.5, the clock then moves to 19:30 of that day.
  const midnight = (dayNumber(server()) + 1) * DAY - TIME_ZONE * HOUR;
  moveClock(server(), midnight + hour * HOUR - now(server()));
  await settle();
  const [round] = Player.in!._dungeonController!.materialInfos.get(1)!.itemList;
  const shown = round.getItems().filter(({ id }) => id === ORE);
  // The list must have exactly one entry. At 19.5 h it is [12]; two entries of 6 would fail.
  expect(shown.map(({ num }) => num)).toEqual([6 * times]);
});

test('sweeps a material dungeon up to the daily limit, and charges for additional sweeps', async () => {
  const dungeon = () => Player.in!._dungeonController!.materialInfos.get(1)!;
  // A request sweeps only if the round that fits the player's ability has been won before.
  // Otherwise it would start a fight.
  kept('material').passed[1] = 9;
  moveClock(server(), DAY);
  await settle();
  expect([dungeon().passId, dungeon().challengeNum]).toEqual([9, 0]);
  // Returns today's uses, the remaining ingots and the number of reward windows since the start of
  // the test, not only those of this call.
  const uses = async (times: number) => {
    for (let time = 0; time < times; time++) {
      Player.in!.hall.reqChallengeMaterialPlot(1);
      await settle();
    }
    return [dungeon().challengeNum, Player.in!.ingot, rewards()];
  };
  expect(await uses(2)).toEqual([2, 1000, 2]);
  // Without VIP levels, the player can't buy more sweeps.
  expect(await uses(1)).toEqual([2, 1000, 2]);
  server().props.vipLevel = 4;
  await settle();
  // Two of the three requests succeed. They cost 20 and 40 ingots, so 940 of 1000 remain, and the
  // third is refused without a charge.
  expect(await uses(3)).toEqual([4, 940, 4]);
  moveClock(server(), DAY);
  await settle();
  expect(dungeon().challengeNum).toBe(0);
});

test.each(['gives up', 'disconnects'])(
  'refunds the ingots if the player %s during a paid fight',
  async way => {
    // Uses up the free attempts, so the next one costs 20 ingots. No round has been won yet, so
    // the request starts a fight instead of a sweep.
    kept('material').times[1] = 2;
    server().props.vipLevel = 4;
    await settle();
    Player.in!.hall.reqChallengeMaterialPlot(1);
    await fight.play(2);
    expect([room().$className, server().props.ingot]).toEqual(['MaterialRoom', 980]);
    if (way === 'gives up') Player.in!.exitScene();
    else {
      fight.disconnect();
      await fight.connect();
    }
    await settle();
    expect(server().props.ingot).toBe(1000);
  },
);

test('mails the additional reward for a first victory if the connection was lost', async () => {
  // Dungeon 2 is the one that sets goods aside for a first victory until the player claims them.
  Player.in!.hall.reqChallengeMaterialPlot(2);
  expect(await fight.play(90, () => room().isPass)).toBe(true);
  const mails = () => kept('mail').mails.length;
  const before = mails();
  // Both reconnections expect a total of one mail. The first one empties the stored goods, so the
  // second has nothing left to send.
  for (const sent of [1, 1]) {
    fight.disconnect();
    await fight.connect();
    expect(mails() - before).toBe(sent);
  }
});

test('starts the next tower floor after a victory, and gives the daily reward once', async () => {
  for (const floor of [1, 2]) {
    Player.in!.hall.challengeEverydayTower();
    await fight.play(60, () => room().towerId === floor && room().isPass);
    expect([room().towerId, Player.in!.maxTowerId]).toEqual([floor, floor]);
    await fight.play(3);
  }
  // Returns the total number of reward windows. A second sweep on the same day must leave it at 1.
  const box = async () => {
    Player.in!.hall.sweepEverydayTower();
    await settle();
    return rewards();
  };
  expect(await box()).toBe(0);
  moveClock(server(), DAY);
  await settle();
  // The elements are evaluated from left to right, so the sweep count is read after both requests.
  expect([await box(), await box(), Player.in!.towerSweepCount]).toEqual([1, 1, 1]);
});

test('sweeps the abyss up to the best stage once a day, and gives each reward for a first victory once', async () => {
  const { hall } = Player.in!;
  server().props.maxAbyssDungeonId = 10_005;
  await settle();
  // The label is part of the comparison only to show in a failure message which pass went wrong.
  for (const ask of ['sweep', 'sweep again']) {
    hall.reqMopUpAbyssDungeon();
    await settle();
    expect([ask, Player.in!.dayAbyssDungeonId, rewards()]).toEqual([ask, 10_005, 1]);
  }
  // The repeated ID must not be stored twice, and 10_006 is above the best stage of 10_005, so a
  // single 10_003 remains.
  for (const id of [10_003, 10_003, 10_006]) hall.reqGetAbyssDungeonFirstAward(id);
  await settle();
  expect(kept('abyssAwards')).toEqual([10_003]);
  // This stage is too far beyond the best one, so the player must stay in the main room.
  hall.challengeAbyssDungeon(10_009);
  await settle();
  expect(room().$className).toBe('MainRoom');
  moveClock(server(), DAY);
  await settle();
  expect([Player.in!.dayAbyssDungeonId, Player.in!.maxAbyssDungeonId]).toEqual([0, 10_005]);
});

test('refuses to sweep a dungeon while the player is fighting in it', async () => {
  const { hall } = Player.in!;
  // The high ability selects a material round above the one already won. The request for dungeon 1
  // therefore starts a fight, while the automatic sweep still finds a round to sweep.
  Object.assign(server().props, { maxAbyssDungeonId: 10_005, maxAbility: 1e6, vipLevel: 6 });
  kept('dreams').stars[1] = 3;
  kept('material').passed[1] = 1;
  for (const [challenge, sweep] of [
    [() => hall.challengeAbyssDungeon(10_001), () => hall.reqMopUpAbyssDungeon()],
    [() => hall.reqChallengeMaterialPlot(1), () => hall.reqAutoSweepMaterialPlot()],
    [() => hall.challengeFairylandDungeon(1), () => hall.reqMopUpFairylandDungeon()],
  ]) {
    challenge();
    await fight.play(2);
    sweep();
    await settle();
    expect(rewards()).toBe(0);
    Player.in!.exitScene();
    await fight.play(2);
  }
});

test('saves the stars of dream stages, allows each stage again on the next day, and gives each box once', async () => {
  const dreams = Player.in!._fairylandDungeonController!;
  const stage = (id: number) => dreams.getFairylandDungeonInfoByDungeonId(id)!;
  const claim = async () => {
    Player.in!.hall.reqGetFairylandDungeonChapterAward(1, 1);
    await settle();
    return kept('dreams').boxes[1];
  };
  expect(dreams.challengeFairylandDungeon()).toBe(true);
  await fight.play(90, () => room().isPass);
  expect([stage(1).isFinishedTodayPass, stage(1).starNum > 0, dreams.curFairylandDungeonInfo]).toEqual([
    true,
    true,
    stage(2),
  ]);
  // One victory doesn't give enough stars for the box, so nothing is stored yet.
  expect(await claim()).toBe(undefined);
  await fight.play(40, () => room().$className === 'MainRoom' && room().isReady);
  Object.assign(kept('dreams').stars, { 1: 3, 2: 3, 4: 3 });
  // The second claim must not add the box again.
  expect([await claim(), await claim()]).toEqual([[1], [1]]);

  server().props.vipLevel = 6;
  moveClock(server(), DAY);
  await settle();
  expect(stage(1).isFinishedTodayPass).toBe(false);
  for (const ask of ['sweep', 'sweep again']) {
    Player.in!.hall.reqMopUpFairylandDungeon();
    await settle();
    // Stage 3 doesn't have three stars, so the sweep stops before it.
    const swept = [1, 2, 4].map(id => stage(id).isFinishedTodayPass);
    expect([ask, swept, rewards()]).toEqual([ask, [true, true, false], 1]);
  }
  // The reward contains the experience of both swept stages.
  const { items } = opened.find(([view]) => view === 'GetRewardView')![1] as { items: ItemLike[] };
  // Looks at the first entry for experience only, so the amounts of both stages must have been
  // merged into it.
  expect(items.find(item => item.id === EXPERIENCE)?.num).toBe(1450);
});

// The table holds functions because `fight` is set only in `beforeEach`, after the table has been
// built.
test.each([
  ['abyss', () => Player.in!.hall.challengeAbyssDungeon(10_001), () => server().props.dayAbyssDungeonId],
  ['material', () => Player.in!.hall.reqChallengeMaterialPlot(1), () => kept('material').times[1] ?? 0],
])('counts a fight for the day on which it started: %s', async (_, begin, usesOfToday) => {
  begin();
  await fight.play(2);
  // The day changes during the fight. The use must still be counted at the moment of victory and
  // be gone two seconds later. If the reset came before the victory, the use would remain and
  // count for the new day.
  moveClock(server(), DAY);
  expect(await fight.play(90, () => room().isPass)).toBe(true);
  expect(usesOfToday()).toBeGreaterThan(0);
  await fight.play(2);
  expect(usesOfToday()).toBe(0);
});
