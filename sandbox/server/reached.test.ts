/*
 * Sends requests as a `Guest` to a fresh `World` and compares the answers just below a condition
 * with those exactly at it. Most rows, prices and limits come from the game's tables, so the tests
 * follow changes in the data. Where playing up to a condition would take long, a test writes
 * directly to the player's properties or to the saved state in `character.areas`, and then sends
 * the ordinary request.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { countOf, give } from './bag';
import './core/areas';
import { Guest } from './core/guest.testing';
import { World } from './core/World';
import { putOn } from './equipment/worn';
import { openAll, setFunction } from './functions';
import { guildsFor, join } from './guild/guilds';
import { dropsOf } from './items';
import { personOf } from './people';
import { rowOf, rowsOf } from './tables';

// Tests of conditions: a reward is available as soon as its condition is met, but not earlier

let world: World;
let guest: Guest;
/**
 * The player gets level 60 and all features, so that no unrelated lock refuses a request. Tests
 * that need a locked feature switch it off again with `setFunction`.
 */
const come = (name: string): Guest => {
  const one = new Guest(world, name, { level: 60 });
  openAll(one.player);
  return one;
};

beforeEach(() => {
  // Any line that the world logs raises an assertion error, so the tests also require that nothing
  // is logged.
  world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  guest = come('小红');
});
afterEach(() => {
  vi.restoreAllMocks();
  world.close();
});

test.each(rowsOf('PersonalBossData').map(row => [row.id, row] as const))(
  'lets a player fight personal boss %i only if all requirements are met',
  (id, { minLevelLimit = 0, minGradeLimit = 0, vipLimit = 0, type }) => {
    // These are the lowest values that should be accepted. The month card is 1 for bosses of type
    // 2 and 0 for others.
    const met = {
      level: minLevelLimit,
      grade: minGradeLimit,
      vipLevel: vipLimit,
      monthCard_m: +(type === 2),
    };
    // Each attempt first resets all values to the minimum, so only the values in `props` differ. A
    // first answer value above 0 means a refusal.
    const isRefused = (props: object) => {
      Object.assign(guest.player.props, met, props);
      return guest.answerTo('challengePersonalBoss', 'onPersonalBossChallengeBegin', id)[0] > 0;
    };
    // Only requirements above 0 can be missed by one. A minimum level of 50, for example, is tried
    // with 49 while everything else is met.
    const short = Object.entries(met).filter(([, value]) => value > 0);
    expect(short.length).toBeGreaterThan(0);
    // Keeps the requirements that were not enforced, so a failure shows their names.
    expect(short.filter(([name, value]) => !isRefused({ [name]: value - 1 }))).toEqual([]);
    expect(isRefused({})).toBe(false);
  },
);

test('gives the reward for turntable spins only when the player has made enough spins, and only once', () => {
  const { id, finish, funcId = 0 } = rowsOf('BestTurntableData').find(row => row.finish?.length)!;
  setFunction(guest.player, funcId, 1);
  // This request has to come before the next line, which reads the saved state of the turntable.
  guest.ask('getTurntableList');
  const state = (guest.character.areas.turntables as Record<number, { total: number }>)[id];
  // Tries one spin too few, then exactly enough, then the same total again. The third claim fails
  // because the reward has already been taken.
  const claims = [-1, 0, 0].map(missing => {
    state.total = finish![0].num + missing;
    const [ret, items] = guest.answerTo('receiveFinishReward', 'onReceiveFinishReward', id, 1);
    return [ret > 0, items.length > 0];
  });
  expect(claims).toEqual([
    [true, false],
    [false, true],
    [true, false],
  ]);
});

