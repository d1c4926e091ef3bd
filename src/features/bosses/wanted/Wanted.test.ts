/*
 * Tests the `Wanted` component without a server, by calling its `on…` handlers directly and
 * reading the requests that the stub player records. Before each test, the clock, the tables, the
 * scene, the prompts and the windows are replaced, and a new component is created for player `ME`.
 * Time passes only through `wait`, which moves the fake clock and the frame timers together and
 * reports what was sent meanwhile. The helpers `order`, `member` and `team` build the records that
 * the handlers expect.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { Wanted } from './Wanted';

const ME = 7;
const FREE = { id: 1, buyType: 1, sortId: 2 };

let player: TestPlayer;
let wanted: Wanted;
let results: unknown[][];

beforeEach(() => {
  vi.useFakeTimers({ now: 1_800_000_000_000 });
  // In milliseconds, so `seconds()` starts at 1,000,000.
  DateUtils.serverNow = 1_000_000_000;
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  const kind = { name: '令', items: [{ bossId: 5, bossName: '妖', bosslv: 3 }], personMin: 1, personMax: 4 };
  useTables({
    RewardTokenData: [{ id: 1, ...kind }],
    RewardTokenShopData: [FREE, { id: 2, buyType: 2, sortId: 1, buyNum: 3 }],
  });
  results = [];
  stub('SceneManager', {
    in: { checkCanEnterScene: () => true, battleOver: (...end: unknown[]) => results.push(end) },
  });
  vi.spyOn(Prompt, 'msgId').mockReturnValue();
  vi.spyOn(Prompt, 'msg').mockReturnValue();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  vi.spyOn(UI.in, 'closeUI').mockReturnValue();
  player = stubPlayer({ rid: ME });
  wanted = GameService.createGameCom(Wanted, player, true);
});
// The component is destroyed first, so that its timers stop while the fake clock is still
// installed.
afterEach(() => {
  wanted.onDestroy();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

const seconds = () => Math.floor(DateUtils.serverNow / 1000);
/**
 * `life` is the number of seconds from now until the order expires.
 */
const order = (idx: number, life: number) => ({ id: 1, idx, bossId: 5, expiry: seconds() + life });
const member = (rid: number, status = 0) => ({ info: { rid, name: `侠${rid}` }, status });
/**
 * The leader isn't added to the members automatically, so callers list that player again: `team(8,
 * 8, ME)` has leader 8 and the members 8 and 7.
 */
const team = (leaderRid: number, ...rids: number[]) => ({
  teamId: 3,
  tokenId: 1,
  idx: 1,
  bossId: 5,
  leaderRid,
  status: 0,
  svrId: 1,
  members: rids.map(rid => member(rid)),
});

/** Lets `count` seconds pass, and returns the names of the requests that were sent. */
function wait(count: number): string[] {
  // Drops earlier requests, so that the result covers only this period.
  player.requests.splice(0);
  // Twenty frames of 50 ms make one second. The clock has to move before `onFrame`, because the
  // frame's timers act on the time that has passed.
  for (let frame = 0; frame < count * 20; frame++) {
    vi.advanceTimersByTime(50);
    TimerManager.onFrame();
  }
  return player.requests.map(([name]) => name);
}

test('every second, asks the server to delete an expired wanted order, until the order is deleted', () => {
  wanted.onSyncRewardTokenList([order(1, 3), order(2, 900)]);
  expect(wait(2)).toEqual([]);
  // The order lives for three seconds, so the checks after seconds 3, 4 and 5 each send a request.
  // Order 2 lives for 900 seconds and causes none.
  expect(wait(3)).toEqual(['delRewardToken', 'delRewardToken', 'delRewardToken']);
  expect(player.requests[0]).toEqual(['delRewardToken', 1]);
  wanted.onDelRewardToken(1);
  expect([wait(2), wanted.wantedTokeList.length]).toEqual([[], 1]);
});

