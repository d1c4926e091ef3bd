/*
 * Checks the rules of `DuelKingCon` and `storyOf` without a server, scenes or windows. Fixed
 * tables define three grades, and `owner.hall` records each request in `sent` instead of sending
 * it. The tests change `owner.kingRank` directly or call the `on...` handlers as the server would,
 * then read the getters, `sent` and `told`. `ladder` is shared by all tests, but it is built anew
 * before each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { DateUtils } from '#platform/core/DateUtils';
import { recording } from '#player/testing';
import { UI } from '#ui/UI';
import { DuelKingCon, Tab } from './DuelKingCon';
import { storyOf } from './DuelKingRecordView';

const sent: unknown[][] = [];
const hall = recording(sent);
let owner: any;
let ladder: DuelKingCon;
const told: unknown[][] = [];

beforeEach(() => {
  // The grades cover the ranks 1 to 3, 4 to 10 and 11 to 50. `rankingMax` is a rank in the whole
  // ladder, while `upgradeMin` is a rank within the grade.
  useTables({
    StrongestKingData: [
      { id: 1, name: '王者', rankingMax: 3 },
      { id: 2, name: '宗师', rankingMax: 10, upgradeMin: 2 },
      { id: 3, name: '新秀', rankingMax: 50, upgradeMin: 5 },
    ],
    SystemParamData: { KING_BONUS_POINT_LIST: { 1: { point: 5, drop: 1 }, 2: { point: 8, drop: 2 } } },
  });
  // `checkAwardRedPoint` returns false for every tab while the feature is closed.
  stub('NewFunction', { isOpen: () => true });
  stub('SceneManager', { in: { checkCanEnterScene: () => true, battleOver: vi.fn() } });
  vi.spyOn(Prompt, 'msgId').mockImplementation((...args) => void told.push(args));
  vi.spyOn(UI.in, 'closeUI').mockReturnValue();
  // Must not be 0, because `coolDown` reads a stored time of 0 as "no list has arrived".
  DateUtils.serverNow = 1_800_000_000_000;
  owner = { hall, kingRank: 0, kingCount: 1, kingBuyCount: 0 };
  ladder = new DuelKingCon();
  ladder.initialize(owner);
  ladder.onCreate();
  // `onCreate` has already requested the rewards and the log, so both records are emptied before a
  // test starts.
  sent.length = told.length = 0;
});
afterEach(() => {
  ladder.onDestroy();
  vi.restoreAllMocks();
});

test.each([
  // Columns: rank, grade, rank within the grade, whether the player can challenge the next grade
  [0, 1, 0, false],
  [3, 1, 3, false],
  [5, 2, 2, true],
  [6, 2, 3, false],
  [15, 3, 5, true],
  [60, 3, 50, false],
])('calculates the grade and the rank within the grade for rank %i', (rank, grade, place, rises) => {
  owner.kingRank = rank;
  // Rank 5 is in grade 2. The grade above ends at 3, so the rank within the grade is 5 - 3 = 2,
  // which meets `upgradeMin` 2.
  expect([ladder.myGuardId, ladder.relaRank, ladder.isCanRise]).toEqual([grade, place, rises]);
  // For ranks below the last grade, `getRelaRank` returns the rank unchanged.
  expect([ladder.getGuarId(rank), ladder.getRelaRank(rank)]).toEqual([
    rank && grade,
    rank === 60 ? rank : place,
  ]);
});

test('`getKingList` waits a few seconds before it requests the same list again, except after a duel', () => {
  owner.kingRank = 5;
  // Requests both lists and returns the `isRise` flags of the requests that got through.
  const ask = () => {
    sent.length = 0;
    for (const isRise of [false, true]) ladder.getKingList(isRise);
    return sent.map(([, isRise]) => isRise);
  };
  ladder.onGetKingList(5, false, []);
  // Only the list of the player's own grade has just arrived, so the other one can still be
  // requested.
  expect(ask()).toEqual([true]);
  ladder.onKingEnd(0, 0, 1, 5, 4, []);
  expect(ask()).toEqual([false, true]);
  expect([owner.kingRank, ladder.point]).toEqual([4, 5]);
  owner.kingRank = 7;
  // Rank 7 is fourth in grade 2, and only the first two can rise. The message therefore replaces
  // the second request.
  expect([ask(), told]).toEqual([[false], [['duel_king_rise_info_prompt', 2]]]);
  owner.kingCount = 0;
  ladder.challengeKing(false, 7);
  // The one entry in `sent` is left from the last `ask()`. The challenge adds none.
  expect([sent.length, told[1]]).toEqual([1, ['duel_king_count_not_enough']]);
});

test('`checkAwardRedPoint` is true for each reward until the reward is claimed', () => {
  owner.kingRank = 5;
  const red = () => [Tab.RISE, Tab.POINT, Tab.SEASON, Tab.ANY].map(tab => ladder.checkAwardRedPoint(tab));
  ladder.onReqKingAward(12, 7, false, 3, 0, 5, 0);
  expect(red()).toEqual([true, true, true, true]);
  ladder.onGetKingRiseAward(9, 0, [], 2);
  ladder.onGetKingRiseAward(0, 0, [], 2);
  ladder.onGetKingPointAward(0, 0, [], 1);
  // Own grade 2 is no longer better than the claimed grade 2, and 5 points don't reach the 8 of
  // the second reward. The season reward alone keeps `ANY` true.
  expect(red()).toEqual([false, false, true, true]);
  ladder.onGetKingAward(0);
  expect(red()).toEqual([false, false, false, false]);
});

test.each([
  // Columns: the challenger's rank, the opponent's rank, the result, then for each of the two players the
  // text and whether this player has won
  [20, 5, 1, ['duel_king_desc_win', true], ['duel_king_desc_faild', false]],
  [5, 20, 1, ['duel_king_desc_wined', true], ['duel_king_desc_fail', false]],
  [20, 5, 2, ['duel_king_desc_fail', false], ['duel_king_desc_wined', true]],
])(
  'storyOf describes a duel of rank %i against rank %i with result %i',
  (rank, orank, result, challenger, other) => {
    const read = [true, false].map(isChallenger => storyOf({ rank, orank, result }, isChallenger));
    expect(read.map(({ text, isWon }) => [text, isWon])).toEqual([challenger, other]);
  },
);
