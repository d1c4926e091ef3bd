import { LogType } from '#data/LogType';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { callPage } from '#platform/core/bridge';
import { classes, use } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import { RedManager } from '#ui/red/RedManager';
import { PlayerCom } from '../PlayerCom';
import { PlatformUtils } from '../payment/PlatformUtils';
import type { taskListCalls } from './calls';
import { NpcState, State } from './NpcState';
import { NpcStateModel } from './NpcStateModel';
import { TaskInfo } from './TaskInfo';
import { Condition, Type } from './tables';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.tasksKnown]: undefined;
    [Events.tasksChanged]: undefined;
    [Events.taskReportAnswered]: undefined;
    [Events.taskFailureTold]: undefined;
    [Events.taskChanged]: { data: TaskInfo };
    /** A task was handed in. `data` is the ID of the task. */
    [Events.taskReported]: { data: number };
    /** All conditions of a task are met. `data` is the ID of the task. */
    [Events.taskMet]: { data: number };
    /** A task of the guild was handed in and stays in the list. `data` is the ID of the task. */
    [Events.taskKept]: { data: number };
    /** A task has failed. `data` is the ID of the task. */
    [Events.taskFailed]: { data: number };
  }
}

/** ID of a task. The client tells the host page when the player hands in this task. */
const REPORTED_TO_HOST = 10_160;

/** Sort values of the task types. Tasks with a higher value come first; other types have 0. */
const RANKS: Readonly<Record<number, number>> = {
  [Type.MAIN]: 10_000,
  [Type.ROBBER_2]: 8000,
  [Type.DAILY]: 8000,
  [Type.GUILD]: 7000,
  [Type.ROBBER]: 6000,
};

/** Sort values of the task states in the list of all tasks. Other states have 10. */
const STATE_RANKS: Readonly<Record<number, number>> = { [State.MET]: 30, [State.READY]: 20 };
/** Sort values of the task states in a list of one type. Other states have 1. */
const GROUP_RANKS: Readonly<Record<number, number>> = { [State.MET]: 3, [State.ACCEPTED]: 2 };

/** The player's tasks, as the server has sent them. */
export class TaskCon extends PlayerCom implements Handles<typeof taskListCalls> {
  static in: TaskCon | undefined;

  /** All tasks in the order in which they have arrived. Includes tasks that have no table row. */
  readonly #held: TaskInfo[] = [];
  readonly #byId = new Map<number, TaskInfo>();
  readonly #done = new Set<number>();
  /** Names of the windows that a task requires the player to open. The key is the task's ID. */
  readonly #screens = new Map<number, readonly string[]>();

  override onCreate(): void {
    super.onCreate();
    GameService.createGameCom(NpcStateModel, this.owner, true);
  }

  /**
   * Tasks sorted by type. Within a type, tasks that can be handed in come first, and then those that can be accepted.
   */
  get taskList(): TaskInfo[] {
    return sorted(
      this.#held.filter(task => task.taskCfg),
      task => (RANKS[task.type] ?? 0) + (STATE_RANKS[task.state] ?? 10),
    );
  }

  getTaskListByTaskType(type: number): TaskInfo[] {
    return sorted(
      this.#held.filter(task => task.taskCfg && task.type === type),
      task => GROUP_RANKS[task.state] ?? 1,
    );
  }

  get acceptTaskIds(): number[] {
    return this.#held.filter(({ received }) => received).map(({ taskId }) => taskId);
  }

