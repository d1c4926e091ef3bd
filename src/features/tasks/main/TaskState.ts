import { classes } from '#platform/core/classes';

/** A task and how it stands, for those who need no more. */
export class TaskState {
  constructor(
    public taskId = 0,
    public state = 0,
  ) {}
}

classes.register('com.TaskState', TaskState);
