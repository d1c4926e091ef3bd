import { calls } from '#platform/core/remote/calls';

// The other calls about tasks go through the player; see player/answers/tasks.ts.
export const taskListCalls = calls('Player', {
  hall: {
    delTask: 'taskId: int',
    /** Reports that the player has opened a screen required by a task. */
    taskOpenPanel: 'text: string',
  },
  client: {
    delTaskResult: 'taskId: int',
    onTaskFailure: 'taskId: int',
    onTaskFinished: 'taskId: int',
  },
});
