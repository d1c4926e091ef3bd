/*
 * Checks how the task list sorts, stores and removes tasks, which events it raises in which order,
 * and which requests it sends. Each test fills a new `TaskCon` through `sync`, calls the handlers
 * that answer the server, and then compares the list, the recorded `events` or `player.requests`.
 * The last test covers only the progress text.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { GameLog } from '#platform/core/log';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '../testing';
import { LinkText } from './LinkText';
import { TaskCon } from './TaskCon';
import { TaskInfo } from './TaskInfo';
import { Type } from './tables';

/**
 * These numbers must equal the values of `State`. As they are written out here, a changed value
 * there makes tests fail.
 */
const READY = 1;
const MET = 2;
const REPORTED = 3;
const ACCEPTED = 4;
const FAILED = 5;
const screens = (...condParam: string[]) => [{ condType: 31, condParam, condValue: 1 }];

/**
 * Tasks 4 and 5 have types of equal rank, so their states decide the order. Tasks 2 and 4 both
 * require RoleView, so the lower ID wins.
 */
const rows = [
  { id: 1, type: Type.MAIN, acceptNpcId: 7, reportNpcId: 8 },
  { id: 2, type: Type.BRANCH, acceptNpcId: 7, reportNpcId: 7, data: screens('BagView:1', 'RoleView') },
  { id: 3, type: Type.GUILD },
  { id: 4, type: Type.ROBBER_2, data: screens('RoleView:2') },
  { id: 5, type: Type.DAILY },
];

let player: TestPlayer;
let tasks: TaskCon;
let events: unknown[][];
for (const code of [
  Events.npcTasksChanged,
  Events.tasksKnown,
  Events.taskChanged,
  Events.tasksChanged,
  Events.taskReported,
  Events.taskMet,
  Events.taskKept,
  Events.taskFailed,
  Events.taskReportAnswered,
  Events.taskFailureTold,
]) {
  // Added once for all tests. The listener pushes to the array that `events` holds at that moment,
  // so assigning a new array restarts the log.
  App.addL(code, (event: any) => {
    const about = event?.npcId ?? event?.data?.taskId ?? event?.data;
    // Missing parts are dropped: an event without data becomes `[code]`, and only NPC events have
    // a third part, the state.
    events.push([code, about, event?.state].filter(part => part !== undefined));
  });
}

const task = (taskId: number, state: number) => {
  const info = new TaskInfo();
  Object.assign(info, { taskId, state, valueList: [0], time: 0 });
  return info;
};
/**
 * `list` maps task IDs to states. Integer keys are iterated in ascending order, so tasks arrive by
 * ID however the literal is written.
 */
const sync = (list: Record<number, number>, done: number[] = []) =>
  tasks.onSyncTaskList(
    Object.entries(list).map(([id, state]) => task(Number(id), state)),
    done,
  );
const order = () => tasks.taskList.map(({ taskId }) => taskId);

beforeEach(() => {
  useTables({ TaskDataNew: rows });
  useMessages({});
  player = stubPlayer();
  tasks = GameService.createGameCom(TaskCon, player, true);
  events = [];
});
// `App` is shared by the tests, so components left running could react to the events of the next
// test.
afterEach(() => {
  for (const com of player.coms) com.$end();
});

// The type outweighs the state: task 3 has 7000 + 30, which stays below the 8000 + 10 of task 4.
// Once task 5 is MET, it has 8030 and passes task 4. `acceptTaskIds` keeps the order of arrival,
// because an update replaces the task in place.
test('sorts tasks by type and then by state, with main tasks first', () => {
  sync({ 5: ACCEPTED, 4: ACCEPTED, 3: MET, 2: MET, 1: ACCEPTED });
  expect(order()).toEqual([1, 4, 5, 3, 2]);
  tasks.updateTask(task(5, MET));
  expect(order()).toEqual([1, 5, 4, 3, 2]);
  expect([tasks.acceptTaskIds, tasks.getTaskListByTaskType(Type.DAILY)]).toEqual([
    [1, 2, 3, 4, 5],
    [tasks.getTaskInfo(5)],
  ]);
});

