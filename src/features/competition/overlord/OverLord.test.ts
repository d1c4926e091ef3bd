/*
 * Checks that the component for the overlord seats keeps the holders, the player's own rank and
 * the record texts in step when fights are reported. Each test gets a fresh component for player 7
 * with small tables, sends it the calls that the server would send, and reads the result from its
 * public members. The schedules are left empty, so the remaining times are not covered.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { OverLord } from './OverLord';

let seats: OverLord;
const shownAgain = vi.fn();

beforeEach(() => {
  useTables({
    OverlordCompeteDate: [1, 2, 3].map(id => ({
      id,
      changeRecord: `won ${id}: {0}, {1}, {2}, {3}`,
      seatRecord: `took ${id}: {0}`,
    })),
    CycleData: [],
    SystemParamData: {},
  });
  stub('RedManager', { bindFunc: vi.fn(), addCheckType: vi.fn(), onTriggerShow: shownAgain });
  // The mock is shared by the tests, so calls from an earlier one would otherwise be counted.
  shownAgain.mockClear();
  seats = new OverLord();
  seats.initialize({ rid: 7 } as never);
  seats.onCreate();
});
afterEach(() => seats.onDestroy());

const person = (rid: number, rank: number) => ({ rid, rank, name: rid ? `P${rid}` : '' });
const holders = () => [...seats.items.values()].map(({ rid }) => rid);

test.each([
  // Columns: case, seat of the challenger, seat that is challenged, whether the challenger wins, player IDs
  // on the seats after the fight, text of the record
  ['a challenger without a seat wins', 0, 2, true, [1, 9, 3], 'won 2: P9, P2, 0, 2'],
  ['a challenger wins a better seat', 3, 1, true, [3, 2, 1], 'won 1: P3, P1, 3, 1'],
  ['a challenger wins against a lower seat', 1, 2, true, [1, 2, 3], undefined],
  ['the challenger loses', 3, 1, false, [1, 2, 3], 'overlord_challenge_failure'],
])(
  'addOverlordRec updates the players on the seats and the text of the latest record when %s',
  (_, own, seat, isWin, after, record) => {
    seats.onOverlordInfos([person(1, 1), person(2, 2), person(3, 3)], []);
    // Player n holds seat n at the start, so `own` doubles as the player ID. With `own` 0, the
    // challenger is player 9, who has no seat.
    seats.addOverlordRec(person(own || 9, own), person(seat, seat), 1, isWin);
    expect([holders(), seats.getFirstRec()?.str]).toEqual([after, record]);
  },
);

test("updates the player's seat after each fight, and escapes markup in player names", () => {
  seats.onOverlordInfos([person(7, 2)], []);
  expect(seats.myRank).toBe('2');
  seats.addOverlordRec({ rid: 9, rank: 0, name: '{color:red}<b>' }, person(7, 2), 1, true);
  expect([seats.myRank, shownAgain.mock.calls]).toEqual(['common_rank_form_1', [[10_035]]]);
  expect(seats.getFirstRec()!.str).not.toMatch(/[<{]/);
  seats.addOverlordRec(person(7, 0), person(0, 3), 2, true);
  expect([seats.myRank, holders(), seats.getFirstRec()!.str]).toEqual(['3', [0, 9, 7], 'took 3: P7']);
  // Twelve defeats follow the two victories, so there are 14 records, of which the list keeps the
  // newest 10.
  for (let time = 3; time < 15; time++) seats.addOverlordRec(person(8, 0), person(7, 3), time, false);
  expect([seats.getRecList().length, seats.getFirstRec()!.time]).toEqual([10, 14]);
});
