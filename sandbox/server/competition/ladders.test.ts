/*
 * Drives the server's competitions without a client: a `World` on fake timers, and a `Guest` who
 * sends requests and reads the replies. `answerTo` sends one request and returns the arguments of
 * its reply. Time stands still until a test moves it, so the tests step through windows and rounds
 * by hand. Some also reorder the `rids` of a ladder, where the index plus one is the rank, to
 * reach a situation without fighting for it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { FIGHTS } from '#features/competition/onePunch/bracket';
import { Random } from '#platform/core/Random';
import { encounters } from '../../content/competition/encounter';
import { overlord } from '../../content/competition/overlord';
import { moveClock, nextWindow, now } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { setFunction } from '../functions';
import { codeOf } from '../tables';

let world: World;
let guest: Guest;
const faults: string[] = [];

beforeEach(() => {
  // 10:30 in the morning in China.
  vi.useFakeTimers({ now: Date.UTC(2030, 0, 9, 2, 30) });
  // Created after the fake timers are switched on, so that it starts at the fixed time.
  world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  guest = new Guest(world, '小红', { level: 90, ability: 1, ingot: 1000, gold: 1_000_000 });
  for (const funcId of [61_020, 61_040, 61_050, 70_020, 70_023]) setFunction(guest.player, funcId, 1);
  // Vitest runs the returned function after the test. `splice(0)` hands the faults to the check
  // and also empties the list for the next test.
  return () => {
    vi.restoreAllMocks();
    vi.useRealTimers();
    expect(faults.splice(0)).toEqual([]);
  };
});

/**
 * Goes one second past the moment that `nextWindow` returns, so the world is inside the window and
 * not on its edge.
 */
const goTo = (cycleId: number) => moveClock(world, nextWindow(world, cycleId) - now(world) + 1000);
/** Titles of the mails from the rankings. Rewards for online time are left out. */
const letters = () =>
  guest
    .told('onRecvMail')
    .map(([letter]) => (letter as { title: string }).title)
    .filter(title => title !== '在线奖励');

test('restores challenges of the encounter ranking over time, and gives the reward for a rank only once', () => {
  const { props } = guest.player;
  const [rank, rivals] = guest.answerTo('getEncounterList', 'onGetEncounterList');
  expect([rank, props.encounterRank, props.encounterCount]).toEqual([43, 43, 10]);
  expect(rivals.every((rival: any) => rival.rank !== rank)).toBe(true);
  // Refuses an opponent that wasn't offered, and a sweep by a player with a low rank.
  expect(guest.answerTo('challengeEncounter', 'onChallengeEncounter', 7)).toEqual([codeOf('encounter_gone')]);
  expect(guest.answerTo('reqMopEncounter', 'onMopEncounter', 1)[0]).toBe(
    codeOf('encounter_mop_rank_not_enough'),
  );
  // Refused while all ten challenges are left. The same purchase succeeds below, once they are
  // used up.
  expect(guest.answerTo('encounterBuyCount', 'onEncounterBuyCount', 1)).toEqual([
    codeOf('arena_no_challenge_count'),
  ]);
  // Writes the rank straight into the properties, so that the sweep passes the rank check that
  // refused it above. The ladder itself doesn't change.
  Object.assign(props, { encounterRank: 5, vipLevel: 4 });
  expect(guest.answerTo('reqMopEncounter', 'onMopEncounter', 11)[0]).toBe(
    codeOf('encounter_not_challenge_count'),
  );
  // A negative number must be refused, because subtracting it would add challenges.
  expect(guest.answerTo('reqMopEncounter', 'onMopEncounter', -1)[0]).not.toBe(0);
  expect(guest.answerTo('reqMopEncounter', 'onMopEncounter', 10)[0]).toBe(0);
  expect(guest.answerTo('encounterBuyCount', 'onEncounterBuyCount', 1)).toEqual([0]);
  // 10 challenges minus 10 swept plus 1 bought leaves 1. The purchase cost 20 of the 1000 ingots.
  expect([props.encounterCount, props.ingot]).toEqual([1, 980]);
  // Two half hours restore two challenges, 1 + 2 = 3. The count is read through `guest.player`
  // again, because the guest has left and entered in between.
  moveClock(world, 2 * 1_800_000);
  guest.leave();
  guest.enter();
  expect(guest.player.props.encounterCount).toBe(3);

  // Before the first settlement there is nothing to claim, and the code is the same as for a
  // reward already taken.
  expect(guest.answerTo('getEncounterAward', 'onGetEncounterAward')[0]).toBe(codeOf('encounter_award_got'));
  goTo(encounters.settlement);
  // The rank is 43 although the test wrote 5 into the properties, so the reward follows the
  // ladder.
  expect(guest.told('onReqEncounterAward').at(-1)).toEqual([43, expect.any(Number), false]);
  expect(guest.answerTo('getEncounterAward', 'onGetEncounterAward')[0]).toBe(0);
  expect(guest.answerTo('getEncounterAward', 'onGetEncounterAward')[0]).toBe(codeOf('encounter_award_got'));
  // The player is offline when the ranking gives its rewards.
  guest.leave();
  moveClock(world, 3 * 86_400_000);
  guest.enter();
  expect(guest.answerTo('reqEncounterAward', 'onReqEncounterAward')).toEqual([43, expect.any(Number), false]);
  // When the ranking gives its next rewards, the unclaimed one is sent by mail.
  goTo(encounters.settlement);
  expect(letters()).toEqual(['王者之战赛季奖励', '江湖榜奖励']);
});