test("`checkFree` is true after the cooldown of the free wanted order, and a refused purchase isn't counted", () => {
  const record = (id: number) => ({ id, itemId: 9, buyNum: 0, endTime: seconds() + (id === 1 ? 10 : 0) });
  wanted.onSyncTokenShopList([record(1), record(2)]);
  // Shop entry 2 comes first because its `sortId` is 1, while the free entry has 2. The free entry
  // still has ten seconds of cooldown.
  expect([wanted.wantedList.map(({ id }) => id), wanted.checkFree()]).toEqual([[2, 1], false]);
  wait(11);
  expect(wanted.checkFree()).toBe(true);
  // The accepted purchase raises `buyNum` to 1, which leaves 3 - 1 = 2. The next call has the code
  // 99 and must not change that.
  wanted.onBuyRewardToken(0, 2, 0);
  wanted.onBuyRewardToken(99, 2, 0);
  expect(wanted.wantedList[0].getRemainCount()).toBe(2);
});

test('sets the player ready after ten seconds in a team, unless the player is already ready or has left', () => {
  wanted.onOfferRewardJoinTeam(0, [team(8, 8, ME)]);
  expect(wait(9)).toEqual([]);
  expect(wait(2)).toEqual(['setRewardTokenReadyStatus']);
  wanted.onOfferRewardJoinTeam(0, [team(8, 8, ME)]);
  wanted.onOfferRewardSetReadyStatus(3, ME, 1);
  expect(wait(12)).toEqual([]);
  wanted.onOfferRewardJoinTeam(0, [team(8, 8, ME)]);
  wanted.onOfferRewardBeKickedOut(3);
  expect([wait(12), wanted.currentTeam]).toEqual([[], undefined]);
  wanted.onOfferRewardJoinTeam(0, [team(8, 8, ME)]);
  // Here only the message about a removed member arrives, with the player's own ID. That alone
  // must stop the countdown.
  wanted.onOfferRewardKickAnotherOut(0, ME, 3);
  expect(wait(12)).toEqual([]);
});

test('`getMembers` returns the leader first, and undefined data for free places', () => {
  wanted.onOfferRewardCreateTeam(0, 1, [team(ME, 8, ME)]);
  expect(wanted.currentTeam!.getMembers().map(({ data }) => data?.info.rid)).toEqual([
    ME,
    8,
    undefined,
    undefined,
  ]);
});

test("the leader can't start the fight before the countdown has ended", () => {
  wanted.onOfferRewardCreateTeam(0, 1, [team(ME, 8, ME)]);
  // Creating the team has set the countdown, so this request is held back. Only the one after the
  // reset to 0 reaches the server.
  wanted.reqRewardTokenStartDungeon();
  wanted.currentChallengeTime = 0;
  wanted.reqRewardTokenStartDungeon();
  expect(player.requests).toEqual([['reqRewardTokenStartDungeon']]);
});

test('`rankList` contains the damage and the leader after the fight, even if the team no longer exists', () => {
  wanted.onOfferRewardJoinTeam(0, [team(8, 8, ME)]);
  wanted.onRankUpdate([
    { rid: ME, name: '', hurt: 30 },
    { rid: 8, name: '', hurt: 10 },
  ]);
  wanted.onOfferRewardTeamDissolve(3);
  wanted.onOfferRewardBattleOver(
    3,
    1,
    5,
    true,
    [8, ME, 99].map(rid => ({ rid, items: [] })),
  );
  // The total is 30 + 10 = 40 for both players. Player 8 leads the list despite less damage,
  // because the leader goes first, and player 99 is missing because no damage was recorded for
  // that ID.
  expect(
    wanted.rankList.map(({ rid, isLeader, totalHurt, passed }) => [rid, isLeader, totalHurt, passed]),
  ).toEqual([
    [8, true, 40, true],
    [ME, false, 40, true],
  ]);
  expect(results).toEqual([[0, 116, 0, 1]]);
});
