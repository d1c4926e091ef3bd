import type { Duty } from '../../content/tasks/daily';
import { type Done, valueAfter } from '../actions';
import type { Entity } from '../core/Entity';

type Player = Entity<'Player'>;

/** Progress of today's tasks, by task ID. */
export type Counts = Record<number, number>;

type Counted = Pick<Duty, 'id' | 'condition'>;

const isDone = ({ condition }: Counted, num = 0): boolean => num >= (condition.condValue ?? 0);

export const progressOf = (duty: Duty, counts: Counts) => ({
  taskId: duty.id,
  num: counts[duty.id] ?? 0,
  state: isDone(duty, counts[duty.id]) ? 1 : 0,
});

/**
 * Adds an action to the progress of all tasks that count it. Returns the changed tasks. `isNew` is true if the action
 * has completed the task.
 */
export function advance<D extends Counted>(
  player: Player,
  duties: readonly D[],
  counts: Counts,
  done: Done,
): { duty: D; isNew: boolean }[] {
  return duties.flatMap(duty => {
    const before = counts[duty.id] ?? 0;
    const num = isDone(duty, before) ? before : valueAfter(player, duty.condition, before, done);
    if (num === before) return [];
    counts[duty.id] = num;
    return { duty, isNew: isDone(duty, num) };
  });
}
