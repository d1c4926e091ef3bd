/*
 * Opens the window with the task that the sandbox content calls `hunt`.
 */
import { use } from '#platform/core/classes';
import { tasks } from '#sandbox/content/guild/city';
import type { Openings } from '..';

export const openings: Openings = {
  GuildMapResetView: () => use('TaskCon')!.getTaskInfo(tasks.hunt),
};
