import { calls } from '#platform/core/remote/calls';

// Calls for the list of tasks. `src/player/answers/tasks.ts` handles the other calls about tasks.
export const taskListCalls = calls('Player', {
  hall: {
    /** The client never sends this call. */
    delTask: 'taskId: int',
    /** Reports that the player has opened a window that a task requires. `text` is the text in the task's condition. */
    taskOpenPanel: 'text: string',
  },
  client: {
    delTaskResult: 'taskId: int',
    onTaskFailure: 'taskId: int',
    onTaskFinished: 'taskId: int',
  },
});
