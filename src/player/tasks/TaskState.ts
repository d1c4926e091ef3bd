import { classes } from '#platform/core/classes';

/** Unused in this project, but kept for extensions. */
export class TaskState {
  constructor(
    public taskId = 0,
    public state = 0,
  ) {}
}

classes.register('com.TaskState', TaskState);
