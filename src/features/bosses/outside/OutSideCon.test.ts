/*
 * Checks which bosses a chapter offers, when a challenge is paid for and how long the player must
 * wait after a fight. Each test gets a new component with a stubbed player, tables and clock. The
 * tests play the server by calling the `on...` methods themselves, and then compare the recorded
 * requests and messages.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import * as clock from '#platform/core/clock';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { OutSideCon } from './OutSideCon';

const SPOT = [100, 500];
const OTHER = [400, 500];

let player: TestPlayer & Record<string, any>;
let outside: OutSideCon;
let prompts: unknown[][];
let extra: Record<string, unknown>;
let time: number;

/**
 * Four bosses in each chapter. Two of them are for novices and have the same positions as the two regular
 * bosses.
 */
beforeEach(() => {
  const datas = [SPOT, OTHER, SPOT, OTHER].map((position, at) => ({ position, noob: at < 2 }));
  const row = { datas, resurgence: [10, 20], resurgenceType: [2] };
  // The rows are out of order on purpose for the check of `getList`, which sorts by ID.
  // `OutSideCon` reads them in `onCreate`, so they must be set before the component is created.
  useTables({
    OutsideData: [
      { ...row, id: 2, planLevel: 5 },
      { ...row, id: 1 },
      { ...row, id: 3, planLevel: 9 },
    ],
    SystemParamData: { S_BOSS_CHALLENGE_CD: 10_000 },
  });
  // Must not be 0, because a `lastBattleTime` of 0 means that there was no fight.
  time = 1000;
  vi.spyOn(clock, 'engineTime').mockImplementation(() => time);
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  stub('NewFunction', { isOpen: () => true });
  stub('BagItems', { in: { getItemNumByItemId: () => 0, checkAllCapability: () => true } });
  // This is the array that the mock itself appends to, so later messages appear in it without
  // another assignment.
  prompts = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  vi.spyOn(Prompt, 'msg').mockReturnValue();
  vi.spyOn(UI.in, 'closeUI').mockReturnValue();
  extra = {};
  const _settingManager = {
    getExtraData: (key: string) => extra[key],
    setExtraData: (key: string, value: unknown) => (extra[key] = value),
  };
  player = stubPlayer({ rid: 7, planId: 5, SBossTowerCount: 1, _settingManager } as never);
  outside = GameService.createGameCom(OutSideCon, player, true);
});
afterEach(() => {
  outside.onDestroy();
  vi.restoreAllMocks();
});

const shown = () =>
  outside
    .getItem(1)!
    .getList()
    .map(({ index }) => index);
const appear = (bossTime: number) =>
  outside.onGetSBossTowerInfo([{ chaId: 1, bossId: 3, bossTime, bossRefreshTime: 0, hp: 50, maxHp: 100 }]);

test('`getList` returns the next novice boss instead of a regular boss, and all regular bosses after the last novice boss', () => {
  const seen = [shown()];
  for (const bossId of [1, 2]) {
    outside.onChallengePersonalSBoss(0, 1, bossId);
    seen.push(shown());
  }
  // Novice boss 1 takes the place of boss 3, which has the same position, so 1 and 4 remain. After
  // one accepted challenge, novice boss 2 replaces boss 4 in the same way.
  expect(seen).toEqual([
    [1, 4],
    [2, 3],
    [3, 4],
  ]);
  // With `planId` 5, chapter 2 (level 5) is unlocked and chapter 3 (level 9) isn't.
  expect([outside.getMaxId(), outside.getList().map(({ id }) => id)]).toEqual([2, [1, 2, 3]]);
  // Counts beyond the end of `resurgence` keep its last price, 20.
  expect([0, 1, 5].map(count => outside.getItem(1)!.getReliveInfo(count).moneyNumber)).toEqual([10, 20, 20]);
});

test('only the first fight against a boss uses up a challenge, until the boss respawns', () => {
  appear(11);
  outside.challengeSBoss(1, 3);
  // This request isn't sent, because the first one still waits for its answer.
  outside.challengeSBoss(1, 3);
  outside.onChallengeSBoss(0, 1, 3);
  player.SBossTowerCount = 0;
  // No challenges are left, but the first answer stored `bossTime` 11 for this boss. The values
  // are equal, so the fight counts as paid.
  outside.challengeSBoss(1, 3);
  outside.onChallengeSBoss(0, 1, 3);
  expect([player.requests.length, prompts]).toEqual([2, []]);

  outside.onUpdateSBossState(1, 3, false, 99);
  const boss = outside.items.get(1)!.getItem(3)!;
  expect([boss.isLive, boss.refreshTime, boss.bossInfo.hp]).toEqual([false, 99, 50]);
  outside.onUpdateSBossState(1, 3, true, 0);
  expect([boss.isLive, boss.bossInfo.hp]).toEqual([true, 100]);
  // The state updates set the stored time to 0, which never counts as paid, so the missing
  // challenge now matters.
  outside.challengeSBoss(1, 3);
  expect([player.requests.length, prompts]).toEqual([2, [['common_chal_times_not_enough']]]);
});

// The wait is 10,000 ms and is rounded to whole seconds. After 9600 ms, the remaining 0.4 s become
// 0 and the request is sent. After 9400 ms, 0.6 s become 1 and block it.
test.each([
  [9600, true],
  [9400, false],
])('%i ms after a fight, `challengeSBoss` sends a request: %s', (later, isSent) => {
  outside.lastBattleTime = time;
  time += later;
  appear(11);
  outside.challengeSBoss(1, 3);
  expect(player.requests).toEqual(isSent ? [['challengeSBoss', 1, 3]] : []);
});