test('counts a lap of the board game when the token passes the last cell, not when it stops there', () => {
  const HILL = 123;
  give(guest.player, [{ id: 63, num: 2 }]);
  guest.ask('getHillPaintInfo', HILL);
  const all = guest.character.areas.activities as Record<string, { board: unknown[]; position: number }>;
  // The space after the number matters: without it, the key of an activity 1234 would match too.
  const state = all[Object.keys(all).find(run => run.startsWith(`${HILL} `))!];
  const last = state.board.length;
  state.position = last - 1;
  // With 0 as the random number, each throw moves the token by one cell.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const throws = [1, 2].map(() => {
    const [ret, , laps, [{ curPos }]] = guest.answerTo('throwHillPaintDice', 'onThrowHillPaintDice', HILL, 1);
    return [ret, laps, curPos];
  });
  // On a board of 30 cells, the token goes from 29 to 30 without a lap, and then from 30 to 1,
  // which counts as one.
  expect(throws).toEqual([
    [0, 0, last],
    [0, 1, 1],
  ]);
});

test('rerolls the attributes of a slot only if it contains equipment and god equipment is unlocked', () => {
  const { player } = guest;
  const { typeRefreshItemId: dew = 0, typeRefreshItemNum: num = 0 } = rowOf('TopEquipUpgradeData', 1)!;
  const arms = rowsOf('ItemData').find(({ subType, equipPart }) => subType === 5 && equipPart === 1)!;
  // Enough for three rerolls, so an attempt that costs nothing was refused and didn't just lack
  // the items.
  give(player, [{ id: dew, num: 3 * num }]);
  const paid = () => {
    const before = countOf(player, dew);
    guest.ask('equipClear', 1);
    return before - countOf(player, dew);
  };
  const bare = paid();
  putOn(player, 1, { id: arms.id, extra: '' });
  const worn = paid();
  setFunction(player, 10_120, 0);
  expect([bare, worn, paid()]).toEqual([0, num, 0]);
});

test("lists a guild member's team at the stage for which it was created", () => {
  const mate = come('小竹');
  for (const { player } of [guest, mate]) join(personOf(player), guildsFor(player).at(-1)!);
  guest.ask('reqPartyDungeonCreateTeam', 1);
  // The other member asks, so the list can't depend on being the leader. The team was created for
  // stage 1 and must be missing at stage 2.
  const isListed = [1, 2].map(stage =>
    mate
      .answerTo('reqPartyDungeonTeamList', 'onPartyDungeonTeamList', stage)[0]
      .some(({ leaderRid }: { leaderRid: number }) => leaderRid === guest.rid),
  );
  expect(isListed).toEqual([true, false]);
});

test('announces only the valuable prizes of a draw to all players', () => {
  const colorOf = (id: unknown) => rowOf('ItemData', id as number)?.color ?? 0;
  guest.player.props.ingot = 1e6;
  const drawn = Array.from({ length: 3 }, () => guest.answerTo('drawCard', 'drawCardResult', 1, 3, true)[8]);
  const heard = guest.told('onDrawAddLog').map(([, , , , id]) => id);
  const others = drawn.flat().filter(({ id }) => !heard.includes(id));
  // Both groups must contain something. `Math.min()` of nothing is Infinity and `Math.max()` of
  // nothing is -Infinity, so the next check would pass without comparing any prize.
  expect([heard.length > 0, others.length > 0]).toEqual([true, true]);
  expect(Math.min(...heard.map(colorOf))).toBeGreaterThan(Math.max(...others.map(({ id }) => colorOf(id))));
});

test('gives equipment that the player can wear immediately as a reward for new features', () => {
  // Collects rewards that come too early, such as equipment for level 20 from a feature that opens
  // at level 10. Items without a level condition count as 0 and pass.
  const early = rowsOf('OpenFunctionData').flatMap(({ name, openLevel = 0, openReward }) =>
    dropsOf(openReward)
      .map(({ id }) => rowOf('ItemData', id)!)
      .filter(({ equipConditionLevel = 0 }) => equipConditionLevel > openLevel)
      .map(item => [name, openLevel, item.name, item.equipConditionLevel]),
  );
  expect(early).toEqual([]);
});
