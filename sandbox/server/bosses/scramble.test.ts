/*
 * Plays the contested bosses as one guest, and compares reply codes, token counts and the holdings
 * in `world.areas.scramble`. Before each test, a new world starts under fake timers, with its
 * clock one second inside the next activity window. `moveClock` shifts the game time, while
 * `vi.advanceTimersByTime` lets the player's own timers run.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { countOf, give } from '../bag';
import { moveClock, nextWindow, now, seconds, windowOf } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { setFunction } from '../functions';
import { battleOf, goHome } from '../rooms/Battle';
import { codeOf } from '../tables';

const TOKEN = 251;
const WINDOW = 60_080;

let world: World;
let guest: Guest;
const faults: string[] = [];

beforeEach(() => {
  vi.useFakeTimers();
  world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  guest = new Guest(world, '小红', { level: 60 });
  // Without this, `isOpenFor` fails and challenges end with `scramble_boss_out_time`.
  setFunction(guest.player, 60_080, 1);
  moveClock(guest.player, nextWindow(world, WINDOW) - now(world) + 1000);
  // Vitest runs the returned function after each test. The faults are compared last, so that those
  // logged while the world closes count too.
  return () => {
    world.close();
    vi.useRealTimers();
    expect(faults).toEqual([]);
  };
});

/**
 * Takes a boss ID and a payment option counted from 1. Returns the reply code, which is 0 if the
 * fight has begun.
 */
const challenge = (...args: number[]) => guest.answerTo('reqScrambleBoss', 'onScrambleBoss', ...args)[0];

test('gives items to the former holder of a boss, who must claim them before the next fight', () => {
  world.areas.scramble = { 1: { rid: guest.rid, startTime: seconds(guest.player), time: 7200 } };
  give(guest.player, [{ id: TOKEN, num: 2 }]);
  expect(challenge(1, 1)).toBe(codeOf('bubble_point_not_pk_self'));
  // Three hours exceed the 7200 seconds of the holding, so the next request ends it. The items
  // cover only the held time: min(7200, 10800) / 3600 = 2 hours, hence two of item 102.
  moveClock(guest.player, 3 * 3_600_000);
  const [list, items] = guest.answerTo('reqScrambleBossList', 'onScrambleBossList') as [any[], any[]];
  expect(list.find(({ bossId }) => bossId === 1).ownerRid).toBe(0);
  expect(items.find(({ id }) => id === 102).num).toBe(2);
  expect(challenge(3, 1)).toBe(codeOf('scramble_need_claim'));
  const held = countOf(guest.player, 102);
  // The first request empties the list of items, so the second must add nothing. The tokens stay
  // at 2 because refused challenges are free.
  for (let times = 0; times < 2; times++) guest.ask('reqScrambleBossItemBox');
  expect([countOf(guest.player, 102) - held, countOf(guest.player, TOKEN)]).toEqual([2, 2]);
});

test('charges tokens once for each boss, and refuses unknown bosses and unknown payment options', () => {
  expect([Number(challenge(3, 1)) > 0, challenge(99, 1), challenge(3, 9)]).toEqual([
    true,
    codeOf('scramble_boss_out_time'),
    codeOf('scramble_boss_out_time'),
  ]);
  give(guest.player, [{ id: TOKEN, num: 5 }]);
  expect([challenge(3, 2), countOf(guest.player, TOKEN)]).toEqual([0, 3]);
  // The player is still in a fight, so the challenge is refused without a charge.
  expect([challenge(3, 3), countOf(guest.player, TOKEN)]).toEqual([codeOf('round_in_other_dungeon'), 3]);
  // After a defeat, the player can fight the boss again without paying. A new login refunds the payment instead.
  const battle = () => battleOf(guest.player)!;
  battle().fail();
  goHome(guest.player);
  const connect = () => {
    guest.leave();
    guest.enter();
    return countOf(guest.player, TOKEN);
  };
  // Each login marks the payment as forgotten and pays it back: 3 + 2 = 5. The second login finds
  // no payment left, so the count stays at 5.
  expect([connect(), connect()]).toEqual([5, 5]);
  expect([challenge(3, 2), countOf(guest.player, TOKEN)]).toEqual([0, 3]);
  battle().fail();
  goHome(guest.player);
  // The payment from the lost fight still stands, so option 3 costs nothing.
  expect([challenge(3, 3), countOf(guest.player, TOKEN)]).toEqual([0, 3]);
  while (battle().monsters.size) for (const eid of [...battle().monsters.keys()]) battle().kill(eid, 0, 0);
  goHome(guest.player);
  const holding = (world.areas.scramble as Record<number, { time: number }>)[3];
  // The holding lasts two hours because two tokens were paid, whatever option was chosen later. It
  // counts as over as soon as exactly this time has passed.
  moveClock(guest.player, 1000 * holding.time);
  // The list request ends the holding and the second one claims its items, which would otherwise
  // block the next challenge. The won payment is dropped without a refund, so option 1 costs a
  // token again: 3 - 1 = 2.
  for (const request of ['reqScrambleBossList', 'reqScrambleBossItemBox'] as const) guest.ask(request);
  expect([holding.time, challenge(3, 1), countOf(guest.player, TOKEN)]).toEqual([2 * 3600, 0, 2]);
});

test("refunds a payment if the player hasn't won and the boss is free again", () => {
  give(guest.player, [{ id: TOKEN, num: 1 }]);
  world.areas.scramble = { 3: { rid: 1, startTime: seconds(guest.player), time: 600 } };
  const tokens: number[] = [];
  const look = () => {
    // Gives the player's one-second loop timer time to run, which releases bosses and pays tokens
    // back.
    vi.advanceTimersByTime(2000);
    tokens.push(countOf(guest.player, TOKEN));
  };
  expect(challenge(3, 1)).toBe(0);
  // 700 seconds exceed the holding's 600, so the boss is free during the fight. The refund still
  // waits until the player is home, hence 0 and then 1.
  moveClock(guest.player, 700_000);
  look();
  battleOf(guest.player)!.fail();
  goHome(guest.player);
  look();
  expect([tokens, challenge(3, 1), countOf(guest.player, TOKEN)]).toEqual([[0, 1], 0, 0]);
});

test('refunds the payment if the player wins after the end of the activity', () => {
  give(guest.player, [{ id: TOKEN, num: 1 }]);
  // Starts without holders, so that the final `{}` proves that the late victory gave the boss to
  // nobody.
  world.areas.scramble = {};
  expect(challenge(3, 1)).toBe(0);
  moveClock(guest.player, windowOf(guest.player, WINDOW)!.end - now(world));
  const battle = battleOf(guest.player)!;
  while (battle.monsters.size) for (const eid of [...battle.monsters.keys()]) battle.kill(eid, 0, 0);
  goHome(guest.player);
  vi.advanceTimersByTime(2000);
  expect([world.areas.scramble, countOf(guest.player, TOKEN)]).toEqual([{}, 1]);
});