test('offers promotion duels only to the best players of a grade, and gives promotion rewards in order', () => {
  const { props } = guest.player;
  const [rank, , rivals] = guest.answerTo('getKingList', 'onGetKingList', false);
  expect([rank, rivals.length]).toEqual([43, 5]);
  expect(rivals.every((rival: any) => rival.rank > 35)).toBe(true);
  expect(guest.answerTo('getKingList', 'onGetKingList', true)[2]).toEqual([]);
  // This opponent was offered for an ordinary duel, so asking for a promotion duel against the
  // same one is refused.
  expect(guest.answerTo('challengeKing', 'onChallengeKing', true, rivals[0].id)).toEqual([
    codeOf('duel_king_gone'),
  ]);
  const { rids } = world.areas.duelKingLadder as { rids: number[] };
  // Moves the player to the second rank of the second grade.
  rids.splice(7, 0, ...rids.splice(rids.indexOf(guest.rid), 1));
  // Asking for the list also brings `kingRank` up to date with the reordered ladder. The first
  // grade consists of ranks 1 to 6, so rank 8 is offered opponents from there.
  const [, , better] = guest.answerTo('getKingList', 'onGetKingList', true);
  expect([props.kingRank, better.length]).toEqual([8, 5]);
  expect(better.every((rival: any) => rival.rank <= 6)).toBe(true);

  // Each request claims one grade, from 5 up to 2, the guest's current grade. The fifth finds
  // nothing left and still reports grade 2.
  const grades = Array.from({ length: 5 }, () => guest.answerTo('getKingRiseAward', 'onGetKingRiseAward'));
  expect(grades.map(([ret, , , grade]) => [!ret, grade])).toEqual([
    ...[5, 4, 3, 2].map(grade => [true, grade]),
    [false, 2],
  ]);
  // A player who falls to a lower grade gets the unclaimed reward by mail.
  const own = guest.character.areas.duelKing as any;
  own.maxRiseGrade = 4;
  // The inner `splice` runs first and takes the guest out, then the outer one inserts the guest at
  // index 5, which is rank 6, the last of the first grade. The next line swaps ranks 7 and 1.
  rids.splice(5, 0, ...rids.splice(rids.indexOf(guest.rid), 1));
  [rids[6], rids[0]] = [rids[0], rids[6]];
  // Discards the letters so far, so that the check below sees only those sent during the next day.
  letters();
  moveClock(world, 86_400_000);
  expect([props.kingRank, own.maxRiseGrade, letters()]).toEqual([7, 1, ['王者之战晋级奖励']]);
  expect(guest.answerTo('getPointAward', 'onGetKingPointAward')[0]).not.toBe(0);
  // Five purchases are allowed. The sixth is refused and costs nothing, so 200 of the 1000 ingots
  // are gone.
  for (let purchase = 1; purchase <= 6; purchase++) guest.ask('buyKingCount', 1);
  expect(guest.told('onBuyKingCount').flat()).toEqual([0, 0, 0, 0, 0, codeOf('sys_buy_times_fail')]);
  expect([props.kingBuyCount, props.ingot]).toEqual([5, 800]);
});

