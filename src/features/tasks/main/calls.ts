import { calls } from '#platform/core/remote/calls';

// The other calls about tasks go through the player; see player/answers/tasks.ts.
export const taskListCalls = calls('Player', {
  hall: {
    delTask: 'taskId: int',
    /** The player has opened a screen that a task asks for. */
    taskOpenPanel: 'text: string',
  },
  client: {
    delTaskResult: 'taskId: int',
    onTaskFailure: 'taskId: int',
    onTaskFinished: 'taskId: int',
  },
});
