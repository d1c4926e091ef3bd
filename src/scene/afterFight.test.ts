/*
 * Checks that a callback given to afterFight waits while a room is set and, once the room is gone,
 * runs on the next scene load only if the player is still the same object.
 */
import { expect, test, vi } from 'vitest';
import { stand } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { afterFight } from './afterFight';

test.each([
  ['the fight is over', (player: object) => player, 1],
  ['he has logged in anew', () => ({}), 0],
])('what waits for the end of a fight: %s', (_, playerAfter, times) => {
  const player = {};
  const scenes: { room?: object } = { room: {} };
  stand('SceneManager', { in: scenes });
  stand('Player', { in: player });
  const open = vi.fn();
  afterFight(open);
  const load = () => App.dispatch(Events.sceneLoading, { sceneId: 1, sceneEid: 1 });
  load();
  expect(open).not.toHaveBeenCalled();
  scenes.room = undefined;
  stand('Player', { in: playerAfter(player) });
  load();
  // The second load shows that the callback doesn't run twice.
  load();
  expect(open).toHaveBeenCalledTimes(times);
});
