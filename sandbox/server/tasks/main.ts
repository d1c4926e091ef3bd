import { State } from '#features/tasks/main/NpcState';
import { Condition, type TaskCondition } from '#features/tasks/main/tables';
import { mainLine } from '#sandbox/content/tasks/main';
import { give } from '../bag';
import { answer, follow, greet, keep } from '../core/area';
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

/** A player always has one task. */
const tasks = keep('tasks', () => ({ task: newTask(mainLine[0].id), done: [] as number[] }));

type Measure = (player: Player, condition: TaskCondition) => number;
/** How far a condition is met by what the player has or is. All others count what happens. */
const measures = new Map<number, Measure>();

/** For areas with conditions of their own. They call `checkTask` when there may be something new. */
export function measure(condType: number, by: Measure): void {
  measures.set(condType, by);
}

measure(Condition.LEVEL, ({ props }) => props.level);
measure(Condition.MAIN_STAGE, ({ props }) => rowOf('CopyData', props.maxRoundId)?.serialNumber ?? 0);
follow('level', player => checkTask(player));
follow('maxRoundId', player => checkTask(player));

/** Looks at the player's task again, or counts what has just happened: so much of a condition's kind. */
export function checkTask(player: Player, happened = 0, about?: string): void {
  const { task } = tasks(player);
  if (!advance(player, happened, about)) return;
  player.client.onTaskConditionChanged({ ...task, state: State.ACCEPTED });
  if (task.state === State.MET) player.client.onTaskFinished(task.taskId);
}

/** Tells whether there is something new. */
function advance(player: Player, happened = 0, about?: string): boolean {
  const { task } = tasks(player);
  if (task.state !== State.ACCEPTED) return false;
  const conditions = rowOf('TaskDataNew', task.taskId)?.data ?? [];
  const values = conditions.map((condition, index) => {
    const { condType, condParam, condValue = 0 } = condition;
    const counts = condType === happened && (about === undefined || [condParam].flat().includes(about));
    const value =
      measures.get(condType)?.(player, condition) ?? (task.valueList[index] ?? 0) + Number(counts);
    return Math.min(value, condValue);
  });
  const isNew = values.join() !== task.valueList.join();
  task.valueList = values;
  if (conditions.every(({ condValue = 0 }, index) => values[index] >= condValue)) task.state = State.MET;
  return isNew;
}

greet(player => {
  const kept = tasks(player);
  // The tasks of the game may have changed since.
  if (!rowOf('TaskDataNew', kept.task.taskId)) kept.task = newTask(mainLine[0].id);
  advance(player);
  player.client.onSyncTaskList([kept.task], kept.done);
}, 1);

answer('Player', {
  reportTask(player, taskId) {
    const kept = tasks(player);
    const { task, done } = kept;
    if (task.taskId !== taskId || task.state !== State.MET) return;
    const goods = dropsOf(rowOf('TaskDataNew', taskId)?.rewardId);
    if (!give(player, goods)) return player.client.onCommonRet(codeOf('bag_no_room'));
    if (!done.includes(taskId)) done.push(taskId);
    const items = goods.map(each => ({ ...each, idx: 0, extra: '' }));
    player.client.reportTaskResult(taskId, 0, 0, 0, 0, 0, items, task.time);
    // Behind the last one comes the same again.
    kept.task = newTask(mainLine.find(({ preTaskId }) => preTaskId === taskId)?.id ?? taskId);
    advance(player);
    player.client.onAutoAcceptTask(kept.task);
  },
  taskOpenPanel: (player, text) => checkTask(player, Condition.OPEN_SCREEN, text),
});
