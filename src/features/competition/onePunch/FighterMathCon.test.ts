/*
 * Tests the betting rules of the tournament with a fake owner and two stages of stakes. Each test
 * feeds in server data through `onFighterMathInfo`, places bets or asks for buttons, and then
 * checks what reached `bets` and `opened`. Both arrays are shared by the tests and emptied before
 * each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, stubPayments, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { UI } from '#ui/UI';
import { FIGHTS } from './bracket';
import { FighterMathCon } from './FighterMathCon';

const bets: unknown[][] = [];
const owner: any = {
  rid: 1,
  hall: { reqBookmakeFighterMath: (...args: unknown[]) => bets.push(args) },
  // The player can afford 100 of currency 3. Of the stakes below, bet 1 costs 100 and passes,
  // while bet 2 costs 200 and fails.
  checkCurrencyEnough: (type: number, amount: number) => type === 3 && amount <= 100,
};
const opened: unknown[][] = [];
let tournament: FighterMathCon;

/**
 * Two fighters for each of the eight matches. In the matches with an even number, the second fighter has
 * lost.
 */
const players = Array.from({ length: 16 }, (_, index) => ({
  rid: index + 1,
  mathId: Math.floor(index / 2) + 1,
  isWin: index % 4 < 3,
  score: index,
}));

beforeEach(() => {
  const consume = [100, 200].map(num => ({ type: 3, num }));
  useTables({ PunchScheduleData: [3, 4].map(id => ({ id, consume })), SystemParamData: {} });
  stubPayments();
  stub('NewFunction', { isOpen: () => true });
  vi.spyOn(Prompt, 'msgId').mockReturnValue();
  vi.spyOn(UI.in, 'openUI').mockImplementation((...args) => void opened.push(args));
  tournament = new FighterMathCon();
  tournament.initialize(owner);
  tournament.onCreate();
  // Empties the records after `onCreate`, so that a test sees only its own calls.
  bets.length = opened.length = 0;
});
afterEach(() => {
  tournament.onDestroy();
  vi.restoreAllMocks();
});

/**
 * Names each fight with a betting button by the first of its matches.
 */
const shown = (stage: number) =>
  FIGHTS[stage].filter(matches => tournament.getBetBtnShow(matches).isShown).map(([match]) => match);

test('accepts one bet for each stage, then shows a betting button only for the fight with the bet', () => {
  // Stage 2 is before the matches, so the bet that follows is refused.
  tournament.onFighterMathInfo(2, 1, players, [], undefined);
  tournament.reqBookmakeFighterMath(9, 1);
  tournament.onFighterMathInfo(3, 1, players, [], { orid: 0, betId: 0 });
  // The owner is fighter 1 with score 0, the lowest of 16, hence rank 16.
  expect([tournament.myRank, shown(3), bets]).toEqual([16, [1, 3, 5, 7, 2, 4, 6, 8], []]);
  tournament.reqBookmakeFighterMath(9, 2);
  expect([bets, opened]).toEqual([[], [['GoldExchangeView']]]);
  tournament.reqBookmakeFighterMath(9, 1);
  tournament.onBookmakeFighterMath(0, 9, 1);
  // Refused, as the bet on fighter 9 already counts. That fighter is in match 5, the only one that
  // keeps its button.
  tournament.reqBookmakeFighterMath(10, 1);
  expect([bets, shown(3)]).toEqual([[[9, 1]], [5]]);
});

test("doesn't place a bet if the next stage, with higher stakes, has begun before the player agrees", () => {
  // Holds back the player's consent, so that the stage can change before it is given.
  const agree: (() => void)[] = [];
  stub('PlatformUtils', {
    costInterface: (_: unknown, { successHandler }: any) => agree.push(successHandler),
  });
  tournament.onFighterMathInfo(3, 1, players, [], undefined);
  tournament.reqBookmakeFighterMath(9, 1);
  tournament.onFighterMathInfo(4, 1, players, [], undefined);
  tournament.reqBookmakeFighterMath(9, 1);
  // The first consent belongs to stage 3 and is refused in stage 4. Only the second leads to a
  // bet.
  for (const each of agree) each();
  expect([agree.length, bets]).toEqual([2, [[9, 1]]]);
});

test('lets the player bet on the winners of the previous stage', () => {
  // Fighters 1, 11 and 15 remain, from matches 1, 6 and 8.
  const left = players.map(player => ({ ...player, isWin: [1, 11, 15].includes(player.rid) }));
  tournament.onFighterMathInfo(4, 1, left, [], undefined);
  expect(shown(4)).toEqual([1, 6]);
  tournament.checkBetBtn([1, 3]);
  // Matches 2 and 4 have no fighter left and are skipped, so the window gets the winners of 6 and
  // 8.
  tournament.checkBetBtn([2, 4, 6, 8]);
  expect(opened.map(([, params]) => (params as { rid: number }[]).map(({ rid }) => rid))).toEqual([
    [1],
    [11, 15],
  ]);
  expect(tournament.getPlayerColor(1, 1)).toEqual({ count: 2, color: 0xfaf050, alpha: 1 });
  expect(tournament.getPlayerColor(1, 2)).toEqual({ count: 2, color: 0xffffff, alpha: 0.01 });
});