// Each row holds the request for the list with its arguments, the name of the reply, the position
// of the opponents in that reply, the ladder's area, the challenge request with its arguments, and
// the property that counts challenges.
test.each([
  [
    ['getEncounterList'],
    'onGetEncounterList',
    1,
    'encounterLadder',
    ['challengeEncounter'],
    'encounterCount',
  ],
  [['getKingList', false], 'onGetKingList', 2, 'duelKingLadder', ['challengeKing', false], 'kingCount'],
] as const)(
  '%s: refuses an opponent whose rank has changed, charges nothing, and sends new opponents',
  (...ladder) => {
    const [[ask, ...kind], answer, at, name, [challenge, ...how], count] = ladder;
    const [{ id, rank }] = (guest.answerTo(ask, answer, ...kind) as any[])[at];
    const { rids } = world.areas[name] as { rids: number[] };
    // Swaps the offered opponent with the holder of rank 1. The opponent is still in the ladder,
    // but no longer at the rank that was offered.
    [rids[rank - 1], rids[0]] = [rids[0], rids[rank - 1]];
    const left = guest.player.props[count];
    guest.ask(challenge, ...how, id);
    // The guest didn't ask for this list: the server sent it with the refusal. Challenging someone
    // from it costs exactly one challenge.
    const [{ id: other }] = (guest.told(answer).at(-1) as any[])[at];
    expect([guest.player.props[count], other === id]).toEqual([left, false]);
    guest.ask(challenge, ...how, other);
    expect(guest.player.props[count]).toBe(left - 1);
  },
);

test('runs a tournament from the registration to the final, and pays for bets on winners', () => {
  const info = () => guest.answerTo('reqFighterMathInfo', 'onFighterMathInfo');
  expect(guest.answerTo('reqApplyFighterMath', 'onApplyFighterMath')[0]).not.toBe(0);
  // Moves from 10:30 to 11:00, when registration opens.
  moveClock(world, 30 * 60_000);
  expect(guest.answerTo('reqApplyFighterMath', 'onApplyFighterMath')).toEqual([0]);
  expect(guest.answerTo('reqApplyFighterMath', 'onApplyFighterMath')).toEqual([
    codeOf('fighter_math_has_applied'),
  ]);
  expect(guest.answerTo('reqBookmakeFighterMath', 'onBookmakeFighterMath', guest.rid, 1)[0]).not.toBe(0);
  const left: number[][] = [];
  // With this value, the stronger fighter always wins.
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  // From 11:00, the steps lead to 11:20, 11:30 and then every six minutes to 11:54. Stage 3 starts
  // with sixteen fighters, and each later stage halves them until one is left at stage 7.
  for (const minutes of [20, 10, 6, 6, 6, 6]) {
    moveClock(world, minutes * 60_000);
    const [stage, , players, records] = info();
    const alive = players.filter((player: any) => player.isWin);
    left.push([stage, alive.length]);
    if (stage === 2) expect([records.length, players.length > 16]).toEqual([6, true]);
    if (stage !== 3) continue;
    const best = alive.toSorted((a: any, b: any) => b.ability - a.ability)[0];
    // The strongest fighter is sure to win here, so this bet pays. The second bet is refused
    // without a charge: only 10,000 of the 1,000,000 gold are gone.
    const bet = () => guest.answerTo('reqBookmakeFighterMath', 'onBookmakeFighterMath', best.rid, 1)[0];
    expect([bet(), bet()]).toEqual([0, codeOf('fighter_math_has_bookmake')]);
    expect(guest.player.props.gold).toBe(990_000);
  }
  expect(left).toEqual([
    [2, 0],
    [3, 16],
    [4, 8],
    [5, 4],
    [6, 2],
    [7, 1],
  ]);
  expect(letters()).toEqual(['武道会押注']);
});

