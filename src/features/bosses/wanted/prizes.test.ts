/*
 * Compares the prizes that wanted token 1 shows shortly before a double-drop window with those it
 * shows inside the window, by moving the sandbox server's clock.
 */
import { expect, test } from 'vitest';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { moveClock, nextWindow, now } from '#sandbox/server/clock';
import { paramOf } from '#sandbox/server/tables';
import { playGame, world } from '#sandbox/wholeGame.testing';

playGame({ level: 60 });

test('an order shows twice its prizes in the hours that bring them', async () => {
  const cycle = Number(paramOf('OFFER_DROP_DOUBLE_CYCLE'));
  const shown = () =>
    use('Wanted')!
      .getWantedToken(1)!
      .showItemRewards()
      .map(({ num }) => num);
  // Behind the present hours, if this is one of them.
  moveClock(world, nextWindow(world, cycle) - now(world) - 60_000);
  await pass(1000);
  const usual = shown();
  // The clock stood 60 s before the window, so this lands about a minute inside it.
  moveClock(world, 120_000);
  await pass(1000);
  // Two empty lists would pass the next check.
  expect(usual.length).toBeGreaterThan(0);
  expect(shown()).toEqual(usual.map(num => 2 * num));
});
