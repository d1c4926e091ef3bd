/*
 * Takes a player out of the game, moves the clock, connects again, and checks the order in which
 * windows open from then on.
 */
import { expect, test } from 'vitest';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { pass } from '#platform/core/testing';
import { UI } from '#ui/UI';
import { moveClock } from './server/clock';
import { setFunction } from './server/functions';
import { leaveGame } from './wholeGame';
import { player, playGame, world } from './wholeGame.testing';

playGame({ level: 20 }, new Date('2026-03-04T10:20:00Z'));

const [FORGE, PETS] = [40_010, 10_020];

test('opens the window with offline rewards once after a login, then announces each new feature', async () => {
  // Both features start at 0, so setting them to 1 after the login is a real change.
  setFunction(player(), FORGE, 0);
  setFunction(player(), PETS, 0);
  UI.in.closeOpenedUI();
  leaveGame();
  await pass(1000);
  moveClock(world, 20 * 3_600_000);

  const order: string[] = [];
  const note = ({ className }: { className: string }) => {
    if (className !== 'HomeView' && className !== 'MainView') order.push(className);
  };
  // Listens before connecting, so that windows opened during the login are recorded too.
  App.addL(Events.windowOpened, note);
  GameService.connect();
  await pass(200);
  setFunction(player(), FORGE, 1);
  setFunction(player(), PETS, 1);
  await pass(5000);
  UI.in.closeUI('OfflineRewardsView');
  await pass(10_000);
  App.removeL(Events.windowOpened, note);
  // Compares the whole list, so a repeated rewards window or a third announcement also fails.
  expect(order).toEqual(['OfflineRewardsView', 'FuncNewWindow', 'FuncNewWindow']);
});
