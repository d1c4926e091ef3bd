/*
 * Plays the whole game and keeps tapping one spot of the exam window, to check that such taps
 * answer the current question but not the next.
 */
import { expect, test, vi } from 'vitest';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { middleOf, tapAt } from '#sandbox/inspect';
import { open, playGame, row } from '#sandbox/wholeGame.testing';
import { ImperialExamCon } from './ImperialExamCon';

playGame({ level: 80 }, new Date(Date.UTC(2026, 4, 4, 4, 15, 20)));

test("a player who goes on tapping doesn't answer the next question unread", async () => {
  const { optionList } = await open('ImperialExamMainView');
  const info = () => ImperialExamCon.in!.imperialExamInfo;
  while (!info().mayAnswer) await pass(100);
  const first = info().order;
  const answer = vi.spyOn(ImperialExamCon.in!, 'examAnswer');
  const { x, y } = middleOf(row(optionList, 1));
  // Goes on through the rest of the question and the pause, until the next question accepts
  // answers. The tap after the loop is the one that must not count.
  while (info().order === first || !info().mayAnswer) {
    tapAt(screen.stage!, x, y);
    await pass(200);
  }
  tapAt(screen.stage!, x, y);
  await pass(100);
  expect(answer.mock.calls.map(([order]) => order)).toEqual([first]);
});
