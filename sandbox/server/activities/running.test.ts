import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import type { TimeLimitRow } from '#features/activities/timeLimit/tables';
import { operations, timeLimits } from '../../content/activities/running';
import { moveClock } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { openAll } from '../functions';
import { rowOf, rowsOf } from '../tables';

const DAY = 86_400_000;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('each icon goes with the last activity behind it', async () => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60 });
  openAll(guest.player);
  const groups = rowsOf('TimeLimitData') as readonly TimeLimitRow[];
  const icons = new Set([...operations, ...groups].flatMap(({ funcId }) => funcId ?? []));
  const last = Math.max(...[...operations, ...timeLimits].map(({ days }) => days));
  moveClock(guest.player, (last + 1) * DAY);
  await vi.advanceTimersByTimeAsync(2000);
  const states = new Map(guest.told('onFuncStateChanged').map(([id, state]) => [id, state]));
  const left = [...icons].filter(id => states.get(id) === 1);
  expect(left.map(id => rowOf('OpenFunctionData', id)?.name)).toEqual([]);
  guest.leave();
});
