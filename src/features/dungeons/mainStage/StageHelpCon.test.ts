/*
 * Tests how the main stage component finds the next reward, stores the rounds that the server
 * sends, and refuses the player's own call for help. Each test creates the component on a stub
 * player, whose `maxRoundId` stands for the progress so far.
 */
import { beforeEach, expect, test } from 'vitest';
import { useMessages, useTables } from '#data/testing';
import type { Struct } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { StageHelpCon } from './StageHelpCon';

let player: TestPlayer;

/**
 * Two chapters with ten rounds each. The last round of each chapter gives a reward when it is cleared for the
 * first time.
 */
beforeEach(() => {
  // The IDs run from 10010 to 10200 in steps of 10. `posId` points to the next round and is 0 for
  // the last one. Only rounds 10 and 20 have a `firstDropId`.
  const rounds = Array.from({ length: 20 }, (_, index) => ({
    id: 10_010 + 10 * index,
    serialNumber: index + 1,
    posId: index < 19 ? 10_020 + 10 * index : 0,
    sectionId: 1 + Math.floor(index / 10),
    firstDropId: index % 10 === 9 ? 1 + Math.floor(index / 10) : 0,
  }));
  useTables({
    CopyData: rounds,
    MainChapterData: [
      { id: 1, section: '第一章 落霞镇', levelLimit: 1 },
      { id: 2, section: '第二章 竹海', levelLimit: 10, preChapterId: 1 },
    ],
  });
  useMessages({});
  player = stubPlayer({ rid: 7, maxRoundId: 0, mainChapterId: 0, seekHelpTimes: 3 } as object);
});

/**
 * Converts a serial number to a round ID: 3 gives 10030.
 */
const round = (serial: number) => 10_000 + 10 * serial;
const records = (...serials: number[]) =>
  serials.map(serial => ({ id: round(serial), sectionId: 1, dropId: 0 })) as Struct<'RoundInfo'>[];

// The distance counts up to the reward round itself: 9 after round 1, and 10 again after round 10,
// whose reward is already taken. 0 means that no reward is left.
test.each([
  [0, 10],
  [1, 9],
  [9, 1],
  [10, 10],
  [19, 1],
  [20, 0],
])('after round %i, the next chapter reward is %i rounds away', (won, ahead) => {
  // Keeps 0 for a player without victories, instead of turning it into the ID 10000.
  Object.assign(player, { maxRoundId: won && round(won) });
  const stages = GameService.createGameCom(StageHelpCon, player, true);
  expect(stages.nextReward).toBe(ahead);
});

test.each<[string, number, number[], number | undefined, number]>([
  ['of a new player', 0, [1], undefined, 1],
  ['after a victory', 3, [3, 4], 3, 4],
  ['after the last round, which repeats', 20, [20, 20], 20, 20],
])('`onCopyData` stores the current and the next round %s', (_, won, told, current, next) => {
  Object.assign(player, { maxRoundId: won && round(won) });
  const stages = GameService.createGameCom(StageHelpCon, player, true);
  stages.onCopyData(records(...told));
  expect([stages.getRoundCfg().serialNumber, stages.getNextRoundCfg().serialNumber]).toEqual([current, next]);
});

test("refuses to answer the player's own call for help", () => {
  const stages = GameService.createGameCom(StageHelpCon, player, true);
  // The player's `rid` is the number 7, so the string '7' must match it. The request for '8'
  // carries a number.
  expect([stages.reqSeekHelpGiveHand('7'), stages.reqSeekHelpGiveHand('8')]).toEqual([false, true]);
  expect(player.requests).toEqual([['reqSeekHelpGiveHand', 8]]);
});
