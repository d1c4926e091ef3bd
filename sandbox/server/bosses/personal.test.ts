/*
 * Checks that a bulk sweep is refused during a personal boss fight and works once the player is
 * home, using one guest in a fresh world with fake timers.
 */
import { expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { moveClock } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { openAll } from '../functions';
import { battleOf, goHome } from '../rooms/Battle';
import { codeOf } from '../tables';

const DAY = 86_400_000;

test('refuses to sweep personal bosses while the player fights one', () => {
  vi.useFakeTimers();
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60, vipLevel: 9 });
  openAll(guest.player);
  guest.ask('challengePersonalBoss', 1);
  const battle = battleOf(guest.player)!;
  while (battle.monsters.size) for (const eid of [...battle.monsters.keys()]) battle.kill(eid, 0, 0);
  goHome(guest.player);
  // The new day clears the daily victories, so boss 1, beaten above, has an attempt left for the
  // second sweep to use.
  moveClock(world, DAY);
  vi.advanceTimersByTime(2000);
  guest.ask('challengePersonalBoss', 2);
  const victories = [false, true].map(isHome => {
    if (isHome) goHome(guest.player);
    guest.ask('autoMopPersonalBoss');
    return guest.player.props.personalBossTimes;
  });
  // The refused sweep leaves the count at 1, and the accepted one raises it to 2.
  expect([victories, guest.told('onCommonRet')]).toEqual([[1, 2], [[codeOf('round_in_other_dungeon')]]]);
  world.close();
  vi.useRealTimers();
});
