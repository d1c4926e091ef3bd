/*
 * Tests `BossPerCon` against a small table of five bosses, with stubs for the player, VIP rights,
 * bag and scenes. Each test gets a new component, feeds it server calls directly and compares the
 * requests recorded in `sent`. The `player` object is shared by all tests, so a test that changes
 * it has to restore it.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { stub, useTables } from '#data/testing';
import { recording } from '#player/testing';
import { BossPerCon } from './BossPerCon';

/**
 * `hall` keeps a reference to this array, so it is emptied through `length` and not replaced.
 */
const sent: unknown[][] = [];
const hall = recording(sent);
const player: any = { hall, level: 20, grade: 0, vipLevel: 0, monthCard_m: 0 };
let con: BossPerCon;

beforeEach(() => {
  useTables({
    PersonalBossData: [
      { id: 1, type: 1, minLevelLimit: 10 },
      { id: 2, type: 2, minLevelLimit: 10 },
      { id: 3, type: 4 },
      { id: 4, type: 1, showLv: 30 },
      { id: 5, type: 1, minLevelLimit: 25 },
    ],
    SystemParamData: { BOSS_PERSONAL_CHALLEGE_MAX_NUM: 2 },
  });
  // The same object as the owner passed to `initialize`, so a changed level reaches both
  // `Player.in` and `owner`.
  stub('Player', { in: player });
  stub('VipManager', {
    instance: { getVipAddCount: () => player.vipLevel, getVipAddCountTipMsg: () => '' },
  });
  stub('BagItems', { in: { checkAllCapability: () => true } });
  stub('SceneManager', { in: { checkCanEnterScene: () => true, battleOver() {} } });
  con = new BossPerCon();
  con.initialize(player);
  con.onCreate();
});
afterEach(() => {
  con.onDestroy();
  sent.length = 0;
});

const listed = () => con.normalBossPersonalInfoArr.map(({ id }) => id);
const state = (id: number, times: number, canMopping = false) => ({ id, times, canMopping });

test('lists bosses without attempts left at the end, and refuses to challenge them', () => {
  // Boss 3 is left out as a VIP boss, and boss 4 because its `showLv` of 30 exceeds level 20. Boss
  // 2 leads because higher types come first.
  expect(listed()).toEqual([2, 1, 5]);
  // With a maximum of 2, five used attempts give -3, which is stored as 0. The unknown ID 99 is
  // ignored.
  con.onPersonalBossInfo([state(2, 5), state(1, 1), state(99, 1)]);
  const [first, second] = [1, 2].map(id => con.getBossPersonalInfoById(id)!);
  expect([listed(), first.challengeTimes, second.challengeTimes, second.isKilled]).toEqual([
    [1, 5, 2],
    1,
    0,
    true,
  ]);
  expect([con.chanllengeBoss(2), con.chanllengeBoss(1), sent]).toEqual([
    false,
    true,
    [['challengePersonalBoss', 1]],
  ]);
});

test('`onLevelChange` unlocks bosses by level, and one boss for players with a month card', () => {
  const open = () => [1, 2, 5].map(id => con.getBossPersonalInfoById(id)!.isUnlock);
  // Boss 2 lacks the month card, and boss 5 requires level 25.
  expect(open()).toEqual([true, false, false]);
  Object.assign(player, { level: 25, monthCard_m: 9 });
  con.onLevelChange();
  expect(open()).toEqual([true, true, true]);
  Object.assign(player, { level: 20, monthCard_m: 0 });
});

test('`autoMopPersonalBoss` requires a VIP level, and a boss that the player has defeated before', () => {
  con.onPersonalBossInfo([state(3, 0, true)]);
  con.autoMopPersonalBoss();
  expect(sent).toEqual([]);
  player.vipLevel = 4;
  con.autoMopPersonalBoss();
  expect(sent).toEqual([['autoMopPersonalBoss']]);
  // The victory leaves 2 - 1 = 1 attempt, and the sweep below uses it up. The last call therefore
  // sends nothing.
  con.onPersonalBossChallengeEnd(0, 3, true, 0, 0, []);
  con.onAutoMopPersonalBoss([{ id: 3, times: 1 }], []);
  con.autoMopPersonalBoss();
  expect([sent.length, con.getBossPersonalInfoById(3)!.challengeTimes]).toEqual([1, 0]);
  player.vipLevel = 0;
});