  get doneTaskIds(): number[] {
    return [...this.#done].sort((a, b) => a - b);
  }

  getTaskInfo(id: number): TaskInfo | undefined {
    return this.#byId.get(id);
  }

  isTaskReady(id: number): boolean {
    return NpcState.canReceive(this.#stateOf(id));
  }

  /** Unused in this project, but kept for extensions. */
  isTaskAccept(id: number): boolean {
    return NpcState.received(this.#stateOf(id));
  }

  isTaskAcceptNotFinish(id: number): boolean {
    return NpcState.accepted(this.#stateOf(id));
  }

  isTaskAcceptAndFinish(id: number): boolean {
    return NpcState.canSubmit(this.#stateOf(id));
  }

  checkTaskCanSumbit(id: number): boolean {
    return NpcState.canSubmit(this.#stateOf(id));
  }

  isTaskDone(id: number): boolean {
    return this.#done.has(id);
  }

  /**
   * Gives up a task. This is only possible if the task has failed. Unused in this project, but kept for extensions.
   */
  delTask(id: number): void {
    if (this.#stateOf(id) === State.FAILED) this.owner.hall.delTask(id);
  }

  /** Called each time a window opens. If a task requires this window, tells the server. */
  onOpenTaskUI(viewName: string): void {
    for (const [, texts] of [...this.#screens].sort(([a], [b]) => a - b)) {
      const text = texts.find(each => each.includes(viewName));
      if (text === undefined) continue;
      this.owner.hall.taskOpenPanel(text);
      return;
    }
  }

  onSyncTaskList(tasks: readonly Struct<'TaskInfo'>[], doneIds: readonly number[]): void {
    for (const struct of tasks) {
      const task = new TaskInfo();
      task.setData(struct);
      this.#store(task);
    }
    for (const id of doneIds) this.#done.add(id);
    App.dispatch(Events.tasksKnown);
  }

  updateTask(task: TaskInfo): void {
    this.#store(task);
    App.dispatch(Events.tasksChanged);
    App.dispatch(Events.taskChanged, { data: task });
    if (task.type === Type.GUILD) use('PartyDungeonCon')?.triggerRedPoint();
  }

  acceptTaskResult(_task: TaskInfo): void {
    App.dispatch(Events.tasksChanged);
  }

  onAutoAcceptTask(_task: TaskInfo): void {
    App.dispatch(Events.tasksChanged);
  }

  onTaskFinished(id: number): void {
    const task = this.#byId.get(id);
    if (!task) return;
    task.setTaskState(State.MET);
    App.dispatch(Events.taskMet, { data: id });
    App.dispatch(Events.tasksChanged);
  }

  reportTaskResult(id: number, ..._gains: unknown[]): void {
    const task = this.#byId.get(id);
    if (task?.type === Type.GUILD) {
      task.setTaskState(State.REPORTED);
      use('PartyDungeonCon')?.triggerRedPoint();
      App.dispatch(Events.taskKept, { data: id });
      App.dispatch(Events.tasksChanged);
    } else {
      this.#remove(id);
      use('FirstChargeCon')?.handlerRechargeAd();
      RedManager.onTaskId();
      App.dispatch(Events.taskReportAnswered);
      App.dispatch(Events.taskReported, { data: id });
      if (task?.isMainLine) PlatformUtils.postGameLog(LogType.TASK_DONE, { taskId: id });
    }
    if (id === REPORTED_TO_HOST) callPage('sdk_report_startGameLoad');
  }

  onTaskFailure(id: number): void {
    this.#byId.get(id)?.setTaskState(State.FAILED);
    App.dispatch(Events.taskFailureTold);
    App.dispatch(Events.taskFailed, { data: id });
  }

  delTaskResult(id: number): void {
    this.#remove(id);
    App.dispatch(Events.tasksChanged);
  }

  #stateOf(id: number): number {
    return this.#byId.get(id)?.state ?? 0;
  }

  /** Adds a task. If the list already has this task, replaces it at the same position. */
  #store(task: TaskInfo): void {
    const { taskId } = task;
    const previous = this.#byId.get(taskId);
    if (previous) {
      this.#held[this.#held.indexOf(previous)] = task;
    } else {
      this.#held.push(task);
      if (!task.taskCfg) return;
      const screens = task.taskCfg.data?.find(
        ({ condType, condParam }) => condType === Condition.OPEN_SCREEN && condParam,
      )?.condParam;
      if (screens) this.#screens.set(taskId, [screens].flat().map(String));
    }
    this.#byId.set(taskId, task);
  }

  #remove(id: number): void {
    const task = this.#byId.get(id);
    if (task) this.#held.splice(this.#held.indexOf(task), 1);
    this.#byId.delete(id);
    this.#screens.delete(id);
    this.#done.add(id);
  }
}

function sorted(tasks: TaskInfo[], keyOf: (task: TaskInfo) => number): TaskInfo[] {
  for (const task of tasks) task.sortId = keyOf(task);
  return tasks.sort((a, b) => b.sortId - a.sortId || a.taskId - b.taskId);
}

classes.register('com.TaskCon', TaskCon);
