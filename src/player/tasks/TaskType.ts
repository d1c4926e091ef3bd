/*
 * Picks the icon name for a task type and tells which types count as robber tasks.
 */
import { classes } from '#platform/core/classes';
import { Type } from './tables';

const MAIN_ICON = 'task_thread';
const ICONS: Readonly<Record<number, string>> = {
  [Type.BRANCH]: '',
  [Type.ACTIVITY]: '',
  [Type.GUILD]: 'task_force',
  [Type.DAILY]: 'task_everyday',
  [Type.ROBBER]: '',
  [Type.ROBBER_2]: '',
};

/** Unused in this project, but kept for extensions. */
export class TaskType {
  static getTaskTypeImg(type: number): string {
    // `ICONS` has no entry for `Type.MAIN`, so 1 gets `MAIN_ICON`, as does a number outside
    // `Type`.
    return ICONS[type] ?? MAIN_ICON;
  }

  static isRobberTask(type: number): boolean {
    return type === Type.ROBBER || type === Type.ROBBER_2;
  }
}

classes.register('com.TaskType', TaskType);
