/*
 * Tests which level of a special boss is chosen, when bosses unlock and which events follow. The
 * component and the `Player` stub share one `player` object that isn't rebuilt between tests, so
 * each test restores the values it has changed. `told` collects the data of the three events.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { SpecialBossCon } from './SpecialBossCon';

const player: any = { level: 30, vipLevel: 0, maxAbility: 3000, maxTowerId: 0, cutSoulLv: 0, monthCard_m: 0 };
const told: unknown[] = [];
const hear = (data: unknown) => void told.push(data);
const CODES = [Events.specialBossLockChanged, Events.specialBossPassed, Events.specialBossFought] as const;
let con: SpecialBossCon;

const levels = (...powers: number[]) => powers.map((PowerLimit, index) => ({ PowerLimit, dropId: index }));

beforeEach(() => {
  useTables({
    TrialBossData: [
      { id: 2, type: 1, levelLimit: 40, svipLimit: 3, datas: levels(0, 1000, 5000) },
      { id: 1, type: 1, datas: levels(9000) },
      { id: 5, type: 3, towerNum: 7, monthCard: true, datas: levels(0) },
    ],
  });
  stub('Player', { in: player });
  // Listening starts before the component exists, so events dispatched during its creation would
  // be noticed too.
  for (const code of CODES) App.addL(code, hear);
  con = new SpecialBossCon();
  con.initialize(player);
  con.onCreate();
});
afterEach(() => {
  for (const code of CODES) App.removeL(code, hear);
  con.onDestroy();
  told.length = 0;
});

test("`get_levelInChallenge` depends on the player's highest power, and is at least 1", () => {
  const boss = con.get_sysInfo().bosses.get(2)!;
  const chosen = () => [boss.get_levelInChallenge(), boss.next?.PowerLimit];
  // A power of 3000 reaches the limit of 1000 but not 5000, so level 2 is chosen.
  expect(chosen()).toEqual([2, 5000]);
  player.maxAbility = 5000;
  expect(chosen()).toEqual([3, undefined]);
  // The only level needs 9000, more than the player's 5000, yet the result doesn't fall to 0.
  expect(con.get_sysInfo().bosses.get(1)!.get_levelInChallenge()).toBe(1);
  player.maxAbility = 3000;
});

test('unlocks a boss when all conditions are met, and dispatches no events before the server has sent the bosses', () => {
  const info = con.get_sysInfo();
  const isOpen = () => [1, 2, 5].map(id => info.bosses.get(id)!.isUnlock);
  expect([info.getBosses(1).map(({ id }) => id), isOpen()]).toEqual([
    [1, 2],
    [true, false, false],
  ]);
  con.onTrialBoss([{ bossId: 1, passId: 2, totalTimes: 4, dayTimes: 1 }]);
  expect([told, info.bosses.get(1)!.isCanChallenge]).toEqual([[], false]);
  // An identical list changes no lock, so it dispatches nothing either.
  con.onTrialBoss([{ bossId: 1, passId: 2, totalTimes: 4, dayTimes: 1 }]);
  expect(told).toEqual([]);
  // Meets both conditions of boss 2. Boss 5 has its tower floor now, but still lacks the month
  // card.
  Object.assign(player, { level: 40, vipLevel: 3, maxTowerId: 7 });
  info.updateBossIsUnlock();
  expect([isOpen(), told]).toEqual([[true, true, false], [{ id: 2 }]]);
  con.onPass(1, 1);
  expect([info.bosses.get(1)!.level, info.bosses.get(1)!.times]).toEqual([1, 5]);
  Object.assign(player, { level: 30, vipLevel: 0, maxTowerId: 0 });
});
