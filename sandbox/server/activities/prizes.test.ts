import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { operations } from '../../content/activities/running';
import { updateAbility } from '../attributes';
import { give } from '../bag';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { openAll } from '../functions';
import { rowsOf } from '../tables';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** What a wheel shows large, and the power that it names. */
const shown = [...rowsOf('BestTurntableData'), ...operations.map(({ config }) => config as any)].flatMap(
  ({ data = [], rewardItemIds }) =>
    (data as { patchAbility: number }[]).map(
      ({ patchAbility }, place) => [rewardItemIds[place], patchAbility] as const,
    ),
);

test.each(shown)('whoever wins %i gains the power of %i that stands beside it', (token, power) => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60 });
  const { player } = guest;
  openAll(player);
  give(player, [{ id: token, num: 1 }]);
  const before = player.props.ability;
  const pet = rowsOf('PetData').find(({ activationItem }) => activationItem === token);
  if (pet) guest.ask('petActive', pet.id);
  else guest.ask('soldierActive', rowsOf('SoldierData').find(row => row.activationItem === token)?.id);
  updateAbility(player);
  expect(player.props.ability - before).toBe(power);
  guest.leave();
});