// The last number of an NPC event is a sum of bits. NPC 7 has 1 while task 2 can be accepted
// there, and NPC 8 has 2 while task 1 can be handed in. Task 1 is removed before its events are
// raised, which leaves NPC 8 with 0. Task 2 names NPC 7 twice but causes one event.
test.each<[string, () => void, unknown[][]]>([
  // Tasks 1 and 2 have the same NPC, so the NPC's state also depends on task 2.
  [
    'changed',
    () => tasks.updateTask(task(1, MET)),
    [
      [Events.tasksChanged],
      [Events.taskChanged, 1],
      [Events.npcTasksChanged, 7, 1],
      [Events.npcTasksChanged, 8, 2],
    ],
  ],
  [
    'completed',
    () => tasks.onTaskFinished(1),
    [
      [Events.taskMet, 1],
      [Events.npcTasksChanged, 7, 1],
      [Events.npcTasksChanged, 8, 2],
      [Events.tasksChanged],
    ],
  ],
  ['completed, but unknown', () => tasks.onTaskFinished(5), []],
  [
    'handed in',
    () => tasks.reportTaskResult(1, 0),
    [
      [Events.taskReportAnswered],
      [Events.taskReported, 1],
      [Events.npcTasksChanged, 7, 1],
      [Events.npcTasksChanged, 8, 0],
    ],
  ],
  ['handed in for the guild', () => tasks.reportTaskResult(3), [[Events.taskKept, 3], [Events.tasksChanged]]],
  [
    'failed',
    () => tasks.onTaskFailure(2),
    [[Events.taskFailureTold], [Events.taskFailed, 2], [Events.npcTasksChanged, 7, 0]],
  ],
  ['removed', () => tasks.delTaskResult(2), [[Events.tasksChanged]]],
])('raises the events in order when a task is %s', (_, change, expected) => {
  sync({ 1: ACCEPTED, 2: READY, 3: MET });
  // Drops the `tasksKnown` event that `sync` has raised.
  events = [];
  change();
  expect(events).toEqual(expected);
});

// The done IDs must be sorted as numbers; sorted as text, 40 would come before 9.
test('removes a task that the player has handed in, unless it is a task of the guild', () => {
  sync({ 1: MET, 3: MET }, [40, 9]);
  tasks.reportTaskResult(1);
  tasks.reportTaskResult(3);
  expect([order(), tasks.doneTaskIds, tasks.isTaskDone(3), tasks.getTaskInfo(3)?.state]).toEqual([
    [3],
    [1, 9, 40],
    false,
    REPORTED,
  ]);
});

// The request contains the full text from the table, such as BagView:1, not the window's name.
// After task 2 is removed, RoleView falls to task 4.
test('reports an opened window once, for the first task that requires this window', () => {
  sync({ 4: ACCEPTED, 2: MET });
  for (const view of ['RoleView', 'BagView', 'ForgeView']) tasks.onOpenTaskUI(view);
  tasks.delTaskResult(2);
  tasks.onOpenTaskUI('RoleView');
  expect(player.requests).toEqual([
    ['taskOpenPanel', 'RoleView'],
    ['taskOpenPanel', 'BagView:1'],
    ['taskOpenPanel', 'RoleView:2'],
  ]);
});

// Task 3 is unknown and counts as state 0, so it sends nothing either.
test('sends a request to give up a task only if the task has failed', () => {
  sync({ 1: ACCEPTED, 2: FAILED });
  for (const id of [1, 2, 3]) tasks.delTask(id);
  expect(player.requests).toEqual([['delTask', 2]]);
});

// A task without a row is held but can't be found by its ID. The update therefore appends a second
// entry 99 instead of replacing the first.
test('logs an error for a task without a table row, and leaves the task out of `taskList`', () => {
  const error = vi.spyOn(GameLog, 'error').mockImplementation(() => {});
  sync({ 99: ACCEPTED });
  tasks.updateTask(task(99, MET));
  expect([order(), tasks.isTaskAccept(99), tasks.acceptTaskIds]).toEqual([[], false, [99, 99]]);
  expect(error).toHaveBeenCalledWith('找不到该任务： 99');
  error.mockRestore();
});

// The value 8 checks the limit itself, and 20 shows that the count is capped at the target.
test.each([
  [3, '<color #e4decf>击败8只山魈 (3/8)</color>'],
  [8, '<color #3aff1a>击败8只山魈 (8/8)</color>'],
  [20, '<color #3aff1a>击败8只山魈 (8/8)</color>'],
])('formats the progress %i of a task condition as %s', (value, line) => {
  // Hexadecimal digits aren't padded here, which is enough because both colours have six digits.
  stub('com.HtmlUtils', {
    color: (color: number, text: string) => `<color #${color.toString(16)}>${text}</color>`,
  });
  const condition = { condType: 1, condParam: ['山魈'], condValue: 8, taskProcess: '击败{$v}只{$p}' };
  expect(LinkText.parseTaskProgress(condition, value)).toBe(line);
});
