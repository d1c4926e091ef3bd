import { classes } from '#platform/core/classes';

export class TaskState {
  constructor(
    public taskId = 0,
    public state = 0,
  ) {}
}

classes.register('com.TaskState', TaskState);
