/*
 * Checks, on fake timers, that no activity icon remains shown once the activities behind it are
 * over. Each case lets a guest join a new world, moves the clock past the end and may raise the
 * level. The icon states then come from the messages the guest received.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { operations, timeLimits } from '../../content/activities/running';
import { funcs } from '../../content/activities/serverOpen';
import { moveClock } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { PREVIEW } from '../functions';
import { rowOf } from '../tables';

const DAY = 86_400_000;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  ['disappears with its last activity', [60, 60]],
  ['does not appear if all its activities have ended', [1, 65]],
])('an activity icon %s', async (_, [before, after]) => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红');
  guest.player.props.level = before;
  // Weekly activities are left out because their start moves to the current week, so they don't
  // end as time passes.
  const passing = [...operations, ...timeLimits.filter(({ isWeekly }) => !isWeekly)];
  const last = Math.max(...passing.map(({ days }) => days));
  // Moves the clock to two days after the end of the last activity, because some activities show their result for a
  // day.
  moveClock(guest.player, (last + 2) * DAY);
  await vi.advanceTimersByTimeAsync(2000);
  // Skipped when both levels are equal; from 1 to 65 it takes 64 steps.
  while (guest.player.props.level < after) {
    guest.player.props.level++;
    await vi.advanceTimersByTimeAsync(100);
  }
  await vi.advanceTimersByTimeAsync(2000);
  // A table activity gets its `funcId` from its `TimeLimitData` row; a missing row adds nothing.
  const groups = passing.flatMap(each =>
    'openId' in each ? (rowOf('TimeLimitData', each.openId) ?? []) : each,
  );
  const icons = groups.map(({ funcId }) => funcId);
  const [[atFirst]] = guest.told('onSyncNewFunc') as [{ funcId: number; state: number }[]][];
  const changes = guest.told('onFuncStateChanged').map(([funcId, state]) => ({ funcId, state }));
  // Later entries replace earlier ones, so changes must follow the first list.
  const states = new Map([...atFirst, ...changes].map(({ funcId, state }) => [funcId, state]));
  const left = [...icons, funcs.goals, PREVIEW].filter(id => states.get(id) === 1);
  expect(left.map(id => rowOf('OpenFunctionData', id)?.name)).toEqual([]);
  guest.leave();
});
