/*
 * Tests the limited challenge component together with its challenge and round objects, using small
 * tables and a stub player. The tests play the server by calling the component's `on...` methods,
 * then read the selected round, the dispatched events, the prompts and the recorded requests.
 * `beforeEach` builds a new component each time, so no test depends on the passed rounds of
 * another.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CronUtils } from '#data/CronUtils';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { TimeChallengeCon } from './TimeChallengeCon';

let player: TestPlayer;
let con: TimeChallengeCon;
let told: unknown[][];
let prompts: unknown[][];
let open: number[];

/** Two challenges with separate opening times. Challenge 1 has twelve rounds, challenge 2 has two rounds. */
beforeEach(() => {
  // Round IDs count from 1, as the boss numbers in the calls do.
  const rounds = (count: number) =>
    Array.from({ length: count }, (_, index) => ({ id: index + 1, name: '' }));
  useTables({
    TimeChallengeData: [
      { id: 2, cycleId: 20, data: rounds(2) },
      { id: 1, cycleId: 10, funcId: 90_030, data: rounds(12) },
    ],
    CycleData: [],
  });
  open = [10, 20];
  // Reads `open` at each call, so a test closes a challenge by assigning a new list. Any start
  // time other than 0 counts as open.
  vi.spyOn(CronUtils.instance, 'getDefaultStartTime').mockImplementation(id =>
    open.includes(id) ? 1000 : 0,
  );
  vi.spyOn(UI.in, 'closeUI').mockReturnValue();
  prompts = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  player = stubPlayer();
  stub('NewFunction', { isOpen: () => true });
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  // Spied on before the component exists, so an event dispatched during its creation would show up
  // in `told` as well.
  told = vi.spyOn(App, 'dispatch').mock.calls;
  con = GameService.createGameCom(TimeChallengeCon, player, true);
});
afterEach(() => {
  // Removes the cycle triggers that this component registered, which would otherwise stay after
  // the test.
  con.onDestroy();
  vi.restoreAllMocks();
});

const first = () => con.getTimeChallengeInfoById(1)!;
/**
 * Plays the server's list for challenge 1, with rounds 1 to `count` passed.
 */
const pass = (count: number) =>
  con.onSysLimitedTimeBoss(
    1,
    Array.from({ length: count }, (_, index) => ({ bossId: index + 1, isPass: true })),
  );

test("divides the rounds into groups of five, and selects the first round that the player hasn't passed", () => {
  expect([1, 2, 3, 4].map(group => first().getRoundInfoArrByDivGroupId(group).length)).toEqual([5, 5, 2, 0]);
  pass(7);
  // The seven passed rounds cause no events of their own, because `tell` is silent until the first
  // list is processed. The selection then moves from round 1 in group 1 to round 8 in group 2.
  expect(told).toEqual([
    [Events.challengeRoundChanged, { id: 1, isDivGroupIdChange: true }],
    [Events.challengesKnown],
  ]);
  expect(first().curRoundInfo?.id).toBe(8);
  first().set_defaultCurRoundInfo(1);
  // Group 1 has no open round left, so its last round is selected.
  expect(first().curRoundInfo?.id).toBe(5);
});

test("selects a round in each challenge when the server sends the challenge's data for the first time", () => {
  pass(3);
  con.onSysLimitedTimeBoss(2, [{ bossId: 1, isPass: true }]);
  expect(con.getTimeChallengeInfoById(2)!.curRoundInfo?.id).toBe(2);
  first().set_curRoundInfo(first().getRoundInfoById(1));
  // A repeated list must not move the player's own selection.
  pass(3);
  expect(first().curRoundInfo?.id).toBe(1);
});

test.each<[string, number, number, string | undefined]>([
  ['the next round', 2, 3, undefined],
  ['a later round', 1, 3, 'common_pass_pre_round_first'],
  ['a passed round', 12, 12, 'common_have_pass'],
])('`reqChallengeLimitedTimeBoss` only accepts the next round (case: %s)', (_, passed, roundId, refusal) => {
  pass(passed);
  expect(con.reqChallengeLimitedTimeBoss(1, roundId)).toBe(!refusal);
  expect(prompts).toEqual(refusal ? [[refusal]] : []);
  expect(player.requests).toEqual(refusal ? [] : [['reqChallengeLimitedTimeBoss', 1, roundId]]);
});

test('selects the next group after the last round of a group, and hides the red point after a defeat or when the challenge closes', () => {
  pass(4);
  told.splice(0);
  // Only the selected round, here 5, can have the red point.
  expect([5, 6].map(id => con.checkTimeLimitRed(1, id))).toEqual([true, false]);
  con.setTimeChallengeInfoPass(1, 5);
  expect(told).toEqual([
    [Events.challengeRoundPassed, { id: 1, roundId: 5 }],
    [Events.challengeRoundChanged, { id: 1, isDivGroupIdChange: true }],
  ]);
  // Set directly here. In a fight, `end` in the room code sets it.
  first().showRedTip = false;
  expect(con.checkTimeLimitRed(1, 6)).toBe(false);
  first().showRedTip = true;
  expect([con.checkTimeLimitRed(1, 6), con.getOpenChallengeId()]).toEqual([true, 1]);
  // Closes challenge 1, so the lowest open ID becomes 2.
  open = [20];
  expect([con.checkTimeLimitRed(1, 6), con.getOpenChallengeId(), con.getEndTime(1)]).toEqual([false, 2, 0]);
});

test('keeps the previous ranking if the server sends an empty one', () => {
  const row = (rank: number) => ({ rank, name: '', ability: 0, passTime: 0, rid: rank });
  con.onLimitedTimeBossRank(1, 5, [row(2), row(1)]);
  con.onLimitedTimeBossRank(1, 5, []);
  expect(
    first()
      .getRoundInfoById(5)!
      .rankInfoArr.map(({ rank }) => rank),
  ).toEqual([1, 2]);
});
