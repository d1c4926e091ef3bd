/*
 * Checks in a running game that the queue holds an entry back while a window of the previous one
 * is open, and that neither a window reopened by the player nor an entry that throws blocks it.
 */
import { expect, test, vi } from 'vitest';
import { GameLog } from '#platform/core/log';
import { pass } from '#platform/core/testing';
import { playGame } from '#sandbox/wholeGame.testing';
import { inTurn } from './inTurn';
import { UI } from './UI';

playGame({ level: 20 });

test('opens the second window of the queue when the first one has closed', async () => {
  UI.in.closeOpenedUI();
  const open = () => (['MailView', 'BagView'] as const).map(name => UI.in.isOpen(name));
  for (const name of ['MailView', 'BagView'] as const) inTurn(() => UI.in.openUI(name));
  // Nine seconds change nothing: the second entry waits for the closing, not for a time.
  await pass(9000);
  expect(open()).toEqual([true, false]);
  UI.in.closeUI('MailView');
  await pass(100);
  expect(open()).toEqual([false, true]);
  UI.in.closeUI('BagView');
});

test("a window that the player opens again doesn't block the queue", () => {
  inTurn(() => UI.in.openUI('MailView'));
  // This closing ends the entry. The next opening happens outside the queue, so it isn't counted
  // as the entry's window.
  UI.in.closeUI('MailView');
  UI.in.openUI('MailView');
  const told = vi.fn();
  inTurn(told);
  expect(told).toHaveBeenCalledOnce();
});

test("an error in an entry doesn't block the queue", () => {
  const logged = vi.spyOn(GameLog, 'error').mockReturnValue();
  const told = vi.fn();
  inTurn(() => {
    throw new Error('No such window');
  });
  inTurn(told);
  expect([logged.mock.calls.length, told.mock.calls.length]).toEqual([1, 1]);
});
