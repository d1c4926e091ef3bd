import { State } from '#features/tasks/main/NpcState';
import { Condition } from '#features/tasks/main/tables';
import { mainLine } from '#sandbox/content/tasks/main';
import { give } from '../bag';
import { answer, follow, greet, keep } from '../core/area';
import type { Entity } from '../core/Entity';
import { type Done, did, measure, remeasure, valueAfter, whenDone } from '../deeds';
import { dropsOf } from '../items';
import { codeOf, rowOf } from '../tables';

type Player = Entity<'Player'>;

const newTask = (taskId: number) => ({
  taskId,
  state: State.ACCEPTED as number,
  valueList: [] as number[],
  time: 0,
});

/** Each player always has exactly one main task. */
const tasks = keep('tasks', () => ({ task: newTask(mainLine[0].id), done: [] as number[] }));

measure(Condition.LEVEL, ({ props }) => props.level);
measure(Condition.MAIN_STAGE, ({ props }) => rowOf('CopyData', props.maxRoundId)?.serialNumber ?? 0);
follow('level', remeasure);
follow('maxRoundId', remeasure);

whenDone((player, done) => {
  const { task } = tasks(player);
  if (!advance(player, done)) return;
  player.client.onTaskConditionChanged({ ...task, state: State.ACCEPTED });
  if (task.state === State.MET) player.client.onTaskFinished(task.taskId);
});

/** Updates the progress. Returns whether it has changed. */
function advance(player: Player, done?: Done): boolean {
  const { task } = tasks(player);
  if (task.state !== State.ACCEPTED) return false;
  const conditions = rowOf('TaskDataNew', task.taskId)?.data ?? [];
  const values = conditions.map((condition, index) =>
    valueAfter(player, condition, task.valueList[index], done),
  );
  const isNew = values.join() !== task.valueList.join();
  task.valueList = values;
  if (conditions.every(({ condValue = 0 }, index) => values[index] >= condValue)) task.state = State.MET;
  return isNew;
}

greet(player => {
  const kept = tasks(player);
  // The stored task may no longer exist in the tables.
  if (!rowOf('TaskDataNew', kept.task.taskId)) kept.task = newTask(mainLine[0].id);
  advance(player);
  player.client.onSyncTaskList([kept.task], kept.done);
}, 1);

const otherReports: ((player: Player, taskId: number) => boolean)[] = [];
/** Registers a handler for the tasks of another area. It returns whether the task was one of them. */
export function whenReported(report: (player: Player, taskId: number) => boolean): void {
  otherReports.push(report);
}

answer('Player', {
  reportTask(player, taskId) {
    if (otherReports.some(report => report(player, taskId))) return;
    const kept = tasks(player);
    const { task, done } = kept;
    if (task.taskId !== taskId || task.state !== State.MET) return;
    const goods = dropsOf(rowOf('TaskDataNew', taskId)?.rewardId);
    if (!give(player, goods)) return player.client.onCommonRet(codeOf('bag_no_room'));
    if (!done.includes(taskId)) done.push(taskId);
    const items = goods.map(each => ({ ...each, idx: 0, extra: '' }));
    player.client.reportTaskResult(taskId, 0, 0, 0, 0, 0, items, task.time);
    // The last task is repeated.
    kept.task = newTask(mainLine.find(({ preTaskId }) => preTaskId === taskId)?.id ?? taskId);
    advance(player);
    player.client.onAutoAcceptTask(kept.task);
  },
  // Sample tasks never fail, so they can't be given up.
  delTask() {},
  taskOpenPanel: (player, text) => did(player, 'openScreen', 1, text),
});