test('ranks fighters by power, and returns about the stake on average for bets on favourites', () => {
  // A fixed seed makes the tournaments the same in each run, so the limits below can't fail by
  // chance.
  const chance = new Random(1);
  vi.spyOn(Math, 'random').mockImplementation(() => chance.random());
  const info = () => guest.answerTo('reqFighterMathInfo', 'onFighterMathInfo');
  // Both add up over all three calls of `reachedBy`, which makes 24 tournaments.
  let [bets, returned] = [0, 0];
  /** Returns how often the player is among the best sixteen in eight tournaments. */
  function reachedBy(power: number): number {
    let reached = 0;
    for (let hour = 0; hour < 8; hour++) {
      // Moves to the next full hour. At 10:30, for example, 1,800,000 ms are left.
      moveClock(world, 3_600_000 - (now(world) % 3_600_000));
      guest.ask('reqApplyFighterMath');
      // Refills the gold for each tournament, so that the bets of all rounds can be paid.
      Object.assign(guest.player.props, { ability: power, gold: 1e6 });
      moveClock(world, 30 * 60_000);
      for (const [matches] of Object.values(FIGHTS)) {
        const [stage, , players] = info();
        const alive = players.filter(({ isWin }: any) => isWin);
        // Counts only at stage 3, so a tournament adds at most 1 however far the guest gets.
        if (stage === 3 && alive.some(({ rid }: any) => rid === guest.rid)) reached++;
        const pair = alive.filter(({ mathId }: any) => matches.includes(mathId));
        const [stronger] = pair.toSorted((a: any, b: any) => b.ability - a.ability);
        guest.ask('reqBookmakeFighterMath', stronger.rid, 1);
        bets++;
        moveClock(world, 6 * 60_000);
        info();
        // Divides each payment by its stake, which grows with the round: 10,000 at stage 3, 20,000
        // at stage 4. A letter without goods counts as 0.
        for (const [{ title, items }] of guest.told('onRecvMail') as [any][])
          if (title === '武道会押注') returned += (items[0]?.num ?? 0) / (10_000 * (stage - 2));
      }
    }
    return reached;
  }
  expect(reachedBy(10_000)).toBeLessThan(3);
  expect(reachedBy(60_000)).toBeGreaterThan(4);
  expect(reachedBy(150_000)).toBe(8);
  // A mean return between 0.85 and 1.15 stakes passes.
  expect(Math.abs(returned / bets - 1)).toBeLessThan(0.15);
});

test('gives an empty overlord seat without a fight, and mails a reward to its holder at the end', async () => {
  const take = (seat: number) => guest.answerTo('reqChallenegOverlord', 'onChallenegOverlord', seat)[0];
  expect(take(3)).toBe(codeOf('activity_not_open'));
  goTo(overlord.fights);
  // Seat 4 is still closed in this window. Seat 3 is empty and changes hands at once, which the
  // record shows as an opponent with `rid` 0.
  expect([take(4), take(3), take(3)]).toEqual([codeOf('activity_not_open'), 0, codeOf('overlord_own_seat')]);
  expect(guest.told('addOverlordRec')).toMatchObject([
    [{ rid: guest.rid, rank: 0 }, { rid: 0, rank: 3 }, expect.any(Number), true],
  ]);
  // A second player requests the seat right after it was taken. This request is refused.
  const late = new Guest(world, '小白', { level: 60 });
  setFunction(late.player, overlord.funcId, 1);
  const tap = () => late.answerTo('reqChallenegOverlord', 'onChallenegOverlord', 3)[0];
  expect(tap()).toBe(codeOf('overlord_challenge_time_out'));
  late.leave();
  // Renamed after taking the seat. The next list, which arrives without a request, must show the
  // holder's current name.
  guest.player.props.name = '小绿';
  await vi.advanceTimersByTimeAsync(100);
  expect(guest.told('onOverlordInfos').at(-1)![0]).toMatchObject([{}, {}, { name: '小绿' }]);
  vi.spyOn(Math, 'random').mockReturnValue(0);
  moveClock(world, 3_600_000);
  expect(letters()).toEqual(['霸主争夺']);
});

test('refuses a bet on the previous round, and charges nothing for it', () => {
  const info = () => guest.answerTo('reqFighterMathInfo', 'onFighterMathInfo');
  // Half an hour past the next full hour, the best sixteen are known and bets are open.
  moveClock(world, 3_600_000 - (now(world) % 3_600_000) + 30 * 60_000);
  const [stage, , players] = info();
  const { rid } = players.find((player: any) => player.isWin);
  // Starts the next round without asking for the new state, so the guest still bets on what the
  // previous round showed.
  moveClock(world, 6 * 60_000);
  const { gold } = guest.player.props;
  const bet = () => guest.answerTo('reqBookmakeFighterMath', 'onBookmakeFighterMath', rid, 1)[0];
  // Drops the earlier messages, so the first state found below is the one sent along with the
  // refusal.
  guest.forget();
  expect(bet()).toBe(codeOf('fighter_math_round_over'));
  expect([guest.told('onFighterMathInfo')[0][0], guest.player.props.gold]).toEqual([stage + 1, gold]);
});
