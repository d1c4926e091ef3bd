import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { answerOf } from '../core/area';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';

const HOUR = 3_600_000;
/** Moves the clock without running timers. */
const later = (ms: number) => void vi.setSystemTime(Date.now() + ms);

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('pays the same for an hour in the background as for an hour offline', () => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小芸', { level: 60 });
  const beat = () => answerOf(['Gateway'], 'heartBeat')!(guest.player.session, 0);
  const comeBack = () => {
    beat();
    guest.ask('syncActivate', true);
  };
  const logIn = () => {
    guest.leave();
    guest.enter();
  };
  /** Lets an hour pass, and returns the offline hours that the client shows. */
  const away = (back: () => void) => {
    later(HOUR);
    back();
    return guest.told('onOfflineRewards').map(([, seconds]) => (seconds as number) / 3600);
  };
  expect(away(comeBack)).toEqual([1]);
  // The connection was lost an hour ago, but the server only notices this now.
  expect(away(logIn)).toEqual([1]);
  const goOn = () => {
    for (let time = 0; time < HOUR; time += 10_000) {
      later(10_000);
      beat();
    }
  };
  // Some devices continue to send heartbeats while the game is hidden.
  guest.ask('syncActivate', false);
  goOn();
  expect(away(comeBack)).toEqual([2]);
  // There is no offline reward for the time in which the player was playing.
  goOn();
  comeBack();
  expect(guest.told('onOfflineRewards')).toEqual([]);
});
