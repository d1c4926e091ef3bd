import { Data } from '#data/Data';
import type { FuncInfo } from '#player/functions/FuncInfo';
import { Player } from '#player/Player';
import { TaskCon } from '#player/tasks/TaskCon';

type Opening = Pick<FuncInfo, 'openTask' | 'customId' | 'openLevel'>;

/**
 * Returns the player's progress towards opening a game feature. It is measured by finished tasks, stages or
 * the player's level.
 */
export function openingProgress({ openTask, customId, openLevel }: Opening): {
  value: number;
  maximum: number;
} {
  if (openTask) {
    const needed = tasksUpTo(openTask);
    const done = TaskCon.in?.doneTaskIds.length ?? 0;
    // If only one task is missing, the progress is always 99 %.
    const share = needed ? Math.round((done / needed) * 100) : 0;
    return { value: needed - done === 1 ? 99 : share, maximum: 100 };
  }
  const { level = 0, maxRoundId = 0, stageHelp } = Player.in ?? {};
  if (!customId) return { value: level, maximum: openLevel };
  const stageOf = (roundId: number) => stageHelp?.getCurrentStage(roundId) ?? 0;
  return { value: stageOf(maxRoundId), maximum: stageOf(customId) };
}

/** Returns the number of tasks in the chain that ends with this task. Stops if a task occurs twice. */
function tasksUpTo(taskId: number): number {
  const chain = new Set<number>();
  let id = taskId;
  while (id && !chain.has(id)) {
    const row = Data.getItem('TaskDataNew', id);
    if (!row) break;
    chain.add(id);
    id = row.preTaskId ?? 0;
  }
  return chain.size;
}
