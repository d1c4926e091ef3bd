/*
 * Tests which player holds which boss, when a challenge request is sent and where the map opens.
 * The set-up replaces the tables, the server clock, the activity and the bag, then creates the
 * component for player 7. Tests call the handlers for server messages directly, mostly through
 * `take`, and check the state, `player.requests` and the recorded prompts. The stubs read `held`
 * and `isInCycle` at each call, so a test can change them midway.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { ScrambleCon } from './ScrambleCon';

const NOW = 1_000_000;
const OWN = 7;
const OTHER = 8;

let player: TestPlayer & Record<string, any>;
let scramble: ScrambleCon;
let prompts: unknown[][];
let opened: unknown[][];
let held: number;
let isInCycle: boolean;

/** Nine bosses. The table lists those with a high level first. */
beforeEach(() => {
  const cost = [
    { num: 2, time: 3600 },
    { num: 3, time: 7200 },
  ];
  // Boss n has level 10n and a recommended power of 100n, so a power of 350 is enough for bosses 1
  // to 3.
  useTables({
    ContendData: Array.from({ length: 9 }, (_, at) => ({
      id: 9 - at,
      lv: 10 * (9 - at),
      nominatePower: 100 * (9 - at),
      costItem: 251,
      cost,
      bossName: `魔${9 - at}`,
      headPicId: '',
    })),
    ItemData: [{ id: 251, name: '争夺令', type: 1 }],
    SystemParamData: {},
  });
  held = 2;
  isInCycle = true;
  // `NOW` is in seconds, like `startTime`, but this clock returns milliseconds.
  vi.spyOn(DateUtils, 'serverNow', 'get').mockReturnValue(1000 * NOW);
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  stub('NewFunction', { isOpen: () => true });
  stub('ActivityHallCon', { in: { getInfo_FuncId: () => ({ isInCycle, cycleList: [] }) } });
  stub('BagItems', { in: { getItemNumByItemId: () => held, checkAllCapability: () => true } });
  // The spy adds later calls to this same array, so tests can read it after each step.
  prompts = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  opened = vi.spyOn(UI.in, 'openUI').mockReturnValue().mock.calls;
  player = stubPlayer({ rid: OWN, ability: 350 });
  // Comes last, because the component reads the tables and the activity while it is created.
  scramble = GameService.createGameCom(ScrambleCon, player, true);
});
afterEach(() => {
  scramble.onDestroy();
  vi.restoreAllMocks();
});

/**
 * Imitates the message about a new holder. A `rid` of 0 makes the boss free.
 */
const take = (bossId: number, rid: number, startTime = NOW, time = 3600) =>
  scramble.onScrambleBossIsScrambled(bossId, rid, 1, '少侠', 50, startTime, time);
const boss = (id: number) => scramble.linkGetInfo(id)!;

test('sorts the bosses by level, with six on each page of the map', () => {
  expect(scramble.itemList.map(({ id }) => id)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9]);
  // Index 6 is the first slot of the second page: 728 + 275 = 1003.
  expect([scramble.pageCount, scramble.layout[5], scramble.layout[6]]).toEqual([
    2,
    { x: 28, y: 637 },
    { x: 1003, y: -15 },
  ]);
});

// With 350, boss 4 is the first one too strong, so boss 3 at index 2 decides: page 0. With 900, no
// boss is too strong, and index 8 gives floor(8 / 6) = 1. A held boss takes precedence over power.
test.each([
  [50, undefined, 0],
  [350, undefined, 0],
  [900, undefined, 1],
  [50, 8, 1],
])('for a player who has a power of %i and holds boss %s, `firstPage` is %i', (power, own, page) => {
  player.ability = power;
  if (own) take(own, OWN);
  expect(scramble.firstPage).toBe(page);
});

