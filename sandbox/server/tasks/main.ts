import { State } from '#player/tasks/NpcState';
import { Condition } from '#player/tasks/tables';
import { mainLine } from '#sandbox/content/tasks/main';
import { addMeasure, type Done, did, remeasure, valueAfter, whenDone } from '../actions';
import { give } from '../bag';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { dropsOf } from '../items';
import { codeOf, rowOf } from '../tables';

type Player = Entity<'Player'>;

const newTask = (taskId: number) => ({
  taskId,
  state: State.ACCEPTED as number,
  valueList: [] as number[],
  time: 0,
});

const tasks = keep('tasks', () => ({
  /** Current main task. The player always has exactly one. */
  task: newTask(mainLine[0].id),
  /** IDs of the completed main tasks. */
  done: [] as number[],
}));

addMeasure(Condition.LEVEL, ({ props }) => props.level);
addMeasure(Condition.MAIN_STAGE, ({ props }) => rowOf('CopyData', props.maxRoundId)?.serialNumber ?? 0);
follow('level', remeasure);
follow('maxRoundId', remeasure);

whenDone((player, done) => {
  const { task } = tasks(player);
  if (!advance(player, done)) return;
  player.client.onTaskConditionChanged({ ...task, state: State.ACCEPTED });
  if (task.state === State.MET) player.client.onTaskFinished(task.taskId);
});

/** Updates the progress of the current task. Returns whether it has changed. */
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

whenJoined(player => {
  const kept = tasks(player);
  // The saved task can be missing in a newer version of the tables. Then the tasks start again.
  if (!rowOf('TaskDataNew', kept.task.taskId)) kept.task = newTask(mainLine[0].id);
  advance(player);
  player.client.onSyncTaskList([kept.task], kept.done);
}, 1);

const otherReports: ((player: Player, taskId: number) => boolean)[] = [];
/**
 * Registers a function for reported tasks that aren't main tasks. The function returns true if it has handled the task.
 */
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
    // There is no task after the last main task, so the last task starts again.
    kept.task = newTask(mainLine.find(({ preTaskId }) => preTaskId === taskId)?.id ?? taskId);
    advance(player);
    player.client.onAutoAcceptTask(kept.task);
  },
  // Main tasks can't be given up.
  delTask() {},
  taskOpenPanel: (player, text) => did(player, 'openScreen', 1, text),
});
