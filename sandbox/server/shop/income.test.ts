import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { answerOf } from '../core/area';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';

const HOUR = 3_600_000;
/** Without a timer that runs meanwhile. */
const later = (ms: number) => void vi.setSystemTime(Date.now() + ms);

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('an hour for which a phone has stopped the game pays like one without a connection', () => {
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
  /** How long he was away, in hours, as he is told. */
  const away = (back: () => void) => {
    later(HOUR);
    back();
    return guest.told('onOfflineRewards').map(([, seconds]) => (seconds as number) / 3600);
  };
  expect(away(comeBack)).toEqual([1]);
  // The network went without a word, and the server has held him for present.
  expect(away(logIn)).toEqual([1]);
  const goOn = () => {
    for (let time = 0; time < HOUR; time += 10_000) {
      later(10_000);
      beat();
    }
  };
  // Other pages go on telling while they are hidden, and earn next to nothing.
  guest.ask('syncActivate', false);
  goOn();
  expect(away(comeBack)).toEqual([2]);
  // Who has played on gets nothing besides.
  goOn();
  comeBack();
  expect(guest.told('onOfflineRewards')).toEqual([]);
});