test('a player who gets a new boss no longer holds the previous one', () => {
  take(1, OTHER);
  take(2, OTHER);
  expect([boss(1).isHeld, boss(2).isHeld]).toEqual([false, true]);
  take(2, OWN);
  expect(scramble.ownerId).toBe(2);
  // A boss without a holder has the holder ID 0. Two such bosses mustn't be mistaken for bosses of the same
  // player.
  take(3, 0);
  // Two free bosses look alike, so this mark reveals whether the next call has wrongly cleared
  // boss 3.
  boss(3).isCost = true;
  take(4, 0);
  expect(boss(3).isCost).toBe(true);
});

test('keeps `bossId` in the data of a boss when the holder of the boss changes', () => {
  const holding = {
    ownerRid: OTHER,
    ownerIcon: 1,
    ownerName: '少侠',
    ability: 50,
    startTime: NOW,
    time: 3600,
  };
  scramble.onScrambleBossList([{ bossId: 1, ...holding }], []);
  // This message passes the boss ID separately, so the boss must merge the holder's data into the
  // old data instead of replacing it.
  take(1, OWN);
  expect(boss(1).serverData).toEqual({ bossId: 1, ...holding, ownerRid: OWN });
});

test('`reqScrambleBoss` sends one request at a time, and refuses if rewards are unclaimed or the player holds the boss', () => {
  scramble.reqScrambleBoss(1, 2);
  // Ignored, because `battleSwitch` stays true until the answer arrives.
  scramble.reqScrambleBoss(2, 1);
  expect(player.requests).toEqual([['reqScrambleBoss', 1, 2]]);
  scramble.onScrambleBoss(0, 1);
  expect([boss(1).isCost, scramble.battleSwitch]).toEqual([true, false]);
  scramble.onScrambleBossItemBox([{ id: 251, num: 1 }]);
  scramble.reqScrambleBoss(1, 1);
  scramble.onScrambleBossItemBox([]);
  take(1, OWN);
  scramble.reqScrambleBoss(1, 1);
  expect(prompts.flat()).toEqual(['scramble_need_claim', 'bubble_point_not_pk_self']);
  expect(opened).toEqual([['ScrambleBossBagView']]);
  const asked = vi.spyOn(Prompt, 'confirm').mockReturnValue(undefined as never).mock.calls;
  scramble.reqScrambleBoss(2, 1);
  expect(player.requests).toHaveLength(1);
  // The fourth argument of `confirm` is the callback for a player who agrees.
  const agree = asked[0][3] as () => void;
  // The player hasn't seen who holds the boss now.
  take(2, OTHER);
  agree();
  expect(player.requests).toHaveLength(1);
  // The holder is 0 again, as when the question was asked, so the same callback now sends the
  // request.
  take(2, 0);
  agree();
  expect(player.requests.at(-1)).toEqual(['reqScrambleBoss', 2, 1]);
});

test('after a payment, only the paid holding time can be chosen until the boss is free again', () => {
  // The first fight is paid with option 2. The second request names option 1, but mustn't change
  // the paid time.
  for (const option of [2, 1]) {
    scramble.reqScrambleBoss(1, option);
    scramble.onScrambleBoss(0, 1);
  }
  expect(boss(1).options).toEqual([{ num: 3, time: 7200 }]);
  boss(1).clear();
  expect(boss(1).options).toHaveLength(2);
});

test('a challenge is only possible while the activity is open, and only the first one costs items', () => {
  const state = () => [boss(1).isSatisfied, boss(1).lack, boss(1).isWorthIt, boss(9).isWorthIt];
  expect(state()).toEqual([true, 0, true, false]);
  // One item fewer than the cheapest option costs.
  held = 1;
  expect(state()).toEqual([false, 1, false, false]);
  scramble.onScrambleBoss(0, 1);
  // The boss passes from one holder to the next without becoming free, so the payment still
  // counts.
  take(1, OWN);
  take(1, OTHER);
  expect(state()).toEqual([true, 0, true, false]);
  isInCycle = false;
  expect(state()).toEqual([false, 0, false, false]);
});
