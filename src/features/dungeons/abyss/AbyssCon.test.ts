/*
 * Tests `AbyssCon` against a small generated stage table and a plain object in place of the
 * player. `begin` builds both and runs `onCreate`; it runs before each test with nine stages, and
 * a test that needs another table calls it again. Requests to the server end up in `sent`, so a
 * test can check which call was made, or that none was.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { recording } from '#player/testing';
import { AbyssCon } from './AbyssCon';

let abyss: AbyssCon;
let player: Record<string, any>;
let sent: unknown[][];

/**
 * Creates a table of stages with the IDs from 1 to `stages`. The stages in `awards` have an award for the
 * first victory.
 */
function begin(stages: number, awards: readonly number[], values: object = {}): void {
  // `AbyssItemInfo` reads a stage's `ability` from `x`, so stage 4 gets 40 and stage 5 gets 50.
  // The tests for passing without a fight rely on these steps.
  const rows = Array.from({ length: stages }, (_, index) => {
    const id = index + 1;
    return {
      id,
      name: `${id}`,
      x: 10 * id,
      ...(awards.includes(id) && { firstDropId: id, firstDropText: 'a' }),
    };
  });
  useTables({ AbyssDungeonData: rows, OpenFunctionData: [{ id: 62_050 }] });
  sent = [];
  const hall = recording(sent);
  // `values` is spread last, so a test can replace any of the defaults before `onCreate` reads the
  // player.
  player = { dayAbyssDungeonId: 0, maxAbyssDungeonId: 0, ability: 0, hall, ...values };
  stub('Player', { in: player });
  stub('NewFunction', { isOpen: () => true });
  abyss = new AbyssCon();
  // `onCreate` calls `updateNextDungeon`, which reads the owner's progress, so the owner must be
  // set first.
  (abyss as any).owner = player;
  abyss.onCreate();
}

beforeEach(() => begin(9, [3, 6, 9]));
afterEach(() => {
  vi.restoreAllMocks();
  abyss.onDestroy();
});

// The page starts at a multiple of three but is pulled back at the end of the table. With 10
// stages and 9 passed, the start 9 is cut to 10 - 3 = 7, which gives stages 8 to 10.
test.each<[stages: number, today: number, shown: number[]]>([
  [9, 0, [1, 2, 3]],
  [9, 6, [7, 8, 9]],
  [9, 3, [4, 5, 6]],
  [10, 9, [8, 9, 10]],
  [2, 1, [1, 2]],
])(
  'with %i stages, of which %i were passed today, dungeonItems contains the stages %j',
  (stages, today, shown) => {
    begin(stages, [], { dayAbyssDungeonId: today });
    expect(abyss.dungeonItems.map(({ id }) => id)).toEqual(shown);
  },
);

test('splits the awards into pages of three, and shows a red point on an arrow that leads to unclaimed awards', () => {
  const awards = [2, 4, 6, 8, 10, 12, 14];
  begin(14, awards, { maxAbyssDungeonId: 9 });
  // Seven awards make the last full page start at index 7 - 3 = 4, which is stage 10.
  expect([abyss.rewardMinDungeonId, abyss.rewardMaxDungeonId]).toEqual([2, 10]);
  // An ID without an award, such as 99, falls back to the first page.
  expect([2, 8, 14, 99].map(id => abyss.getDungeonRewards(id)[0].id)).toEqual([2, 8, 14, 2]);
  expect([0, 5, 99].map(id => abyss.getRewardDungeonId(id))).toEqual([2, 6, 14]);
  // Steps past either end are clamped: stage 12 is at index 5, and 5 + 3 is cut to 6, which is
  // stage 14.
  expect([abyss.getNextPageDungeonId(2), abyss.getNextPageDungeonId(12)]).toEqual([8, 14]);
  expect(abyss.getPreviousPageDungeonId(4)).toBe(2);
  expect([1, 5, 99].map(id => abyss.getFirstRewardDungeonId(id))).toEqual([undefined, 4, undefined]);
  const page = { rewardMinDungeonId: 2 };
  const arrows = () => [abyss.checkPageRedPoint(page, 'L'), abyss.checkPageRedPoint(page, 'R')];
  // The best stage is 9, so of the awards to the right (8, 10, 12, 14) only 8 can be claimed. Once
  // it is recorded as taken, that arrow's red point goes out.
  expect(arrows()).toEqual([false, true]);
  abyss.onGetAbyssDungeonFirstAward(0, 8);
  expect(arrows()).toEqual([false, false]);
});

test('refuses to claim the award of a stage that the player has never passed', () => {
  player.maxAbyssDungeonId = 3;
  expect([abyss.reqGetAbyssDungeonFirstAward(6, false), abyss.reqGetAbyssDungeonFirstAward(3)]).toEqual([
    false,
    true,
  ]);
  expect(sent).toEqual([['reqGetAbyssDungeonFirstAward', 3]]);
});

// With an ability of 45, stage 4 is in reach and stage 5 is not. In the third row the best stage
// is ahead of today's, so a sweep is due and the result is 0. In the last row the zero at stage 3
// ends the search at 2, although 95 would reach further.
test.each<[name: string, values: object, x0: number[], to: number]>([
  ["up to the last stage that the player's power allows", { ability: 45 }, [], 4],
  ['from the best stage on', { ability: 45, maxAbyssDungeonId: 2, dayAbyssDungeonId: 2 }, [], 4],
  ['only after sweeping', { ability: 45, maxAbyssDungeonId: 2 }, [], 0],
  ['up to a stage without a required power', { ability: 95 }, [3], 2],
])('the player can pass stages without a fight %s', (_, values, powerless, to) => {
  Object.assign(player, values, { _vipManager: { getVipAddCount: () => 1 } });
  for (const id of powerless) abyss.getDungeonItemInfo(id)!.ability = 0;
  expect(abyss.getStagePassId()).toBe(to);
});

test('after the last stage, `challengeAbyssDungeon` shows a message and sends no request', () => {
  const told = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  player.dayAbyssDungeonId = 9;
  // `nextDungeonID` is stored, not computed on reading, so it must be refreshed after the change
  // to the player. No stage has an ID above 9, which leaves 0.
  abyss.updateNextDungeon();
  expect([abyss.nextDungeonID, abyss.checkAbyssDungeon()]).toEqual([0, false]);
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  // The call comes first in the array, so `sent` and `told` already hold its effects when they are
  // compared.
  expect([abyss.challengeAbyssDungeon(abyss.nextDungeonID), sent, told]).toEqual([
    false,
    [],
    [['common_have_pass']],
  ]);
});

test.each<[name: string, best: number, today: number, result: unknown]>([
  ['sweeps up to the best stage', 9, 3, ['reqMopUpAbyssDungeon']],
  ['refuses a second sweep', 9, 9, 'aby_dungeon_has_mop_up'],
  ['refuses to sweep before the first victory', 10_000, 0, 'fairyland_no_dungeon_can_mop'],
])('`reqMopUpAbyssDungeon` %s', (_, maxAbyssDungeonId, dayAbyssDungeonId, result) => {
  const told = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  Object.assign(player, { maxAbyssDungeonId, dayAbyssDungeonId });
  abyss.reqMopUpAbyssDungeon();
  // A request is recorded as an array and a message as a string, so one joined list proves that
  // exactly one of them happened.
  expect([...sent, ...told.flat()]).toEqual([result]);
});
